/*
 * Collects small helpers for positions, for finding and clearing objects, and for popping them in
 * and out with tweens. The two animations only queue their steps and return at once.
 */
#include "framework/objects/ObjectUtils.h"

#include "engine/draw/Camera.h"
#include "engine/figures/Skeleton.h"
#include "engine/tween/Tween.h"

namespace MyUtils {

Vec2 Bezier(float t, Vec2 p1, Vec2 p2, Vec2 p3) {
    t = Clamp01(t);
    // Blends twice: for (0,0), (1,2), (2,0) at t = 0.5 the inner points are (0.5,1) and (1.5,1),
    // and the result is (1,1).
    return Vec2::Lerp(Vec2::Lerp(p1, p2, t), Vec2::Lerp(p2, p3, t), t);
}
Vec2 GetWorldPosition(Vec2 screenPosition) {
    const Camera* camera = Camera::Main();
    // Without a main camera the screen position comes back unconverted.
    return camera ? camera->ScreenToWorld(screenPosition) : screenPosition;
}

Object* getChildGameObject(Object& object, std::string_view withName) {
    return object.Name() == withName ? &object : object.FindBelow(withName);
}
void ShowNoticeOnObject(Object* object, bool isShow) {
    Object* notice = object ? object->FindChild("icon_notice") : nullptr;
    if (notice) notice->SetActive(isShow);
}
bool CheckExistAnim(const Skeleton& anim, const Text& animName) {
    if (anim.HasAnimation(animName)) return true;
    Log::Warning("Anim not found: " + animName);
    return false;
}
void RemoveAllChildrenObject(Object& parent) {
    parent.EachChild([](Object& child) {
        if (child.IsActive()) Object::Destroy(&child);
    });
}

void AnimShowByScale(Object* obj, float delayTime, float targetScale) {
    obj->SetActive(true);
    obj->SetLocalScale(0);
    // Overshoots before it settles: for a target of 1 the scale goes from 0 to 1.2 and back to 1.
    // During the delay the object is already active, but at scale 0.
    Tween::On(obj).Wait(delayTime).Scale(1.2f * targetScale, 0.2f).Scale(targetScale, 0.1f);
}
void AnimHideByScale(Object* obj, float delayTime) {
    // The scale is read when this is called, not after the delay, and its x stands for both axes.
    Tween::On(obj).Wait(delayTime).Scale(1.2f * obj->LocalScale().x, 0.1f).Scale(0, 0.2f);
}

}
