#include "arena/commentary/CommentaryDeskUnit.h"

#include "arena/commentary/CommentaryDeskControl.h"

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

void CommentaryDeskUnit::Damaged(const UnitDamageInfo& info) {
    UnitDamageInfo quiet = info;
    quiet.HideDamInfoFloatText = true;
    UnitBase::Damaged(quiet);
}
