#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;
class Label;

// The pad on which the code of a commentator is entered. It also offers one for a video.
class CommentatorUnlockPanel : public BaseUIForm {
public:
    std::vector<Ref<Label>> m_TextList;           // one for each digit of a code
    std::vector<Ref<Button>> m_DigitButtonList;   // from 0 to 9
    Ref<Button> m_DeleteButton, m_CloseButton, m_WatchAdButton;

    void AddDigit(int digit);   // the last one has the code judged
    void DeleteDigit();

    void OnAwake() override;
    void OnShow() override;
    void OnUpdate() override;

private:
    Routine Judge();
    void SetEntered(std::string digits);
    void RefreshWatchAdButton();
    void OfferVideo();

    std::string entered;
    bool isInDeleteTween = false;   // while a whole code is judged
};
