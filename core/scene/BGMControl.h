#pragma once

#include "engine/sound/SoundSource.h"

// The music of a scene. It begins when the game says so, not with the scene.
class BGMControl : public Component {
public:
    Ref<SoundSource> player;

    static inline Ref<BGMControl> instance;   // of the present scene; not every one has music

    static void Play();
    static void Stop();   // at once

    void OnCreate() override { instance = this; }
};
