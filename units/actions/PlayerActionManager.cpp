#include "units/actions/PlayerActionManager.h"

#include "battle/BattleManager.h"
#include "bosses/boss11/Boss11Controller.h"
#include "bosses/boss11/Boss11FlySwordByPlayer.h"
#include "bosses/guns/GunBase.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/tween/Tween.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/input/PlayerInputManager.h"
#include "props/items/carried/Hats.h"
#include "props/items/weapons/BossPartShootItemSkillBase.h"
#include "skills/SkillManager.h"
#include "skills/player/Action_Performance.h"
#include "units/bullets/BulletBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(PlayerActionManager) {
    Field("billGun", &PlayerActionManager::m_BillGun);
    Operation("OnKeyDead", &PlayerActionManager::OnKeyDead);
    Operation("OnKeyEventKickMissileLauncher", &PlayerActionManager::OnKeyEventKickMissileLauncher);
    Operation("KeyEvent_HammerAttack", &PlayerActionManager::KeyEvent_HammerAttack);
    Operation("KeyEvent_GreenHatOnHead", &PlayerActionManager::KeyEvent_GreenHatOnHead);
    Operation("KeyEvent_Boss5GreenHatOnHead", &PlayerActionManager::KeyEvent_Boss5GreenHatOnHead);
    Operation("KeyEvent_Boss11HeavySwordAttackVertical",
              &PlayerActionManager::KeyEvent_Boss11HeavySwordAttackVertical);
    Operation("KeyEvent_Boss11HeavySwordAttackHorizontal",
              &PlayerActionManager::KeyEvent_Boss11HeavySwordAttackHorizontal);
    Operation("KeyEvent_FlySwordAttack", &PlayerActionManager::KeyEvent_FlySwordAttack);
    Operation("KeyEvent_OnOperationStart", &PlayerActionManager::KeyEvent_OnOperationStart);
    Operation("KeyEvent_OnOperationEnd", &PlayerActionManager::KeyEvent_OnOperationEnd);
    Operation("KeyEvent_OnBarbellLiftUpStart", &PlayerActionManager::KeyEvent_OnBarbellLiftUpStart);
    Operation("KeyEvent_OnBarbellLiftUpEnd", &PlayerActionManager::KeyEvent_OnBarbellLiftUpEnd);
    Operation("KeyEvent_ShootBillGun", &PlayerActionManager::KeyEvent_ShootBillGun);
}

// --- The table of attacks

void PlayerActionManager::AddAttack(const char* state, float preTime, float endTime, float eventTime,
                                    std::function<void()> event) {
    ActionConfig& action = AddActionConfig(state);
    action.GroupTag = AttackConfigTag;
    action.RunInTransitionToOther = false;
    action.ActionPreTimePoint = preTime;
    action.ActionEndTimePoint = endTime;
    action.RegistEvent(eventTime, std::move(event));
}

void PlayerActionManager::AddAttack(const char* state, float preTime, float endTime, float eventTime,
                                    const char* hitBox) {
    AddAttack(state, preTime, endTime, eventTime, [this, hitBox] { ActiveAttackObj(hitBox); });
}

void PlayerActionManager::ActionConfigInit() {
    // Winding up until, recovering from, striking at: parts of the state. Only the last does something: what may
    // cut a blow short stands in assets/animators/player.json.
    AddAttack("A1", 0.2f, 0.25f, 0.35f, "A1");
    AddAttack("A2", 0.2f, 0.25f, 0.35f, "A2");
    AddAttack("A3", 0.2f, 0.25f, 0.35f, "A3");
    AddAttack("A4", 0.25f, 0.35f, 0.3f, "A4");
    AddAttack("A5", 0.2f, 0.48f, 0.48f, "A5");
    AddAttack("Sting", 0.2f, 0.4f, 0.2f, "Sting");
    AddAttack("A1Air", 0.2f, 0.25f, 0.25f, [this] {
        PlayerManager::TriggerPlayerEvent(PlayerEventType::JumpAttack);
        ActiveAttackObj("A1Air");
    });
    AddAttack("A2Air", 0.2f, 0.25f, 0.26f, "A2Air");
    AddAttack("A3Air", 0.22f, 0.32f, 0.24f, "A3Air");
    AddAttack("SwordBuff304", 0.05f, 0.6f, 0.05f, "LuoXuanTuCi");
    AddAttack("SwordBuff307", 0.4f, 0.8f, 0.4f, [this] { StartRoutine(XiaCiLuoDiAtk()); });
    AddAttack("SwordBuff308", 0.1f, 0.6f, 0.1f, "ShengLongJian");
    AddAttack("SwordBuff314", 0, 2, 0.2f, [this] { StartRoutine(XuanFengHuiZhuanAtk()); });
    for (const char* cut : {"Yanfanlianshan0", "Yanfanlianshan1", "ShadowCut1", "ShadowCut2", "ShadowCut3"}) {
        AddAttack(cut, 0.1f, 0.8f, 0.1f, "YanFanLianShan");
    }
    AddAttack("Yanfanlianshan02", 0.1f, 0.8f, 0.1f, "YanFanLianShan02");
}

// Whatever breaks off one of these two also ends its blows.
bool PlayerActionManager::IsPlaying(const char* state) {
    return MasterUnit()->IsAlive() && UsedAnimator()->Current().Is(state);
}

Routine PlayerActionManager::XuanFengHuiZhuanAtk() {
    constexpr float Length = 2, Interval = 0.16f;   // scaled seconds
    float next = 0;
    for (float timer = 0; !Time::HasCome(timer, Length); timer += Time::Delta()) {
        if (!IsPlaying("SwordBuff314") || IsInTransition()) {
            DeactiveAttackObj("XuanFengHuiZhuan");
            co_return;
        }
        if (timer > next) {
            ActiveAttackObj("XuanFengHuiZhuan");
            next += Interval;
        }
        co_await NextFrame();
    }
    UsedAnimator()->SetTrigger("XuanFengHuiZhuanEnd");
}

Routine PlayerActionManager::XiaCiLuoDiAtk() {
    constexpr const char* State = "SwordBuff307";
    ActiveAttackObj("XiaCi");
    auto hasLanded = [this] { return IsOnGround() || MasterUnit()->Rigidbody()->velocity.y == 0; };
    while (IsPlaying(State) && !hasLanded()) co_await NextFrame();
    DeactiveAttackObj("XiaCi");
    if (IsPlaying(State)) ActiveAttackObj("LuoDi");
}

// --- What states and the ground tell

void PlayerActionManager::OnGetGrounded() {
    ActionManagerBase::OnGetGrounded();
    PlayerInputManager::SetVibration(0.2f, 0.08f, 0, 1);
}

void PlayerActionManager::OnStateEnterEvent(const std::string& eventName) {
    // A blow may come before the state whose end is the end of the show.
    if (eventName == "Knocked" || eventName == "KnockedUp") EndPerformance();
}

void PlayerActionManager::OnStateExitEvent(const std::string& eventName) {
    if (eventName == "PerformanceEnd") EndPerformance();
}

void PlayerActionManager::EndPerformance() {
    UsedAnimator()->ResetTrigger(GetAnimatorParameterName(ActionInputParameter::Performance));
    if (auto performance = MasterUnit()->SkillManager()->FindSkill<Action_Performance>()) {
        performance->ForceInterrupt();
    }
}

// --- Key events

// Whoever is revived just before it is still in his fall when this comes, and has to be free to walk.
void PlayerActionManager::OnKeyDead() {
    if (MasterUnit()->IsDead()) MasterUnit()->Rigidbody()->isKinematic = true;
}

void PlayerActionManager::OnKeyEventKickMissileLauncher() {
    SetStandStill(0.1f, 0.02f);
    if (CameraController::instance) CameraController::instance->DoShake(0.3f, 0.1f);
}

// Each hat is a skill that knows where it belongs.
void PlayerActionManager::PutHatOnHead() {
    Ref<SkillBase> skill = MasterUnit()->SkillManager()->CurrentCastingSkill();
    if (auto* hat = dynamic_cast<HatSkillBase*>(skill.Get())) hat->OnKeyEventHatOnHead();
}

void PlayerActionManager::KeyEvent_GreenHatOnHead() { PutHatOnHead(); }
void PlayerActionManager::KeyEvent_Boss5GreenHatOnHead() { PutHatOnHead(); }

void PlayerActionManager::StrikeWithHeavySword(const std::string& hitBoxName) {
    constexpr int OwnBattle = 11;
    if (!GetAtkActionController()) return;
    Ref<AtkHelperObj> hitBox = GetAtkActionController()->FindAtkObjWithName(hitBoxName);
    if (!hitBox) return;
    if (!hitBox->AtkDamFactorKey.empty()) {
        float factor = GameConfig::GetNumericalConfigValue(hitBox->AtkDamFactorKey);
        if (!BattleManager::instance || BattleManager::instance->CurrentBossIndex() != OwnBattle) {
            factor *= GameConfig::GetNumericalConfigValue("PROP_IN_NONRELATIVE_BATTLE_DAM_PERCENT");
        }
        hitBox->AtkDamageFactor = factor;
    }
    hitBox->DoWork();
}

// The swords stand in a row over the player, the first in the middle, and fly at the boss one by one.
void PlayerActionManager::KeyEvent_FlySwordAttack() {
    constexpr float Height = 3;
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) {
        for (const Ref<SceneObject>& circling : player->flySwordSurroundingList) {
            if (circling) circling->Destroy();
        }
        player->flySwordSurroundingList.clear();
    }
    const auto& controllers = BattleManager::instance->BossControllerList;
    auto* boss = controllers.empty() ? nullptr : dynamic_cast<Boss11Controller*>(controllers.front().Get());
    if (!boss) {
        Log::Error("未获取到Boss11Controller");
        return;
    }
    const int count = boss->FlySwordsWithPlayer();
    for (int i = 0; i < count; ++i) {
        auto place = static_cast<float>((i % 2 == 0 ? 1 : -1) * ((i + 1) / 2));
        Vec3 position = MasterUnit()->Position() + Up * Height + object->Right() * place;
        m_FlySwordList.push_back(
            Instantiate("FlySwordByPlayer", position, LookRotation(boss->object->Position() - position)));
    }
    boss->flySwordUsableByPlayerCount -= count;
    StartRoutine(ThrowFlySwords(boss->object));
}

Routine PlayerActionManager::ThrowFlySwords(Ref<SceneObject> boss) {
    constexpr float Interval = 0.3f, FlightTime = 0.5f;   // scaled seconds
    for (size_t i = 0; i < m_FlySwordList.size(); ++i) {
        if (i > 0) co_await Seconds(Interval);
        Ref<SceneObject> sword = m_FlySwordList[i];
        if (!sword || !boss) continue;
        sword->Get<Boss11FlySwordByPlayer>()->DoFlySwordAttack();
        Tween::MoveTo(sword, boss->Position() + Up * 2.0f, FlightTime).OnComplete([sword] {
            sword->Destroy();
        });
    }
    m_FlySwordList.clear();
    UsedAnimator()->SetTrigger(BossPartShootItemSkillBase::AnimatorItemSkillFireEnd);
}

void PlayerActionManager::KeyEvent_ShootBillGun() {
    constexpr float ShareOfBoss = 0.1f;
    if (!m_BillGun) return;
    m_BillGun->SetMasterUnit(MasterUnit());
    int handler = m_BillGun->OnBulletFired.Add([](Ref<BulletBase> bullet) {
        const auto& bosses = BattleManager::instance->BossUnitList;
        if (bosses.empty()) return;
        bullet->DamageDataSet.Damage = Truncate(ShareOfBoss * bosses.front()->HpMax());
    });
    m_BillGun->StartFire();
    m_BillGun->OnBulletFired.Remove(handler);
}
