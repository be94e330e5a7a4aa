#pragma once

#include "ui/framework/BaseUIForm.h"

#include <vector>

class BossHpBarControl;
class Rect;
class UnitBase;

// The bosses' part of the battle's HUD. Every boss registers itself when it starts:
//
//     UIManager::Instance()->ShowUIForm<BossStatusPanel>()->SetShowingUnit(this);
class BossStatusPanel : public BaseUIForm {
public:
    std::vector<Ref<UnitBase>> ShowingUnits;   // all that ever registered

    // Gives it the first free bar. It does without when there is none.
    void SetShowingUnit(Ref<UnitBase> unit);
    Ref<BossHpBarControl> GetBossHpBarControl(Ref<UnitBase> unit) const;   // absent without a bar
    void AddAllBossGoodBuff();

    // Where the bars end that are shown, or the screen above: nothing else should lie higher. In its local space.
    static float Ceiling(const Rect& screen);

    void OnAwake() override;

private:
    std::vector<Ref<BossHpBarControl>> hpBars;
};
