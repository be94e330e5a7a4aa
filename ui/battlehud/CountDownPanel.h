#pragma once

#include "ui/framework/BaseUIForm.h"

#include <functional>

class Label;

// Counts whole seconds down on the screen, closes itself and then runs an action. Both may be set in the
// frame in which it is shown.
class CountDownPanel : public BaseUIForm {
public:
    Ref<Label> countDownText;

    CountDownPanel& SetCountDown(int countdown);
    CountDownPanel& SetEndAction(std::function<void()> action);

    void OnAwake() override;
    void OnShow() override;
    void OnHideAnimationEnd() override;

private:
    Routine Count();

    int countDown = 0;
    std::function<void()> endAction;
};
