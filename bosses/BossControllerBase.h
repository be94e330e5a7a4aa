#pragma once

#include "engine/Component.h"

// Decides what a boss does. On the object of its core.
class BossControllerBase : public Component {
public:
    virtual void StartAI() {}
    virtual void PauseAI() {}
    virtual void ResumeAI() {}
};
