#pragma once
#include <functional>

#include "engine/core/Ref.h"

// The object's method as a callback for somebody who may outlive the object: then it does nothing.
//
//     PopupChangeName::getInstance()->Show(UnlessGone(this, &PopupUserProfile::ShowName));
template <class T, class Method>
requires std::is_member_function_pointer_v<Method>
auto UnlessGone(T* object, Method method) {
    return [object = Ref(object), method](auto&&... given) {
        if (object) std::invoke(method, *object, std::forward<decltype(given)>(given)...);
    };
}
