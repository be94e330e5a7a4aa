#pragma once

#include "ui/framework/BaseUIForm.h"

#include <vector>

class UnitBase;

// The hit points of the bosses, at the top of the screen.
class BossStatusPanel : public BaseUIForm {
public:
    std::vector<Ref<UnitBase>> ShowingUnits;   // each once
    void SetShowingUnit(Ref<UnitBase> unit);

    void OnAwake() override;
};
