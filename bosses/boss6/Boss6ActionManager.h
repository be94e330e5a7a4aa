#pragma once

#include "units/actions/ActionManagerBase.h"

// The moves of the boss who throws disks.
class Boss6ActionManager : public ActionManagerBase {
public:
    bool isLeftDiskEmpty = false, isRightDiskEmpty = false;   // the hand has thrown or lost its disk
};
