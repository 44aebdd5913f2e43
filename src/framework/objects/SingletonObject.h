#pragma once
#include "engine/core/World.h"

// Managers, services and dialogs that exist once. The first stays and survives scene loads, a later one destroys
// itself, a missing one is made on demand:
//
//     class AdMediation : public SingletonObject<AdMediation> {
//         COMPONENT(AdMediation)
//     ...
//     REFLECT_COMPONENT(AdMediation, Component, FIELDS(), METHODS())
//
// A class that overrides OnCreate calls SingletonObject::OnCreate() first.
template <class T, class Base = Component>
class SingletonObject : public Base {
public:
    static T* getInstance() { return getInstance(reflect::recordOf<T>.name); }
    static T* getInstance(std::string_view name);
    // Made from a template; throws when there is none.
    static T* getInstance(std::string_view path, std::string_view name);
    static T* Existing(); // the living one or none; never makes one

protected:
    void OnCreate() override;

private:
    static inline Ref<T> s_Instance;
};

namespace Singletons {
Object* CopyTemplate(std::string_view path, std::string_view name);
[[noreturn]] void ThrowWrongTemplate(Object* copy, std::string_view path);
}

template <class T, class Base>
T* SingletonObject<T, Base>::Existing() {
    T* instance = s_Instance.Get();
    return instance && !instance->GetObject()->IsDying() ? instance : nullptr;
}

template <class T, class Base>
T* SingletonObject<T, Base>::getInstance(std::string_view name) {
    if (T* instance = Existing()) return instance;
    return Object::Create(std::string(name))->template AddComponent<T>();
}

template <class T, class Base>
T* SingletonObject<T, Base>::getInstance(std::string_view path, std::string_view name) {
    if (T* instance = Existing()) return instance;
    Object* copy = Singletons::CopyTemplate(path, name);
    if (!Existing()) Singletons::ThrowWrongTemplate(copy, path);
    return Existing();
}

template <class T, class Base>
void SingletonObject<T, Base>::OnCreate() {
    const T* first = Existing();
    if (first && first != this) {
        Object::Destroy(this->GetObject());
        return;
    }
    s_Instance = static_cast<T*>(this);
    Object::KeepAcrossScenes(this->GetObject());
}
