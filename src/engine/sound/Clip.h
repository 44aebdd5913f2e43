#pragma once
#include "engine/sound/Sound.h"
#include "engine/sound/Synth.h"

struct Mix_Chunk;

// What every Clip is. The samples of a described one are made when it is first heard.
class PlayableClip : public Clip {
public:
    virtual Mix_Chunk* Sound() const = 0;
};
