#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;
class Toggle;

// The rest room's hub of daily things, a page for each.
class DailyActivityPanel : public BaseUIForm {
public:
    // The check-in, the timed activity, the daily challenge, the doll machine.
    std::vector<Ref<Toggle>> toggles;
    std::vector<Ref<SceneObject>> pages;
    Ref<Button> m_CloseButton;

    void SwitchPage(
        const std::string& pageName);   // "SignIn", "TimedActivity", "DailyActivity" or "GetFants"
    void CloseForBattle();              // the player stays without control

    void OnAwake() override;
    void OnShow() override;
    void OnHideAnimationEnd() override;
    void OnUpdate() override;

private:
    bool isDeparting = false;
};
