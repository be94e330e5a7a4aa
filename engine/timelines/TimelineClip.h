#pragma once

#include "engine/Type.h"

class Timeline;

// What a timeline does over a piece of its time. A class registers its fields with REGISTER_RECORD; objects
// that they name are looked up from the timeline's object when the timeline starts.
class TimelineClip : public Referable {
public:
    Timeline* timeline = nullptr;
    float start = 0, length = 0;   // seconds

    virtual void OnStart() {}        // the whole timeline starts
    virtual void OnBegin() {}        // also when the timeline goes on after a pause
    virtual void OnFrame(float) {}   // in each frame: 0 at the beginning, 1 at the end
    virtual void OnPause() {}
    virtual void OnEnd() {}
};
