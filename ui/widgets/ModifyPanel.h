#pragma once

#include "engine/Component.h"

class Button;
class CanvasGroup;
class Label;

// A box that asks whether to take over a change, and fades away after the answer.
class ModifyPanel : public Component {
public:
    Ref<Button> m_ConfirmButton, m_CancelButton;
    Ref<Label> m_KeyText;
    // What the player may do once it has gone.
    bool m_TempInputPermit = true, m_TempSendNavigationEvent = true;

    void Hide();
    void OnConfirmButtonClick() { Hide(); }
    void OnCancelButtonClick() { Hide(); }

    void OnCreate() override;

private:
    Ref<CanvasGroup> m_CanvasGroup;
};
