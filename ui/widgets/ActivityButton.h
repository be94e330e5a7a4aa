#pragma once

#include "engine/Component.h"

// Opens the activities of the day.
class ActivityButton : public Component {
public:
    void OnCreate() override;
    void OnButtonClick();
};
