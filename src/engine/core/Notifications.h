#pragma once
#include <any>
#include <string_view>

#include "engine/core/Component.h"

struct Notification {
    Ref<Component> sender;
    Text name;
    std::any data;

    template <class T>
    T Data(T otherwise = T()) const {
        const T* d = std::any_cast<T>(&data);
        return d ? *d : otherwise;
    }
};

// Posting a name calls, at once, the method of that name on every observer: `void OnX(const Notification&)` or
// `void OnX()`, listed in METHODS. Observers register when enabled and leave when disabled.
namespace Notifications {
void Observe(Component* observer, std::string_view name);
void Leave(Component* observer, std::string_view name);
void Leave(Component* observer); // every name
void Post(std::string_view name, std::any data = {}, Component* sender = nullptr);
}
