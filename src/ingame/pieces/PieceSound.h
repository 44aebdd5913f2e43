#pragma once
#include "engine/core/Component.h"

// Plays a clip of assets/Audio/pieces, unless the piece is out of sight.
void PlayPieceSound(const Component& piece, const std::string& clip);
