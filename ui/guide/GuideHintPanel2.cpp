#include "ui/guide/GuideHintPanel2.h"

#include "battle/BattleManager.h"
#include "core/config/L10NManager.h"
#include "core/time/TimeManager.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UI.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "ui/guide/GuidePointer.h"

REGISTER_COMPONENT(GuideHintPanel2) {
    Field("content", &GuideHintPanel2::m_Content);
    Field("icon", &GuideHintPanel2::m_Icon);
    Field("title", &GuideHintPanel2::m_TitleText);
    Field("description", &GuideHintPanel2::m_DescriptionText);
    Field("continueHint", &GuideHintPanel2::m_ContinueHint);
    Field("pointer", &GuideHintPanel2::pointer);
    Field("showAudio", &GuideHintPanel2::showAudio);
}

// No group has this name, so it stands for all of them.
static constexpr const char* EverybodysTime = "20";
static constexpr const char* CardTimeKey = "Player";
static constexpr float CardEaseTime = 0.5f;

GuideHintPanel2::GuideHintPanel2() : menuInput(PlayerInputManager::SetUIActionEnabled) {}

GuideHintPanel2& GuideHintPanel2::SetContent(const Sprite& icon, const std::string& hintKey) {
    return SetContent(icon, L10NManager::GetCurrentL10NContentByKey(hintKey + ".Title"),
                      L10NManager::GetCurrentL10NContentByKey(hintKey + ".Desc"));
}

GuideHintPanel2& GuideHintPanel2::SetContent(const Sprite& icon, const std::string& title,
                                             const std::string& desc) {
    m_Icon->sprite = icon;
    m_Icon->object->SetActive(bool(icon));
    m_TitleText->SetText(title);
    m_Description = desc;
    return *this;
}

GuideHintPanel2& GuideHintPanel2::SetMaskTarget(Ref<Rect> target, Vec2 startLinePoint, Vec2 secondLinePoint,
                                                Vec2 thirdLinePoint, float zoomInTime, float effectTime) {
    pointer->target = {target, {startLinePoint, secondLinePoint, thirdLinePoint}, zoomInTime, effectTime};
    return *this;
}

GuideHintPanel2& GuideHintPanel2::SetOnShowCallBack(std::function<void()> action) {
    m_OnShowCallBack = std::move(action);
    return *this;
}

GuideHintPanel2& GuideHintPanel2::SetOnHideCallBack(std::function<void()> action) {
    m_OnHideCallBack = std::move(action);
    return *this;
}

GuideHintPanel2& GuideHintPanel2::SetChangePlayerActionEnabled(bool change) {
    m_ChangePlayerActionEnabled = change;
    return *this;
}

void GuideHintPanel2::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    m_ContentOriginalPosition = m_Content->AnchoredPosition();
    if (L10NManager::instance && !L10NManager::instance->IsChinese()) m_DescriptionText->lineSpacing = 1;
}

void GuideHintPanel2::OnShow() {
    holdsTime = bool(BattleManager::instance);
    if (holdsTime) {
        EngineExtendAPI::AddChangeTimeScale(TimeManager::instance, EverybodysTime, CardTimeKey, 0, true,
                                            CardEaseTime);
    }
    BaseUIForm::OnShow();
    pointer->Darken();
    m_ContinueHint->object->SetActive(false);
    m_Content->object->SetActive(false);
    m_CanSkip = false;
    m_DescriptionText->SetText("");
    StartRoutine(Intro());
    if (m_ChangePlayerActionEnabled) PlayerInputManager::SetPlayerActionEnabled(false);
    menuInput.Take();
}

Routine GuideHintPanel2::Intro() {
    co_await EndOfFrame();
    if (auto action = std::exchange(m_OnShowCallBack, nullptr)) action();
    co_await pointer->Point();
    PlaceContent();
    m_Content->object->SetActive(true);
    Sound::Post(showAudio);
    TypingPace pace;
    pace.character = m_CharactersInterval;
    pace.line = m_LinesInterval;
    co_await m_DescriptionText->Type(m_Description, pace);
    m_CanSkip = true;
    m_ContinueHint->object->SetActive(true);
}

// The line ends at the middle of the card's left edge.
void GuideHintPanel2::PlaceContent() {
    m_Content->SetAnchoredPosition(m_ContentOriginalPosition);
    if (!pointer->HasTarget()) return;
    Vec2 end = m_Content->Above()->FromScreen(UI::FromViewport(pointer->target.line[2]));
    m_Content->SetAnchoredPosition(end + Vec2(m_Content->Size().x / 2, 0));
}

void GuideHintPanel2::OnUpdate() {
    if (isShow && m_CanSkip && PlayerInputManager::AnyKeyDown()) Close();
}

void GuideHintPanel2::OnHide() {
    pointer->target = {};
    BaseUIForm::OnHide();
    if (auto action = std::exchange(m_OnHideCallBack, nullptr)) action();
    if (std::exchange(holdsTime, false)) {
        EngineExtendAPI::RemoveChangeTimeScale(TimeManager::instance, EverybodysTime, CardTimeKey, true,
                                               CardEaseTime);
    }
    if (std::exchange(m_ChangePlayerActionEnabled, true)) PlayerInputManager::SetPlayerActionEnabled(true);
}

void GuideHintPanel2::OnHideAnimationEnd() {
    BaseUIForm::OnHideAnimationEnd();
    menuInput.GiveBack();
}

void GuideHintPanel2::OnDestroy() { menuInput.GiveBack(); }
