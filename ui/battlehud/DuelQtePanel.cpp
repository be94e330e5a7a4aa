#include "ui/battlehud/DuelQtePanel.h"

#include "core/config/L10NManager.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/text/Label.h"
#include "social/fans/FansCarriedPropInfoPanel.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(DuelQtePanel) {
    Field("shootIcon", &DuelQtePanel::QteIcon);
    Field("backdrop", &DuelQtePanel::BackGround);
    Field("left", &DuelQtePanel::CrossLeft);
    Field("right", &DuelQtePanel::CrossRight);
    Field("done", &DuelQtePanel::CrossDone);
    Field("leftFailed", &DuelQtePanel::CrossLeftFailed);
    Field("rightFailed", &DuelQtePanel::CrossRightFailed);
    Field("hint", &DuelQtePanel::QteHintInfo);
}

static void Pop(SceneObject& object, float scale) {
    constexpr float Beat = 0.1f;
    object.SetLocalScale(1);
    Tween::Sequence().Then(Tween::ScaleTo(&object, scale, Beat)).Then(Tween::ScaleTo(&object, 1, Beat));
}

DuelQtePanel& DuelQtePanel::SetHintInfo(const std::string& text) {
    QteHintInfo->SetText(text);
    return *this;
}

void DuelQtePanel::OnShow() {
    BaseUIForm::OnShow();
    ResetPanel();
    SetHintInfo(L10NManager::GetCurrentL10NContentByKey("Battle.DualShoot.Hint"));
    ShowOthers(false);
}

void DuelQtePanel::OnHide() {
    BaseUIForm::OnHide();
    ShowOthers(true);
}

void DuelQtePanel::ShowOthers(bool show) {
    Ref<UIManager> forms = UIManager::Instance();
    if (PlayerStatusPanel::instance) PlayerStatusPanel::instance->canvasGroup->alpha = show ? 1 : 0;
    if (show) {
        forms->ShowUIForm<BossStatusPanel>();
        if (hadFansProps) forms->ShowUIForm<FansCarriedPropInfoPanel>();
        return;
    }
    forms->CloseUIForm<BossStatusPanel>();
    hadFansProps = forms->IsPanelShow<FansCarriedPropInfoPanel>();
    if (hadFansProps) forms->CloseUIForm<FansCarriedPropInfoPanel>();
}

void DuelQtePanel::ResetPanel() {
    isStopped = false;
    ResetShootHint();
    BackGround->SetActive(true);
    for (const Ref<Rect>& cross : {CrossLeftFailed, CrossRightFailed}) cross->object->SetActive(false);
    for (const Ref<Rect>& cross : {CrossLeft, CrossRight, CrossLeftFailed, CrossRightFailed}) {
        cross->SetAnchoredPosition(Vec2(0));
    }
}

void DuelQtePanel::ResetShootHint() {
    QteIcon->SetActive(false);
    CrossLeft->object->SetActive(true);
    CrossRight->object->SetActive(true);
    CrossDone->object->SetActive(false);
}

void DuelQtePanel::StartShow() {
    BackGround->SetActive(false);
    QteIcon->SetActive(true);
    Pop(*QteIcon, 1.5f);
}

// They begin just outside the screen and meet in its middle.
void DuelQtePanel::UpdateQteTimeBar(float f) {
    if (isStopped) return;
    float way = (Get<Rect>()->Size().x + CrossLeft->Size().x) / 2 * (1 - f);
    CrossLeft->SetAnchoredPosition({way, 0});
    CrossRight->SetAnchoredPosition({-way, 0});
}

void DuelQtePanel::ShowShootHint() {
    CrossLeft->object->SetActive(false);
    CrossRight->object->SetActive(false);
    CrossDone->object->SetActive(true);
    Pop(*CrossDone->object, 1.3f);
}

void DuelQtePanel::EarlierShootHint() {
    isStopped = true;
    auto fail = [](const Ref<Rect>& moving, const Ref<Rect>& failed) {
        moving->object->SetActive(false);
        failed->object->SetActive(true);
        failed->SetAnchoredPosition(moving->AnchoredPosition());
    };
    fail(CrossLeft, CrossLeftFailed);
    fail(CrossRight, CrossRightFailed);
    SetHintInfo(L10NManager::GetCurrentL10NContentByKey("Battle.DualShoot.EarlyHint"));
}
