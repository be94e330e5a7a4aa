#pragma once

#include "engine/Component.h"

#include <functional>

class Button;

// Asks the player to agree to the privacy policy. The answer is kept on the device.
class PrivacyPolicyPanel : public Component {
public:
    Ref<Button> agreeButton;
    Ref<Button> refuseButton;   // quits the game

    static bool PrivacyPolicyAgreed();
    static void SetPrivacyPolicyAgreed(bool agreed);

    void Show(std::function<void()> agreeCallback);
    void Hide();
    // In the device's browser.
    void OpenURL(const std::string& url);

    void OnCreate() override;

private:
    void Agree();
    std::function<void()> agreeCallback;
};
