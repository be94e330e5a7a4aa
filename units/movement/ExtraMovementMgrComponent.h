#pragma once

#include "engine/Component.h"
#include "units/movement/ExtraMovementHandler.h"

#include <memory>
#include <vector>

class UnitBase;

// The extra movements of a unit, which add up.
class ExtraMovementMgrComponent : public Component {
public:
    using Handler = std::shared_ptr<ExtraMovementHandler>;

    std::vector<Handler> MovementHandlerList;
    Ref<UnitBase> MasterUnit;

    void SetIn(Ref<UnitBase> master);   // only the first counts
    void AddExtraMovementHandler(const Handler& handler);
    void RemoveExtraMovementHandler(const Handler& handler);
    void ClearMovementHandlers();
    // How far the unit goes in this physics step.
    Vec3 CalculateCurrentMovement() const;

    void OnStep() override;
};
