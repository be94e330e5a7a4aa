#pragma once

#include "engine/ResetAtStop.h"
#include "ui/framework/BaseUIForm.h"

#include <functional>

class Label;

// The console that tells the story of the tutorial, a character at a time, below what it has told before.
class FakeConsolePanel : public BaseUIForm {
public:
    Ref<Label> m_ContentText;
    Ref<CanvasGroup> m_LogoCanvasGroup, m_ContentTextCanvasGroup;
    std::string typeAudio, enterAudio;

    // All of these in the frame in which it is shown. Times are seconds.
    FakeConsolePanel& SetTimeInterval(float characterInterval, float dotInterval, float lineInterval);
    FakeConsolePanel& AddContent(const std::string& content);   // in place of what was added before
    FakeConsolePanel& ResetContent();                           // forgets the earlier showings
    FakeConsolePanel& SetAutoSkip(bool needSkip);
    FakeConsolePanel& SetSkipTutorialOnHide(bool flag);
    FakeConsolePanel& SetStartHideCallback(std::function<void()> hideCallback);
    FakeConsolePanel& SetHideCallback(std::function<void()> hideCallback);
    FakeConsolePanel& SetFadeIn(float fadeinTime);
    FakeConsolePanel& SetFadeOut(float fadeoutTime);

    void Skip(float closeDelay);   // shows all of the text, and closes after so many seconds
    void SkipAll();                // the whole tutorial

    void OnAwake() override { uiType.UIForms_Type = UIFormType::PopUp; }
    void OnShow() override;
    void OnHide() override;
    void OnCancel() override {}
    void OnUpdate() override;

private:
    Routine Open();
    Routine StartShow();
    Routine CloseAfter(float seconds);
    void LeadPastTutorial();
    void FinishHiding();

    static inline std::string m_Content, m_NewContent;
    static inline const ResetAtStop reset{m_Content, m_NewContent};
    float m_CharactersInterval = 0.05f, m_DotsInterval = 0.25f, m_LinesInterval = 0.5f;
    float m_FadeinTime = 0, m_FadeoutTime = 0;
    bool m_AutoSkip = false, m_CanManualSkip = false, m_setSkipTutorialOptionOnHide = false;
    bool isHiding = false;
    std::function<void()> m_OnStartHideCallback, m_OnHideCallback;
};
