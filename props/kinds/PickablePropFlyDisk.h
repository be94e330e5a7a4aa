#pragma once

#include "props/PickableProp.h"

// A disk that a boss has thrown. For a while it is the player's to take, and green; then it turns red and waits
// for the boss.
class PickablePropFlyDisk : public PickableProp {
public:
    float countDown = 10;   // seconds left for the player

    bool CanBePickedByPlayer() const { return canBePickedByPlayer; }
    void SetCanBePickedByPlayer(bool value);

    void ShowArrow() override;
    void OnUpdate() override;

private:
    Routine UpdateArrow();

    bool canBePickedByPlayer = true;
};
