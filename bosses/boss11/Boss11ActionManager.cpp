#include "bosses/boss11/Boss11ActionManager.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/UnitPart.h"
#include "bosses/boss11/Boss11Controller.h"
#include "bosses/boss11/Boss11Core.h"
#include "bosses/boss11/Boss11FlySword.h"
#include "bosses/moves/LaneMark.h"
#include "core/util/CommonUtil.h"
#include "engine/effects/lines/Trail.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "player/PlayerManager.h"

namespace {

constexpr float StarTurns[] = {-54, 144, 144, 144, 144};   // degrees before each leg

void LeaveSword(Ref<SceneObject> onBack, const char* comment) {
    if (onBack) onBack->Destroy();
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment(comment);
}

}   // namespace

REGISTER_COMPONENT(Boss11ActionManager) {
    using Self = Boss11ActionManager;
    Field("longSwordEffect", &Self::longSwordTribleAttackEffect);
    Field("heavySwordEffect", &Self::heavySwordEffect);
    Field("leftLightSwordEffect", &Self::leftLightSwordEffect);
    Field("rightLightSwordEffect", &Self::rightLightSwordEffect);
    Field("longSwordOnBack", &Self::m_LongSwordOnBack);
    Field("heavySwordOnBack", &Self::m_HeavySwordOnBack);
    Field("flySwordOnBack", &Self::m_FlySwordOnBack);
    Field("stepSound", &Self::stepAudio);
    Field("heavySwordSound", &Self::heavySwordAttackAudio);
    Field("lightSwordSound", &Self::lightSwordSwingAudio);
    Field("dashSound", &Self::dashAudio);
    Field("spikeSound", &Self::longswordSpikeAudio);
    Field("flurrySound", &Self::lightSwordConsistentAudio);
    Field("shadowSound", &Self::separateAudio);
    Field("flySwordSound", &Self::flySwordSwingAudio);
    Field("commandSound", &Self::controlFlySwordAudio);
    Field("starLength", &Self::m_DashDistance);
    Field("starWallDistance", &Self::m_DistanceFromDashFinalPositionToWall);
    Field("starTime", &Self::m_DashTime);
    Field("starMark", &Self::starMark);
    Field("flySword", &Self::flySwordPrefab);
    Field("flySwordHolder", &Self::flySwordModelTrans);
    Field("centrifugalForce", &Self::centrifugalForce);

    Operation("KeyEvent_MoveStepSound", &Self::KeyEvent_MoveStepSound);
    Operation("KeyEvent_HeavyswordSwingSound", &Self::KeyEvent_HeavyswordSwingSound);
    Operation("KeyEvent_LightSwordSwingSound", &Self::KeyEvent_LightSwordSwingSound);
    Operation("KeyEvent_LongSwordSpikeSound", &Self::KeyEvent_LongSwordSpikeSound);
    Operation("KeyEvent_LightSwordConsistentAttackSound", &Self::KeyEvent_LightSwordConsistentAttackSound);
    Operation("KeyEvent_ControlFlySwordSound", &Self::KeyEvent_ControlFlySwordSound);
    Operation("KeyEvent_HeavyAttackSound", &Self::KeyEvent_HeavyAttackSound);
    Operation("KeyEvent_DoubleAttackVerticalSound", &Self::KeyEvent_DoubleAttackVerticalSound);
    Operation("KeyEvent_DoubleAttackVertical", &Self::KeyEvent_DoubleAttackVertical);
    Operation("KeyEvent_DoubleAttackHorizontal", &Self::KeyEvent_DoubleAttackHorizontal);
    Operation("KeyEvent_HeavyAttack", &Self::KeyEvent_HeavyAttack);
    Operation("KeyEvent_ConsistentAttack", &Self::KeyEvent_ConsistentAttack);
    Operation("KeyEvent_TripleAttackLongSwordEffectStart", &Self::KeyEvent_TripleAttackLongSwordEffectStart);
    Operation("KeyEvent_TripleAttackDeactiveEffectPreEnd", &Self::KeyEvent_TripleAttackDeactiveEffectPreEnd);
    Operation("KeyEvent_TripleAttackLongSwordEffectEnd", &Self::KeyEvent_TripleAttackLongSwordEffectEnd);
    Operation("KeyEvent_HeavySwordEffectTrailStart", &Self::KeyEvent_HeavySwordEffectTrailStart);
    Operation("KeyEvent_HeavySwordEffectTrailPreEnd", &Self::KeyEvent_HeavySwordEffectTrailPreEnd);
    Operation("KeyEvent_HeavySwordEffectTrailEnd", &Self::KeyEvent_HeavySwordEffectTrailEnd);
    Operation("KeyEvent_LightSwordEffectStart", &Self::KeyEvent_LightSwordEffectStart);
    Operation("KeyEvent_DeactiveLightSwordEffectPreEnd", &Self::KeyEvent_DeactiveLightSwordEffectPreEnd);
    Operation("KeyEvent_LightSwordEffectEnd", &Self::KeyEvent_LightSwordEffectEnd);
    Operation("KeyEvent_TripleAttack", &Self::KeyEvent_TripleAttack);
    Operation("KeyEvent_TripleAttackHitFly", &Self::KeyEvent_TripleAttackHitFly);
    Operation("KeyEvent_SpikeDash", &Self::KeyEvent_SpikeDash);
    Operation("KeyEvent_StarDashWarning", &Self::KeyEvent_StarDashWarning);
    Operation("KeyEvent_AddFlySword", &Self::KeyEvent_AddFlySword);
    Operation("KeyEvent_TripleAttackStartFlySword", &Self::KeyEvent_TripleAttackStartFlySword);
    Operation("KeyEvent_TripleAttackEndFlySword", &Self::KeyEvent_TripleAttackEndFlySword);
    Operation("KeyEvent_FlySwordWarning", &Self::KeyEvent_FlySwordWarning);
    Operation("KeyEvent_FlySwordAttack", &Self::KeyEvent_FlySwordAttack);
    Operation("KeyEvent_FlySwordSurroundingAttack", &Self::KeyEvent_FlySwordSurroundingAttack);
}

void Boss11ActionManager::OnSetIn() {
    ActionManagerBase::OnSetIn();
    m_Boss11Controller = MasterUnit()->Get<Boss11Controller>();
    m_Boss11Core = MasterUnit()->Get<Boss11Core>();
}

void Boss11ActionManager::OnStateEnterEvent(const std::string& eventName) {
    if (eventName == "Shadow_Idle_LightSword") StartRoutine(ShadowAttack());
    if (eventName == "Dash") Sound::Post(dashAudio, object);
    if (eventName == "Stiff") BreakSwordOfLastStage();
    if (eventName == "StarDashAttack") StartRoutine(StarDashAttack());
}

void Boss11ActionManager::BreakOff() {
    StopAllRoutines();
    for (const Ref<SceneObject>& mark : std::exchange(starMarks, {})) {
        if (mark) mark->Destroy();
    }
    for (const Ref<SceneObject>& trail : {longSwordTribleAttackEffect, heavySwordEffect})
        trail->SetActive(false);
    KeyEvent_TripleAttackEndFlySword();
    for (const Sword& sword : FlySwords()) StartRoutine(Return(sword, 0));
}

void Boss11ActionManager::Play(const std::string& sound) { Sound::Post(sound, object); }

void Boss11ActionManager::Emit(Ref<SceneObject> effect, bool emits) {
    if (emits) effect->SetActive(true);
    CommonUtil::SetTrailEffectsEmit(effect->GetAllBelow<Trail>(Which::All), emits);
}

void Boss11ActionManager::EmitLightSwords(bool emits) {
    Emit(leftLightSwordEffect, emits);
    Emit(rightLightSwordEffect, emits);
}

void Boss11ActionManager::StrikeWithSwordInHand(const std::string& suffix) {
    int stage = UsedAnimator()->Int("TransferState");
    if (stage == Boss11Controller::LongSword) ActiveAttackObj("TripleAttack_LongSword" + suffix);
    if (stage == Boss11Controller::FlySwords) ActiveAttackObj("TripleAttack_FlySword" + suffix);
}

// --- From one sword to the next

void Boss11ActionManager::BreakSwordOfLastStage() {
    int stage = m_Boss11Controller->currentTransferState;
    if (stage == Boss11Controller::HeavySword) LongSwordStiff();
    if (stage == Boss11Controller::FlySwords) HeavySwordStiff();
    if (stage == Boss11Controller::LightSwords) FlySwordStiff();
}

void Boss11ActionManager::LongSwordStiff() {
    if (m_Boss11Core->IsLongSwordAlive()) m_Boss11Core->longSword->KillSelf();
    m_Boss11Core->heavySword->Get<Collider>()->SetEnabled(true);   // only now it can be struck
    LeaveSword(m_LongSwordOnBack, "UseHeavySword");
}

void Boss11ActionManager::HeavySwordStiff() {
    if (m_Boss11Core->IsHeavySwordAlive()) m_Boss11Core->heavySword->KillSelf();
    LeaveSword(m_HeavySwordOnBack, "UseFlySword");
}

void Boss11ActionManager::FlySwordStiff() {
    std::vector<Sword> swords = FlySwords();
    for (auto sword = swords.rbegin(); sword != swords.rend(); ++sword) (*sword)->Get<UnitPart>()->KillSelf();
    LeaveSword(m_FlySwordOnBack, "UseDoubleSword");
}

// --- Dashes

void Boss11ActionManager::KeyEvent_SpikeDash() {
    constexpr float Length = 10, Time = 0.3f;
    Ref<SceneObject> boss = m_Boss11Controller->object;
    float length = CommonUtil::CheckIfMovementHitWall(boss->Position(), boss->Forward(), Length, 0);
    m_Boss11Controller->Dash(boss->Forward() * length, Time);
    ActiveAttackObj("Spike");
}

Vec3 Boss11ActionManager::StarLeg(const Vec3& from, float heading) const {
    Vec3 direction = AngleAxis(heading, Up) * Forward;
    return direction * CommonUtil::CheckIfMovementHitWall(from, direction, m_DashDistance,
                                                          m_DistanceFromDashFinalPositionToWall);
}

// The legs follow too fast to be told one by one, so the whole star is drawn beforehand.
void Boss11ActionManager::KeyEvent_StarDashWarning() {
    constexpr float Warning = 1.3f;   // seconds
    Vec3 from = m_Boss11Controller->Position();
    float heading = m_Boss11Controller->object->Euler().y, seconds = Warning;
    starMarks.clear();
    for (float turn : StarTurns) {
        heading += turn;
        Vec3 leg = StarLeg(from, heading);
        seconds += m_DashTime;
        starMarks.push_back(MarkLane(starMark, from, from + leg, seconds));
        from += leg;
    }
}

Routine Boss11ActionManager::StarDashAttack() {
    Ref<SceneObject> boss = m_Boss11Controller->object;
    m_Boss11Controller->agent()->SetEnabled(false);
    for (float turn : StarTurns) {
        ActiveAttackObj("StarDashAttack");
        boss->Rotate({0, turn, 0});
        const Vec3 start = m_Boss11Controller->Footing();
        Tween::MoveTo(boss, start + StarLeg(start, boss->Euler().y), m_DashTime).Id(m_Boss11Controller);
        co_await Seconds(m_DashTime);
    }
    m_Boss11Controller->agent()->SetEnabled(true);
}

// He watches while his shadows strike, and comes last himself.
Routine Boss11ActionManager::ShadowAttack() {
    constexpr float WatchTime = 5, TurnTime = 0.1f, RaiseTime = 0.4f;
    constexpr float Farthest = 100, ToWall = 2, Speed = 60;
    Ref<SceneObject> boss = m_Boss11Controller->object;
    Ref<Agent> agent = m_Boss11Controller->agent();
    agent->SetEnabled(false);
    Ref<UnitBase> player = PlayerManager::instance->PlayerUnit();
    Sound::Post(separateAudio, object);
    Vec3 target = player->Position();
    for (float watched = 0; watched <= WatchTime; watched += Time::Delta()) {
        target = player->Position();
        Tween::FaceTo(boss, target, TurnTime);
        co_await NextFrame();
    }
    UsedAnimator()->SetTrigger("ShadowAttack");
    co_await Seconds(RaiseTime);

    Vec3 direction = Normalized(Flat(target - boss->Position()));
    const Vec3 start = m_Boss11Controller->Footing();
    float length = CommonUtil::CheckIfMovementHitWall(start, direction, Farthest, ToWall);
    ActiveAttackObj("ShadowAttack");
    auto end = [this, agent] {
        DeactiveAttackObj("ShadowAttack");
        agent->SetEnabled(true);
    };
    Tween::MoveTo(boss, start + direction * length, PerSecond(Speed))
        .Id(m_Boss11Controller)
        .OnComplete(end)
        .OnKill(end);
}
