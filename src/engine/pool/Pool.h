#pragma once
#include "engine/core/Object.h"

// Objects for reuse, one bin per template name. A pooled object resets itself when it is enabled. Bins belong to the
// scene and go with it, so nothing in them remembers an older one.
namespace Pool {
void Prepare(const Object& original, int count); // fills the bin up to this number
// Placed, unturned and unscaled like its template, then switched on.
Object* Spawn(const Object& original, Vec2 position = {}, Object* parent = nullptr);
template <class T>
T* Spawn(const Ref<T>& original, Vec2 position = {}, Object* parent = nullptr) {
    return Spawn(*original->GetObject(), position, parent)->template GetComponent<T>();
}
// Back to its bin; destroyed when it came from none.
void Return(Object* object);
// In game time; void when the object was returned or reused meanwhile.
void Return(Object* object, float afterSeconds);
bool IsInBin(const Object* object);
void Clear(); // bins and what is in them
}
