#pragma once
#include "engine/tween/Tween.h"

namespace MyUtils {
inline void AnimShowByScale(Object* obj, float delayTime, float targetScale) {
    obj->SetActive(true);
    obj->SetLocalScale(0);
    Tween::On(obj).Wait(delayTime).Scale(1.2f * targetScale, 0.2f).Scale(targetScale, 0.1f);
}
inline void AnimHideByScale(Object* obj, float delayTime) { // it stays active
    Tween::On(obj).Wait(delayTime).Scale(1.2f * obj->LocalScale().x, 0.1f).Scale(0, 0.2f);
}
}
