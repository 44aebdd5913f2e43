#pragma once
#include "engine/sound/Sound.h"

struct Mix_Chunk;

// What every Clip is.
class PlayableClip : public Clip {
public:
    virtual bool IsReady() const { return true; }       // asked once, a long one is made on a thread of its own
    virtual Mix_Chunk* NextTake() const = 0;            // the same sound in turns a little higher or lower
    virtual float ShortestGap() const { return 0.03f; } // seconds between two starts
};
