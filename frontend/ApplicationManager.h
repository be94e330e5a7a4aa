#pragma once

#include "engine/Component.h"

// Lives for the whole run. Tells the log what the game runs on and signs up for messages.
class ApplicationManager : public Component {
public:
    // The cursor is there whenever no gamepad is in use. Menus that ask for it or give it up change nothing.
    static bool IsCursorVisible() { return true; }
    static void SetIsCursorVisible(bool) {}

    void OnCreate() override;
};
