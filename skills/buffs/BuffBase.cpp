/*
 * Carries a buff from its adding to its end. OnAdd ties it to a manager, starts its time and
 * listens to the unit's events; OnDoEffect applies it, at once or through ActiveBuff. The
 * manager's ticks reach UpdateTime, and when the time is up Remove goes back through the manager,
 * which calls OnRemove.
 */
#include "skills/buffs/BuffBase.h"

#include "engine/Log.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectFactory.h"
#include "player/effects/GhostEffectGenerator.h"
#include "skills/buffs/BuffMgrComponent.h"

REGISTER_ENUM(BuffReAttachType) {
    Member("ReAttach", BuffReAttachType::ReAttach);
    Member("CompareTimeRefreshTime", BuffReAttachType::CompareTimeRefreshTime);
}

REGISTER_COMPONENT(BuffBase) {
    Field("LastTime", &BuffBase::LastTime);
    Operation("ActiveBuff", &BuffBase::ActiveBuff);
    Operation("Remove", &BuffBase::Remove);
}

void BuffBase::Set(std::string name, BuffFactor factors, BuffReAttachType reAttachType, float lastTime) {
    BuffName = std::move(name);
    BuffFactors = factors;
    ReAttachType = reAttachType;
    LastTime = lastTime;
}

// Needs the manager that OnAdd sets, so constructors and set-up code that runs before OnAdd can't
// use it.
UnitBase& BuffBase::Unit() const { return *masterManager->MasterUnit; }

void BuffBase::ChangeLastTime(float lastTime, bool resetTimer) {
    if (!masterManager) return;
    LastTime = lastTime;
    // Without the reset the running countdown goes on, and the new time shows in LastTime alone.
    if (resetTimer) RemainTimer = lastTime;
}

void BuffBase::ActiveBuff() {
    if (!masterManager) return;
    // Such a buff has already applied its effect in OnAdd.
    if (AutoAffect) {
        Log::Warning("Error:", BuffName, " ##只有非自动激活的Buff才能够主动激活效果...");
        return;
    }
    OnDoEffect();
}

void BuffBase::Remove() {
    // The manager keeps the list and the mark that stops a second removal, so OnRemove isn't
    // called from here.
    if (masterManager) masterManager->RemoveBuff(this);
}

void BuffBase::UpdateTime(float interval) {
    if (LastTime <= 0) return OnLast();
    // With 0.3 seconds and ticks of 0.1, two ticks leave about 0.2 and 0.1 and call OnLast. The
    // third leaves about 0, below the margin of 0.01, and removes the buff.
    RemainTimer -= interval;
    // Sums of tenths miss round times by a hair; a buff must never outlast its time.
    if (RemainTimer > interval * 0.1f) {
        OnLast();
    } else {
        Remove();
    }
}

void BuffBase::OnAdd(Ref<BuffMgrComponent> manager) {
    masterManager = manager;
    RemainTimer = LastTime;
    Unit().AddUnitEventListener(this);
    // Comes last, since the effect may need the unit and may even remove the buff.
    if (AutoAffect) OnDoEffect();
}

void BuffBase::OnDoEffect() { DoEffect(this); }

void BuffBase::OnRemove() {
    // Listeners hear of the end while the visual effect and the afterimages are still there.
    Removed(this);
    Unit().RemoveUnitEventListener(this);
    if (effect) effect->Death();
    effect = nullptr;
    if (ghosts) ghosts->Stop();
    Destroy();
}

void BuffBase::ShowEffect(const std::string& name, Ref<SceneObject> place) {
    // A buff that is applied again keeps the effect it already shows.
    if (effect) return;
    effect = EffectFactory::CreateEffect(name);
    if (effect) effect->SetLifeTime(-1).SetToTarget(place, true);
}

void BuffBase::ShowGhosts(Ref<GhostEffectGenerator> PlayerUnit::*generator, bool staysBehind) {
    Ref<PlayerUnit> player = Unit().Get<PlayerUnit>();
    if (!player) return;
    ghosts = player.Get()->*generator;
    if (ghosts) ghosts->Run(staysBehind, true);
}
