#include "ui/rewards/UnlockFansPanel.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceConfig.h"
#include "battle/rest/characters/Npc_PlayerOperateItemBase.h"
#include "core/config/L10NManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "props/PickableProp.h"
#include "social/FansUnlockManager.h"
#include "social/KorvaleSystem.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(UnlockFansPanel) {
    Field("icon", &UnlockFansPanel::iconImage);
    Field("name", &UnlockFansPanel::fansNameLabel);
    Field("statement", &UnlockFansPanel::fansSelfStatementLabel);
    Field("propIcon", &UnlockFansPanel::propIconImage);
    Field("propName", &UnlockFansPanel::propNameLabel);
    Field("propDescription", &UnlockFansPanel::propDescLabel);
    Field("propCount", &UnlockFansPanel::countLabel);
}

void UnlockFansPanel::AddFansToDisplay(Ref<AudienceBase> fans) {
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    if ((scene && scene->IsBattleScene()) || Npc_PlayerOperateItemBase::IsAnyInUse()) {
        hasFansToShow = true;
        waiting.push_back(fans->fansConfig.id);
    } else if (auto panel = UIManager::Instance()->PreloadUIForm<UnlockFansPanel>()) {
        panel->Add(fans->fansConfig.id);
    }
}

void UnlockFansPanel::PresentWaiting() {
    // Another game may have been loaded meanwhile.
    std::erase_if(waiting, [](int id) { return !FansUnlockManager::IsUnlocked(id); });
    hasFansToShow = !waiting.empty();
    if (hasFansToShow) UIManager::Instance()->ShowUIForm<UnlockFansPanel>();
}

void UnlockFansPanel::OnAwake() {
    QueuedPopUp::OnAwake();
    willHideTouchController = true;
}

void UnlockFansPanel::OnShow() {
    QueuedPopUp::OnShow();
    KorvaleSystem::canShow = false;
    hasFansToShow = true;
}

void UnlockFansPanel::OnHideAnimationEnd() {
    KorvaleSystem::canShow = true;
    QueuedPopUp::OnHideAnimationEnd();
}

void UnlockFansPanel::Present(int id) {
    Ref<AudienceBase> fans = AudienceConfig::GetFansByID(id);
    if (!fans) return;
    const FansConfigData& fan = fans->fansConfig;
    iconImage->sprite = fan.Icon();
    fansNameLabel->SetText(fan.GetName());
    fansSelfStatementLabel->SetText(fan.GetSelfDescription());

    Ref<PickableProp> prop = fan.CarriedProp();
    propIconImage->object->SetActive(bool(prop));
    if (prop) propIconImage->sprite = prop->icon;
    propNameLabel->SetText(prop ? prop->GetName()
                                : L10NManager::GetCurrentL10NContentByKey("UnlockFansPanel.NoProp"));
    propDescLabel->SetText(prop ? prop->GetDescription() : "");
    countLabel->SetText(prop ? "×" + std::to_string(fan.carriedCount) : "");
}
