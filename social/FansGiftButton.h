#pragma once

#include "engine/Component.h"

class Button;
class Label;

// Among the on-screen controls after some won battles: a gift from the fans, for a video. It waits for five
// minutes, also while the controls are hidden, and no longer than the scene.
class FansGiftButton : public Component {
public:
    Ref<Label> m_CountDownText;

    void StartCountDown();   // shows it; nothing when it is shown already
    void End();
    static std::string GetTime(int seconds);   // "04:59"

    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnButtonClick();
    static void GetGift();

    bool isShow = false;
    double endsAt = 0;   // real time
};
