/*
 * Owns the list of a unit's buffs and decides what becomes of a new one. AddBuff creates it, asks
 * the unit whether it blocks it, lets the caller set it up and compares it with a held one of the
 * same class; only then does it take effect. A repeating timer ages the buffs, and every way out
 * leads through RemoveBuff.
 */
#include "skills/buffs/BuffMgrComponent.h"

#include "engine/Log.h"
#include "swordcasting/buffs/SwordBuffBase.h"
#include "units/UnitBase.h"

#include <stdexcept>

REGISTER_COMPONENT(BuffMgrComponent) {
    Field("BuffContent", &BuffMgrComponent::BuffContent);
    Operation("BuffTimerCount", &BuffMgrComponent::BuffTimerCount);
    Operation("RemoveAllBuff", &BuffMgrComponent::RemoveAllBuff);
}

void BuffMgrComponent::SetInit(Ref<UnitBase> unit) {
    if (MasterUnit) return;
    MasterUnit = unit;
    if (!BuffContent) BuffContent = object;
    // Leaves a single timer running; a second one would age the buffs twice as fast.
    CancelCalls("BuffTimerCount");
    CallLater("BuffTimerCount", TimerInvertal, TimerInvertal);
}

Ref<BuffBase> BuffMgrComponent::AddBuff(const Type* buffType, bool autoAffect,
                                        const std::function<void(BuffBase&)>& onAdd) {
    if (!buffType || !buffType->Is<BuffBase>()) return nullptr;
    Ref<BuffBase> held = FindBuff(*buffType);
    BuffBase& buff = static_cast<BuffBase&>(*BuffContent->Add(*buffType));
    if (MasterUnit->IsBlockBuff(buff.BuffFactors)) {
        // The refused buff never gets a manager, so ChangeLastTime, ActiveBuff and Remove return
        // at once when the caller goes on using it.
        buff.Destroy();
        return &buff;
    }
    // Runs before the buff has a manager. Set fields directly here: ChangeLastTime would do
    // nothing, and Unit() can't be used.
    if (onAdd) onAdd(buff);
    buff.AutoAffect = autoAffect;
    if (held && !CheckBuffRelationship(buff, *held)) {
        buff.Destroy();
        return held;
    }
    DoAddBuff(buff);
    return &buff;
}

bool BuffMgrComponent::CheckBuffRelationship(const BuffBase& newBuff, BuffBase& oldBuff) {
    switch (oldBuff.ReAttachType) {
        // The held buff undoes its effect before the new one applies its own.
        case BuffReAttachType::ReAttach: RemoveBuff(&oldBuff); return true;
        // The new buff hasn't been through OnAdd, so its RemainTimer is still 0 and a held one
        // with time left takes the new LastTime, even a shorter one: with 4 seconds left, a new
        // buff of 1 second leaves 1.
        case BuffReAttachType::CompareTimeRefreshTime:
            // One that lasts for ever has no time left to compare.
            if (oldBuff.RemainTimer > newBuff.RemainTimer) oldBuff.ChangeLastTime(newBuff.LastTime, true);
            return false;
    }
    throw std::out_of_range("an unknown ReAttachType");
}

void BuffMgrComponent::DoAddBuff(BuffBase& buff) {
    // During this call the buff isn't in the list yet, so FindBuff doesn't give it to code that
    // its effect sets off.
    buff.OnAdd(this);
    if (!buff.isRemoved) buffs.push_back(&buff);   // its own effect may have ended it
}

void BuffMgrComponent::RemoveBuff(Ref<BuffBase> buff) {
    if (!buff || buff->masterManager.Get() != this || buff->isRemoved) return;
    // Marked before OnRemove, so that a Remove called from there or from a listener of Removed
    // ends at the check above.
    buff->isRemoved = true;
    buff->OnRemove();
    std::erase(buffs, buff);
}

void BuffMgrComponent::RemoveAllBuff() {
    // A copy, because RemoveBuff erases from the list that would otherwise be walked.
    std::vector<Ref<BuffBase>> all = buffs;
    for (const Ref<BuffBase>& buff : all) RemoveBuff(buff);
}

void BuffMgrComponent::RemoveAllSwordBuff() {
    std::vector<Ref<BuffBase>> all = buffs;
    // Goes from the newest to the oldest. The test comes before the decrement takes hold, so the
    // unsigned index ends at 0 without wrapping inside the loop.
    for (size_t i = all.size(); i-- > 0;) {
        if (all[i] && all[i]->GetType().Is<SwordBuffBase>()) RemoveBuff(all[i]);
    }
}

Ref<BuffBase> BuffMgrComponent::FindBuff(const Type& buffType) const {
    for (const Ref<BuffBase>& buff : buffs) {
        if (buff && &buff->GetType() == &buffType) return buff;
    }
    return nullptr;
}

void BuffMgrComponent::BuffTimerCount() {
    // The copy lets buffs end or arrive during the tick. One that arrives now is first aged by the
    // next tick.
    std::vector<Ref<BuffBase>> all = buffs;
    for (const Ref<BuffBase>& buff : all) {
        if (buff) buff->UpdateTime(TimerInvertal);
    }
}
