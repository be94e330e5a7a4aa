#pragma once

#include "units/actions/ActionManagerBase.h"

// What the moves of General Flotilla's mech and of its cab have in common: they dash, and cover the ground.
class Boss13ActionsBase : public ActionManagerBase {
public:
    float m_CoverExistTime = 10;   // seconds

    // Whatever move is under way ends here: it moves, strikes and sprays no more.
    virtual void BreakOff();

protected:
    explicit Boss13ActionsBase(float coverSpacing) : spacing(coverSpacing) {}

    // Straight ahead. It ends `wallDistance` before a wall, even if that means going back.
    void DashForward(float distance, float wallDistance, float seconds);
    // For `seconds`, copies of `cover` are laid `offset` ahead of wherever it is and looks.
    Routine CreateCoverOnForwardGround(Ref<SceneObject> cover, float seconds, float offset);
    Routine CreateCoverOnSelfGround(Ref<SceneObject> cover, float seconds) {
        return CreateCoverOnForwardGround(cover, seconds, 0);
    }

private:
    const float spacing;   // between the patches of a trail
};
