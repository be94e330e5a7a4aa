#include "units/UnitEvents.h"

namespace UnitEventConfig {

bool Contains(const IUnitEventBaseListener* listener, UnitEventKind kind) {
    switch (kind) {
        case UnitEventKind::BeingHit: return dynamic_cast<const IUnitEventOnBeingHit*>(listener);
        case UnitEventKind::Hit: return dynamic_cast<const IUnitEventOnHit*>(listener);
        case UnitEventKind::BeingDamage: return dynamic_cast<const IUnitEventOnBeingDamage*>(listener);
        case UnitEventKind::Damage: return dynamic_cast<const IUnitEventOnDamage*>(listener);
        case UnitEventKind::BeingDead: return dynamic_cast<const IUnitEventOnBeingDead*>(listener);
        case UnitEventKind::Dead: return dynamic_cast<const IUnitEventOnDead*>(listener);
        case UnitEventKind::DeadOver: return dynamic_cast<const IUnitEventOnDeadOver*>(listener);
    }
    return false;
}

std::vector<UnitEventKind> GetTypeFromListener(const IUnitEventBaseListener* listener) {
    std::vector<UnitEventKind> kinds;
    for (UnitEventKind kind : AllUnitEventInterface) {
        if (Contains(listener, kind)) kinds.push_back(kind);
    }
    return kinds;
}

}   // namespace UnitEventConfig
