#include "player/PlayerUnit.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/AchievementManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "player/PlayerManager.h"
#include "player/drones/Action_Rena.h"
#include "player/effects/GhostEffectGenerator.h"
#include "props/PlayerThrowActionController.h"
#include "skills/SkillManager.h"
#include "skills/chips/SkillChips.h"
#include "skills/player/Action_Performance.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/Sword.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "units/actions/ActionManagerBase.h"

REGISTER_COMPONENT(PlayerUnit) {
    Field("currentSword", &PlayerUnit::currentSword);
    Field("headCollider", &PlayerUnit::headCollilder);
    Field("billHat", &PlayerUnit::billHat);
    Field("billHatBrown", &PlayerUnit::billHatBrown);
    Field("billHatGreen", &PlayerUnit::billHatGreen);
    Field("flyingHat", &PlayerUnit::hatPrefab);
    Field("flyingHatBrown", &PlayerUnit::hatBrownPrefab);
    Field("flyingHatGreen", &PlayerUnit::hatGreenPrefab);
    Field("dodgeGhosts", &PlayerUnit::ghostEffectGenerator1);
    Field("armorGhosts", &PlayerUnit::ghostEffectGenerator2);
    Field("drone", &PlayerUnit::renaPrefab);
    Field("ownSword", &PlayerUnit::m_DiySwordRef);
    Field("giantSword", &PlayerUnit::m_Boss13Sword);
    Field("hurricaneGun", &PlayerUnit::m_HurricaneNormalGunUnit);
    Operation("RoteToInputDirection", &PlayerUnit::RoteToInputDirection);
}

Ref<PlayerUnit> PlayerUnit::Current() {
    return PlayerManager::instance ? dynamic_cast<PlayerUnit*>(PlayerManager::instance->PlayerUnit().Get())
                                   : nullptr;
}

// --- Life

void PlayerUnit::OnCreate() {
    UnitBase::OnCreate();
    m_FaceDirection = object->Forward();
    BackpackData::OnBuffItemAdded.Add(this, &PlayerUnit::OnBuffItemAdded);
    SetRenaNumber(1);
}

void PlayerUnit::OnStart() {
    UnitBase::OnStart();
    if (PlayerStatusPanel::instance) PlayerStatusPanel::instance->SetPlayer(this);
    SkillManager::SetCurrentSkillManager(SkillManager());
    AddChipSkills();
    m_IsBattleScene = SceneStartSetting::instance && SceneStartSetting::instance->IsBattleScene();
    IsPerfectState = true;
    DamageTakenInTotal = LastingTimeWithoutDamage = 0;
    _throwActionController = Get<PlayerThrowActionController>();
    PlayerThrowActionState.OnStateChangeEvent.Add(this, &PlayerUnit::OnThrowStateChanged);
    wholeCollider = Get<Collider>();
}

void PlayerUnit::OnThrowStateChanged(bool) {
    if (!_throwActionController) return;
    if (PlayerThrowActionState.IsActive()) {
        _throwActionController->StartThrowAction();
    } else {
        _throwActionController->EndThorwAction();
    }
}

void PlayerUnit::ResetToDefault() {
    UnitBase::ResetToDefault();
    object->SetPosition({0, 1, 0});
    if (Animator()) Animator()->Play("Stand");
}

// Some blows whirl the body about its hips.
static float SeenYaw(const SceneObject& model) {
    Ref<SceneObject> hips = model.FindChild("Hips");
    Quat turn = hips ? hips->LocalRotation() : NoRotation;
    return model.Euler().y + 2 * RadToDeg * std::atan2(turn.y, turn.w);
}

void PlayerUnit::OnUpdate() {
    UpdateMoveControlOrder();
    UnitBase::OnUpdate();
    if (IsDead()) return;
    RoteToMoveDirection();
    if (Ref<ActionManagerBase> actions = spin.IsOn() ? ActionManager() : nullptr) {
        std::optional<bool> round = spin.Update(SeenYaw(*actions->object), !IsOnGround());
        if (round) PlayerManager::TriggerPlayerEvent(PlayerEventType::RoteOneRound, *round);
    }
    if (m_IsBattleScene) CountTimeWithoutDamage();
    if (Position().y > AchievementManager::HIGHTEST_POSITION_Y) {
        AchievementManager::CheckAndUnlockAchievement(AchievementManager::HIGHTEST,
                                                      AchievementManager::AchievementType::Instant);
    }
}

void PlayerUnit::CountTimeWithoutDamage() {
    constexpr float WorthAComment = 40;
    LastingTimeWithoutDamage += Time::Delta();
    if (!Time::HasCome(LastingTimeWithoutDamage, WorthAComment)) return;
    LastingTimeWithoutDamage = 0;
    if (auto desk = CommentaryDeskControl::Current()) desk->OnPlayerKeepFullHpComment();
}

// --- Numbers

void PlayerUnit::InitStatus() {
    UnitBase::InitStatus();
    ApplyItemProperty();
}

// What the backpack holds counts in battles with the own sword. More of one item doesn't help more.
void PlayerUnit::ApplyItemProperty() {
    constexpr int ExtraAttack = 5;
    constexpr float ExtraCriticalChance = 0.02f;
    bool counts = SceneStartSetting::instance && SceneStartSetting::instance->IsBattleScene() &&
                  !BattleManager::isDefaultSwordAndSkin;
    auto has = [counts](int item) { return counts && BackpackData::Instance().HasItem(item); };
    if (!extraItemPropertyNode) {
        extraItemPropertyNode = std::make_shared<UnitAttributeNode>();
        AddBuffNode(extraItemPropertyNode);
    }
    extraItemPropertyNode->Attack = has(BackpackData::ATTACK_5_BUFF) ? ExtraAttack : 0;
    extraItemPropertyNode->CriChance = has(BackpackData::CRIT_2_BUFF) ? ExtraCriticalChance : 0;
    UpdateBuffNodeData();
}

void PlayerUnit::OnMoveSpdChanged() {
    if (statusBase.MoveSpd != 0 && Animator()) {
        Animator()->SetFloat("MoveSpeedFactor", statusBase.MoveSpdMax / statusBase.MoveSpd);
    }
}

bool PlayerUnit::IsMoving() {
    constexpr float Slowest = 0.1f;
    return Rigidbody() && Length(Rigidbody()->velocity) > Slowest;
}

// --- Skills

bool PlayerUnit::HasBossItemSkill() {
    return bool(SkillManager()->GetSkillWithSkillHotButton(SkillHotButton::Prop));
}

Ref<Action_Performance> PlayerUnit::action_Performance() {
    if (!m_Action_Performance) m_Action_Performance = SkillManager()->FindSkill<Action_Performance>();
    return m_Action_Performance;
}

Ref<Action_Rena> PlayerUnit::action_Rena() {
    if (!m_Action_Rena) m_Action_Rena = SkillManager()->FindSkill<Action_Rena>();
    return m_Action_Rena;
}

// By slot.
static std::vector<const Type*> InstalledChipSkills() {
    std::vector<const Type*> skills;
    if (!HasCurrentPlot()) return skills;
    const OrderedMap<int, SkillChipType>& chips = CurrentPlot().skillChipDic;
    for (int slot : {0, 1, 2}) {
        const SkillChipType* chip = chips.Find(slot);
        if (const Type* skill = chip ? SkillChips::ClassOf(*chip) : nullptr) skills.push_back(skill);
    }
    return skills;
}

void PlayerUnit::AddChipSkills() {
    for (const Type* skill : InstalledChipSkills()) SkillManager()->AddSameSkill(*skill, false);
}

void PlayerUnit::ClearChipSkills() {
    for (const Type* skill : InstalledChipSkills()) SkillManager()->RemoveSkill(*skill);
}

// --- After a win

void PlayerUnit::StartCheckEndBattleCheerBehaviour() {
    StartRoutine(CheckEndBattleCheerBehaviour(), "CheckEndBattleCheerBehaviour");
}
void PlayerUnit::StopCheckEndBattleCheerBehaviour() { StopRoutine("CheckEndBattleCheerBehaviour"); }

// Near the stands the player cheers now and then.
Routine PlayerUnit::CheckEndBattleCheerBehaviour() {
    constexpr float StandsBegin = 15;   // units from the middle of the arena
    constexpr float Cheering = 2.66f, Period = 8;
    constexpr const char* Parameter = "EndBattleCheerIndex";
    while (true) {
        float rest = Period;
        if (Length(Position()) > StandsBegin) {
            Animator()->SetFloat(Parameter, static_cast<float>(Random::RangeTo(1, 3)));
            co_await Seconds(Cheering);
            rest -= Cheering;
        } else {
            Log::Info("未靠近看台");
        }
        Animator()->SetFloat(Parameter, 0);
        co_await Seconds(rest);
    }
}
