#include "units/selectors/LimitUnitForceSet.h"

#include "units/UnitBase.h"

#include <stdexcept>

namespace {

struct Relation {
    const char* name;
    LimitUnitForce flag;
};
constexpr Relation Relations[] = {{"Friendly", LimitUnitForce::Friendly},
                                  {"Enemy", LimitUnitForce::Enemy},
                                  {"Neutral", LimitUnitForce::Neutral}};

bool Has(LimitUnitForce mask, LimitUnitForce flag) {
    return (static_cast<int>(mask) & static_cast<int>(flag)) != 0;
}

}   // namespace

bool Converter<LimitUnitForce>::Read(const Value& value, LimitUnitForce& out, Reader& reader) {
    Value::List names = value.IsList() ? value.AsList() : Value::List{value};
    LimitUnitForce mask = LimitUnitForce::None;
    for (const Value& name : names) {
        LimitUnitForce before = mask;
        for (const Relation& relation : Relations) {
            if (name.AsText() == relation.name) mask = mask | relation.flag;
        }
        if (mask == before) return reader.Expected("some of Friendly, Enemy, Neutral", value);
    }
    out = mask;
    return true;
}

Value Converter<LimitUnitForce>::Write(const LimitUnitForce& from) {
    Value::List names;
    for (const Relation& relation : Relations) {
        if (Has(from, relation.flag)) names.emplace_back(relation.name);
    }
    return Value(std::move(names));
}

REGISTER_RECORD(LimitUnitForceSet) {
    Field("master", &LimitUnitForceSet::MasterUnit);
    Field("relations", &LimitUnitForceSet::LimitMask);
    Field("invincible", &LimitUnitForceSet::getInvincible);
    Field("self", &LimitUnitForceSet::includeSelfInFriendly);
}

LimitUnitForceSet::LimitUnitForceSet(Ref<UnitBase> master, LimitUnitForce limitMask, bool getInvincible,
                                     bool includeSelfInFriendly)
    : MasterUnit(master),
      LimitMask(limitMask),
      getInvincible(getInvincible),
      includeSelfInFriendly(includeSelfInFriendly) {}

bool LimitUnitForceSet::CheckUnit(Ref<UnitBase> unit, Ref<UnitBase> masterUnit) const {
    if (!masterUnit) throw std::invalid_argument("masterUnit");
    if (!getInvincible && unit->InvincibleState.IsActive()) return false;
    if (unit == masterUnit && !includeSelfInFriendly) return false;
    LimitUnitForce relation = unit->IsEnemyToUnit(masterUnit)            ? LimitUnitForce::Enemy
                              : unit->UnitForce == masterUnit->UnitForce ? LimitUnitForce::Friendly
                                                                         : LimitUnitForce::Neutral;
    return Has(LimitMask, relation);
}
