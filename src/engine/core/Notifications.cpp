/*
 * Calls a named method on the components registered under that name. The board lives in the World
 * as a module and maps each name to its observers; Observe looks the method up once, so Post
 * needn't search for it again.
 */
#include "engine/core/Notifications.h"

namespace Notifications {

namespace {
struct Observer {
    Ref<Component> component;
    const reflect::Method* method = nullptr;
};
struct Board {
    std::unordered_map<std::string, std::vector<Observer>> byName;
};
Board& TheBoard() { return World::Get().Module<Board>(); }
}

void Observe(Component* observer, std::string_view name) {
    const reflect::Method* method = observer->GetRecord().FindMethod(name);
    if (!method)
        throw std::logic_error(std::string(observer->GetRecord().name) + " lists no method " + std::string(name));
    auto& observers = TheBoard().byName[std::string(name)];
    // Registering twice under a name has no effect, so a post calls the observer once.
    for (const Observer& o : observers)
        if (o.component == observer) return;
    observers.push_back({observer, method});
}

void Leave(Component* observer, std::string_view name) {
    auto found = TheBoard().byName.find(std::string(name));
    if (found == TheBoard().byName.end()) return;
    std::erase_if(found->second, [&](const Observer& o) { return o.component == observer; });
}
void Leave(Component* observer) {
    for (auto& [name, observers] : TheBoard().byName)
        std::erase_if(observers, [&](const Observer& o) { return o.component == observer; });
}

void Post(std::string_view name, std::any data, Component* sender) {
    auto found = TheBoard().byName.find(std::string(name));
    if (found == TheBoard().byName.end()) return;
    // Entries whose component is gone are dropped here, since nothing else requires such a
    // component to have left.
    std::erase_if(found->second, [](const Observer& o) { return !o.component; });
    Notification notification{sender, Text(name), std::move(data)};
    // Handlers may change the list or the map, so found isn't used after this. An observer that
    // joins now waits for the next post.
    const std::vector<Observer> snapshot = found->second; // handlers may come and go
    for (const Observer& o : snapshot) {
        Component* component = o.component.Get();
        // An earlier handler may have destroyed this one.
        if (!component) continue;
        World::Guard(*component, name, [&] { o.method->call(component, {.object = &notification}); });
    }
}

}
