#pragma once

#include "engine/Component.h"

// The fire, smoke and light that the house sets off. Each root is off until its effects play.
class RoomFxController : public Component {
public:
    Ref<SceneObject> FireFxRoot, SmokeFxRoot, FireWorkRoot, LightWaveRoot;
    Ref<SceneObject> victoryRoot;   // what is there from the first moment of a victory; may be absent

    void Celebrate();   // all of it, one after the other
    void PlayLightWave();
    void PlayFireFx();
    void PlaySmokeFx();
    Routine PlayFireWork();
    Routine PlayFireAndSmoke();

    void OnCreate() override { PutOut(); }
    void OnDisable() override { PutOut(); }

private:
    void PutOut();
};
