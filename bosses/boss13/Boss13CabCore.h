#pragma once

#include "bosses/BossCoreBase.h"

// General Flotilla's cab. When it is beaten, the general jumps out.
class Boss13CabCore : public BossCoreBase {
public:
    Ref<::Animator> m_TavrekAnimator;   // the pilot's, two levels below his root; off while he is seated

    void DeadAction() override;
    void OnDisable() override;

private:
    Ref<SceneObject> pilot;   // since he has jumped out
};
