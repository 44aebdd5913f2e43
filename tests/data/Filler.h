#pragma once
#include "engine/reflect/Reflect.h"

// Gives every member, down to the last sub-record, a value of its own.
class Filler {
public:
    template <class T>
    void Fill(T& value) {
        Fill(reflect::TypeOf<T>::value, &value);
    }
    void Fill(const reflect::Type& type, void* value);

private:
    int m_Next = 1;
    int m_Depth = 0;
};
