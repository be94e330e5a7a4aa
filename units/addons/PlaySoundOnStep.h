#pragma once

#include "engine/Component.h"

// A trigger on the floor that is a piano: each step of the player plays the next note of its tune.
class PlaySoundOnStep : public Component {
public:
    std::string music;   // each letter names a sound "Play_Piano_<letter>"

    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
    void OnTriggerStay(Ref<Collider> own, Ref<Collider> other) override;

private:
    size_t next = 0;
    Vec3 lastPos{0};
    double silentUntil = 0;   // scaled seconds
};
