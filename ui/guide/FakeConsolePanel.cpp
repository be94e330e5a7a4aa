#include "ui/guide/FakeConsolePanel.h"

#include "core/config/L10NManager.h"
#include "core/config/SettingManager.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "ui/hud/HintMessagePanel.h"

REGISTER_COMPONENT(FakeConsolePanel) {
    Field("text", &FakeConsolePanel::m_ContentText);
    Field("logoGroup", &FakeConsolePanel::m_LogoCanvasGroup);
    Field("textGroup", &FakeConsolePanel::m_ContentTextCanvasGroup);
    Field("typeAudio", &FakeConsolePanel::typeAudio);
    Field("enterAudio", &FakeConsolePanel::enterAudio);
}

static bool KnowsTutorial() { return SettingManager::GetSettings().skipTutorial; }

FakeConsolePanel& FakeConsolePanel::SetTimeInterval(float characterInterval, float dotInterval,
                                                    float lineInterval) {
    m_CharactersInterval = characterInterval;
    m_DotsInterval = dotInterval;
    m_LinesInterval = lineInterval;
    return *this;
}

FakeConsolePanel& FakeConsolePanel::AddContent(const std::string& content) {
    m_NewContent = content;
    return *this;
}

FakeConsolePanel& FakeConsolePanel::ResetContent() {
    m_Content.clear();
    return *this;
}

FakeConsolePanel& FakeConsolePanel::SetAutoSkip(bool needSkip) {
    m_AutoSkip = needSkip;
    return *this;
}

FakeConsolePanel& FakeConsolePanel::SetSkipTutorialOnHide(bool flag) {
    m_setSkipTutorialOptionOnHide = flag;
    return *this;
}

FakeConsolePanel& FakeConsolePanel::SetStartHideCallback(std::function<void()> hideCallback) {
    m_OnStartHideCallback = std::move(hideCallback);
    return *this;
}

FakeConsolePanel& FakeConsolePanel::SetHideCallback(std::function<void()> hideCallback) {
    m_OnHideCallback = std::move(hideCallback);
    return *this;
}

FakeConsolePanel& FakeConsolePanel::SetFadeIn(float fadeinTime) {
    m_FadeinTime = fadeinTime;
    return *this;
}

FakeConsolePanel& FakeConsolePanel::SetFadeOut(float fadeoutTime) {
    m_FadeoutTime = fadeoutTime;
    return *this;
}

// --- Typing

void FakeConsolePanel::OnShow() {
    constexpr float SmallestLetters = 30;   // pixels
    BaseUIForm::OnShow();
    m_ContentText->size = std::trunc(SmallestLetters / std::min(1.0f, Canvas::ScaleFactor()));
    m_CanManualSkip = isHiding = false;
    canvasGroup->alpha = m_LogoCanvasGroup->alpha = m_ContentTextCanvasGroup->alpha = 0;
    m_LogoCanvasGroup->object->SetActive(true);
    StartRoutine(Open());
}

Routine FakeConsolePanel::Open() {
    co_await EndOfFrame();
    HintMessagePanel::Instance()->SetSkipHintActive(KnowsTutorial() && !m_AutoSkip);
    if (m_AutoSkip) co_return Skip(0);
    // At once, so that no way of skipping is too early for it.
    if (KnowsTutorial()) LeadPastTutorial();
    if (m_FadeinTime > 0) {
        Tween::To(canvasGroup, &CanvasGroup::alpha, 1, m_FadeinTime).Ease(Ease::InSine);
        co_await Seconds(m_FadeinTime);
    }
    canvasGroup->alpha = 1;
    co_await StartShow();
}

// The arena still counts as loading in its first moments, and would not be left then.
static Routine GoToRestRoom() {
    co_await Until([] { return !SceneSwitchManager::IsLoadingScene(); });
    SceneSwitchManager::LeaveForRestRoom();
}

void FakeConsolePanel::LeadPastTutorial() {
    if (HasCurrentPlot()) CurrentPlot().SetStoryPlotIndex(GamePlotData::AFTER_TUTORIAL);
    m_NewContent = L10NManager::GetCurrentL10NContentByKey("GuideSystem.FakeConsole.StartGameHint") +
                   L10NManager::GetCurrentL10NContentByKey("GuideSystem.FakeConsole.VictoryHint");
    m_OnHideCallback = nullptr;
    m_OnStartHideCallback = [] { Routines::Start(GoToRestRoom()); };
}

Routine FakeConsolePanel::StartShow() {
    constexpr const char* Caret = "_";
    std::string shown = m_Content;
    m_ContentText->object->SetActive(true);
    m_ContentText->SetText(shown + Caret);
    for (const Ref<CanvasGroup>& group : {m_LogoCanvasGroup, m_ContentTextCanvasGroup}) {
        Tween::To(group, &CanvasGroup::alpha, 1, 1);
    }
    co_await Seconds(1);

    m_CanManualSkip = true;
    const std::string text = m_NewContent;
    double moment = Time::Now();   // added up, so that short waits don't grow to whole frames
    for (size_t at = 0; at < text.size();) {
        char first = text[at];
        float usual = first & 0x80 ? m_CharactersInterval : m_CharactersInterval / 2;
        moment += first == '.' ? m_DotsInterval : first == '\n' ? m_LinesInterval : usual;
        while (!Time::HasCome(Time::Now(), moment)) co_await NextFrame();
        if (first != '.') Sound::Post(first == '\n' ? enterAudio : typeAudio);
        do {
            shown += text[at++];
        } while (at < text.size() && (text[at] & 0xC0) == 0x80);   // the further bytes of a character
        m_ContentText->SetText(shown + Caret);
    }
    co_await CloseAfter(2);
}

// --- Skipping and closing

void FakeConsolePanel::OnUpdate() {
    if (isHiding) return;
    if (!m_AutoSkip && KnowsTutorial() && PlayerInputManager::GetButtonDown(InputConsts::Skip))
        return SkipAll();
    if (m_CanManualSkip && PlayerInputManager::AnyKeyDown()) Skip(1);
}

void FakeConsolePanel::Skip(float closeDelay) {
    if (!isShow || isHiding) return;
    StopAllRoutines();
    m_CanManualSkip = false;
    m_ContentText->SetText(m_NewContent);
    if (closeDelay > 0) {
        StartRoutine(CloseAfter(closeDelay));
    } else {
        Close();
    }
}

void FakeConsolePanel::SkipAll() {
    LeadPastTutorial();
    Skip(0);
}

Routine FakeConsolePanel::CloseAfter(float seconds) {
    co_await Seconds(seconds);
    Close();
}

void FakeConsolePanel::OnHide() {
    isHiding = true;
    canvasGroup->alpha = 1;
    m_ContentText->object->SetActive(false);
    m_LogoCanvasGroup->object->SetActive(false);
    if (auto action = std::exchange(m_OnStartHideCallback, nullptr)) action();
    HintMessagePanel::Instance()->SetSkipHintActive(false);
    if (m_setSkipTutorialOptionOnHide) {
        SettingManager::GetSettings().skipTutorial = true;
        SettingManager::Save();
    }
    if (m_FadeoutTime == 0) return FinishHiding();
    Tween::To(canvasGroup, &CanvasGroup::alpha, 0, m_FadeoutTime).Ease(Ease::InSine).OnComplete([this] {
        FinishHiding();
    });
}

void FakeConsolePanel::FinishHiding() {
    m_ContentText->SetText("");
    m_FadeoutTime = 0;
    m_Content += std::exchange(m_NewContent, "");
    BaseUIForm::OnHide();
    if (auto action = std::exchange(m_OnHideCallback, nullptr)) action();
}
