#pragma once
#include "engine/core/Object.h"

class Skeleton;

// Geometry, and short cuts for objects.
namespace MyUtils {
inline float LookToTarget2D(Vec2 dir) { return dir.Angle(); }
inline Vec2 RotateVector2(Vec2 v, float degrees) { return v.Rotated(degrees); }
Vec2 Bezier(float t, Vec2 p1, Vec2 p2, Vec2 p3); // p2 is the control point
Vec2 GetWorldPosition(Vec2 screenPosition);      // as the main camera sees it

Object* getChildGameObject(Object& object, std::string_view withName); // itself or anything below, inactive ones too
void ShowNoticeOnObject(Object* object, bool isShow);                  // its child "icon_notice", where it has one
bool CheckExistAnim(const Skeleton& anim, const Text& animName);       // logs a missing one
void RemoveAllChildrenObject(Object& parent);                          // the active ones
template <class T>
void RemoveAllChildrenObject(Object* parent) { // those with a component T; of the whole scene without a parent
    for (T* found : parent ? parent->GetComponentsInChildren<T>() : Object::FindAllOfType<T>())
        if (found->GetObject() != parent) Object::Destroy(found->GetObject());
}
template <class T>
T* AddCell(const Ref<T>& original, Object& list) { // a copy, as its last child
    return Object::Instantiate(*original->GetObject(), &list)->template GetComponent<T>();
}
void AnimShowByScale(Object* obj, float delayTime, float targetScale);
void AnimHideByScale(Object* obj, float delayTime); // it stays active
inline void ForceDestroy(Object* go) { Object::Destroy(go); }
}
