#include "ui/battlehud/BossHpBarControl.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "bosses/BossCoreBase.h"
#include "core/config/L10NManager.h"
#include "core/scene/FollowToTarget.h"
#include "engine/Templates.h"
#include "engine/ui/text/Label.h"
#include "ui/battlehud/BossHpBar.h"
#include "ui/hud/FloatingTextCreater.h"
#include "units/UnitBase.h"
#include "units/addons/BossLevelStatusSet.h"

REGISTER_COMPONENT(BossHpBarControl) {
    Field("hpBar", &BossHpBarControl::HpBarBase);
    Field("nameLabel", &BossHpBarControl::TargetNameLabel);
    Field("cheerIcon", &BossHpBarControl::GoodBuffItemPrefab);
    Field("cheers", &BossHpBarControl::BuffContent);
    Field("cheerMissile", &BossHpBarControl::BuffMissileFxPrefab);
}

void BossHpBarControl::OnCreate() {
    goodBuffNode = std::make_shared<UnitAttributeNode>();
    L10NManager::OnLanguageChanged.Add(this, [this](const std::string&, L10NManager&) { UpdateBossName(); });
}

void BossHpBarControl::SetShowingUnit(Ref<UnitBase> unit) {
    object->SetActive(true);
    if (ShowingUnit) {
        ShowingUnit->statusBase.OnUnitStatusChanged.Remove(this, &BossHpBarControl::UpdateStatusUi);
        ShowingUnit->RemoveBuffNode(goodBuffNode);
    }
    ShowingUnit = unit;
    UpdateBossName();
    unit->statusBase.OnUnitStatusChanged.Add(this, &BossHpBarControl::UpdateStatusUi);
    unit->AddBuffNode(goodBuffNode);
    HpBarBase->HpMax = unit->statusBase.HpMax;
    HpBarBase->HpCurrent = unit->HpCurrent();
    Ref<BossLevelStatusSet> level = unit->Get<BossLevelStatusSet>();
    Ref<BossCoreBase> boss = unit->Get<BossCoreBase>();
    HpBarBase->BossHpBarInit(level ? level->actualHPRate : 1, boss ? boss->hpLayers : 5);
}

void BossHpBarControl::UpdateBossName() {
    if (ShowingUnit) TargetNameLabel->SetText(ShowingUnit->GetUnitName());
}

// Several changes at once are no wound.
void BossHpBarControl::UpdateStatusUi(StatusChangeType type) {
    if (type != StatusChangeType::Hp && type != StatusChangeType::HpMax) return;
    if (ShowingUnit) HpBarBase->OnChangeHp(ShowingUnit->HpCurrent());
}

void BossHpBarControl::StartGetGoodBuff() {
    constexpr float StartSpeed = 15, Steepness = 5;
    if (!ShowingUnit || !AudienceManager::instance) return;
    std::vector<Ref<AudienceBase>> fans = AudienceManager::instance->GetRandomAudience(1);
    if (fans.empty()) return;
    SceneObject& fan = *fans.front()->object;
    Ref<FollowToTarget> missile =
        Instantiate<FollowToTarget>(BuffMissileFxPrefab, fan.Position(), fan.Rotation());
    missile->Target = ShowingUnit->object;
    missile->StartVel = glm::normalize(fan.Forward() + Up * Steepness) * StartSpeed;
    missile->OnFinishedEvent.Add(this, &BossHpBarControl::OnGetGoodBuff);
    missile->StartMove();
}

void BossHpBarControl::OnGetGoodBuff(Ref<FollowToTarget>) {
    constexpr Color Warning{0.94f, 0.28f, 0.28f, 1};
    if (!ShowingUnit) return;
    Instantiate(GoodBuffItemPrefab, BuffContent);
    ++goodLevel;
    if (Ref<FloatingText> text = FloatingTextCreater::Create()) {
        text->SetTarget(ShowingUnit->object, true)
            .SetColor(Warning)
            .SetStayDuration(1)
            .SetDistance(200)
            .SetFontSize(30)
            .Show(L10NManager::GetCurrentL10NContentByKey("BossStatusPanel.AttackUp"));
    }
    UpdateGoodBuff();
}

// A tenth of the attack that it has without its cheers.
void BossHpBarControl::UpdateGoodBuff() {
    ShowingUnit->RemoveBuffNode(goodBuffNode);
    float attack = static_cast<float>(ShowingUnit->statusBase.AttackMax);
    goodBuffNode->Attack = static_cast<int>(attack * GoodLevRewardAtkPercent * static_cast<float>(goodLevel));
    ShowingUnit->AddBuffNode(goodBuffNode);
}
