#include "ui/rewards/GetItemPanel.h"

#include "core/util/CommonUtil.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/EntityBase.h"
#include "ui/framework/UIManager.h"
#include "ui/rewards/ItemPicture.h"

REGISTER_COMPONENT(GetItemPanel) {
    Field("picture", &GetItemPanel::picture);
    Field("nameLabel", &GetItemPanel::nameLabel);
    Field("descLabel", &GetItemPanel::descLabel);
}

void GetItemPanel::OnAwake() { uiType.UIForms_Type = UIFormType::PopUp; }

void GetItemPanel::AddItemToDisplay(const BackpackItemInfo& itemInfo) { AddItemToDisplay(itemInfo.itemId); }

void GetItemPanel::AddItemToDisplay(int id) {
    waiting.push_back(id);
    Ref<GetItemPanel> panel = UIManager::Instance()->GetUIForm<GetItemPanel>();
    if (!panel || !panel->isRunning) UIManager::Instance()->ShowUIForm<GetItemPanel>();
}

void GetItemPanel::OnShow() {
    BaseUIForm::OnShow();
    shownAt = Time::Now();
    if (!isRunning) hadInput = PlayerInputManager::PlayerActionEnabled();
    isRunning = true;
    PlayerInputManager::SetPlayerActionEnabled(false);
    if (!waiting.empty()) ShowItem(waiting.front());
}

void GetItemPanel::ShowItem(int id) {
    picture->object->SetActive(picture->Show(id));
    Ref<SceneObject> item = ItemRepertory::GetItemPrefabById(id);
    Ref<EntityBase> entity = item ? item->Get<EntityBase>() : nullptr;
    nameLabel->SetText(entity ? entity->GetName() : "");
    descLabel->SetText(entity ? entity->GetDescription() : "");
}

// Any button will do, but none that was still being pressed for something else.
void GetItemPanel::OnUpdate() {
    constexpr double MinimumTime = 1;
    if (IsShow() && Time::Now() > shownAt + MinimumTime && PlayerInputManager::AnyKeyDown()) Close();
}

void GetItemPanel::OnHideAnimationEnd() {
    constexpr float Pause = 0.3f;
    BaseUIForm::OnHideAnimationEnd();
    if (!waiting.empty()) waiting.pop_front();
    if (!waiting.empty()) {
        CommonUtil::DelaySecondDoAction(Pause, [] { UIManager::Instance()->ShowUIForm<GetItemPanel>(); }, false);
        return;
    }
    isRunning = false;
    PlayerInputManager::SetPlayerActionEnabled(hadInput);
}
