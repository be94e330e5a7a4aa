/*
 * Sets up the buffs that alter body and movement: Begin turns the set's percentage into an
 * attribute, switches the node on and raises the set's animator parameter. Only the giant needs an
 * End of its own, for the scale; the base class takes back the rest.
 */
#include "swordcasting/buffs/MoveSwordBuffs.h"

#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"

REGISTER_COMPONENT(SwordBuff304) {}
REGISTER_COMPONENT(SwordBuff307) {}
REGISTER_COMPONENT(SwordBuff308) {}
REGISTER_COMPONENT(SwordBuff312) {}
REGISTER_COMPONENT(SwordBuff314) {}

void SwordBuff307::Begin() {
    node->Hp = Truncate(Share() * Unit().HpMax());
    SetNodeActive(true);
    RaiseParameter("SwordBuff307");
    if (!Unit().ActionManager()) return;
    // The model grows, the colliders don't: a giant still fits where the player has to go.
    body = Unit().ActionManager()->object;
    // Prefers a parent between model and unit, but never takes the unit's own object, which would
    // grow as a whole.
    if (body->Parent() && body->Parent() != Unit().object) body = body->Parent();
    formerScale = body->LocalScale();
    body->SetLocalScale(formerScale * (1 + static_cast<float>(baseValue2()) / 100));
}

void SwordBuff307::End() {
    if (body) body->SetLocalScale(formerScale);
}

void SwordBuff308::Begin() {
    node->ExtraAirDamageFactor = Share();
    SetNodeActive(true);
    RaiseParameter("SwordBuff308");
}

void SwordBuff312::Begin() {
    node->MoveSpd = Share() * Unit().UnitStatus().MoveSpdMax;
    SetNodeActive(true);
    RaiseParameter(is8Part() ? "SwordBuff312Parts8" : "SwordBuff312");
}

void SwordBuff314::Begin() {
    node->CriExtraDamageFactor = Share();
    SetNodeActive(true);
    RaiseParameter("SwordBuff314");
}
