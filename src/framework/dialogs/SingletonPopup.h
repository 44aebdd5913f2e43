#pragma once
#include "framework/dialogs/Dialogs.h"
#include "framework/objects/SingletonObject.h"

// What every dialog is to a template: REFLECT_COMPONENT(PopupShop, PopupBase, ...).
class PopupBase : public Component {
    COMPONENT(PopupBase)
public:
    virtual void Show();
    virtual void Hide();        // it keeps its state until it is shown again
    virtual void RemovePopup(); // the next getInstance builds a fresh one
    void ReleaseInstance();
};

// A dialog exists once and is built from its template at its first use:
//
//     class PopupShop : public SingletonPopup<PopupShop> {
//         COMPONENT(PopupShop)
//     ...
//     PopupShop::getInstance()->Show();
template <class T, class Base = PopupBase>
class SingletonPopup : public SingletonObject<T, Base> {
public:
    using SingletonObject<T, Base>::getInstance;
    static T* getInstance() {
        const char* name = reflect::recordOf<T>.name;
        return getInstance(Dialogs::TemplatePath(name), name);
    }
};
