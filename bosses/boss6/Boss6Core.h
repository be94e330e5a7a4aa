#pragma once

#include "bosses/BossCoreBase.h"

class Boss6ActionManager;

// Tells the tree what the discus thrower has left.
class Boss6Core : public BossCoreBase {
public:
    Ref<UnitPart> head, hip, launcher;

    bool isHeadAlive() const;
    bool isHipAlive() const;
    bool isLauncherAlive() const;
    // That hand holds a disk.
    bool isLeftDiskAlive() const;
    bool isRightDiskAlive() const;

private:
    Ref<Boss6ActionManager> Actions() const;
};
