#include "arena/commentary/CommentaryDeskUnit.h"

#include "arena/commentary/CommentaryDeskControl.h"

#include <algorithm>

REGISTER_COMPONENT(CommentaryDeskUnit) { Field("recoils", &CommentaryDeskUnit::m_Offset); }

bool IsByPlayerUnit(const UnitDamageInfo& info) {
    auto* source = dynamic_cast<UnitBase*>(info.DamageSource.Get());
    return source && source->IsPlayerUnit();
}

void CommentaryDeskUnit::Hit(const UnitDamageInfo& info) {
    constexpr float Recoil = 2, WayTime = 0.25f;
    UnitBase::Hit(info);
    Tween::Kill(m_Offset);
    Tween::Sequence()
        .Then(Tween::MoveLocalTo(m_Offset, {Unmoved, Unmoved, -Recoil}, WayTime))
        .Then(Tween::MoveLocalTo(m_Offset, {Unmoved, Unmoved, 0}, WayTime));
}

bool CommentaryDeskUnit::OnBeingDamaged(const UnitDamageInfo& info) {
    Ref<CommentaryDeskControl> voice = CommentaryDeskControl::Current();
    if (voice && IsByPlayerUnit(info)) voice->OnAttackCommentaryDeskComment();
    return UnitBase::OnBeingDamaged(info);
}

// To knock it out is a joke that takes as many blows with any sword. What flies about in a fight, and blows that
// are meant for a boss beside it, only scratch it.
void CommentaryDeskUnit::Damaged(const UnitDamageInfo& info) {
    constexpr int BlowsToKnockOut = 12;
    Ref<CommentaryDeskControl> voice = CommentaryDeskControl::Current();
    bool isMeant = IsByPlayerUnit(info) && voice && !voice->IsBossBeingStruck();
    UnitDamageInfo quiet = info;
    quiet.Damage = isMeant ? HpMax() / BlowsToKnockOut + 1 : std::min(info.Damage, 1);
    quiet.HideDamInfoFloatText = true;
    UnitBase::Damaged(quiet);
}
