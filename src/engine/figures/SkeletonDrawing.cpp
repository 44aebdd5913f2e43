#include "engine/figures/Skeleton.h"

void Skeleton::Preload(const Text&) {}
void Skeleton::Draw(Batch&, const Affine&) const {}
