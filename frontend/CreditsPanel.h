#pragma once

#include "ui/framework/BaseUIForm.h"

#include <functional>
#include <utility>

// Those who made the game.
class CreditsPanel : public BaseUIForm {
public:
    // Once, when the roll has ended or was skipped.
    void SetOnEndEvent(std::function<void()> callback) { onEnd = std::move(callback); }
    void Skip();

private:
    std::function<void()> onEnd;
};
