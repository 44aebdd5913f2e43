#pragma once
#include <memory>

// Models are handed on by reference, and one may be missing. Who changes a model that others see clones it first.
template <class T>
using Shared = std::shared_ptr<T>;

// The usual Clone: lists, rows and inner models stay shared with the original.
template <class T>
Shared<T> CopyNormalized(const T& model) {
    auto copy = std::make_shared<T>(model);
    copy->Normalize();
    return copy;
}
