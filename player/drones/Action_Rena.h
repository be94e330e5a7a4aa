#pragma once

#include "skills/SkillBase.h"

class Rena;

// The player's command to the drones: all of them attack at once. Gold that is picked up brings the next volley
// nearer, and from the first blow of a battle on the command gives itself. Volleys that are asked for while one is
// under way wait their turn.
class Action_Rena : public SkillBase {
public:
    Action_Rena();

    void ReduceCD(float reduceDelta);
    void RechargeStartSkill();   // a volley without cooldown; all are critical until the series is over
    void SetAllRenasForceCriticalAttack(bool forceSet);
    void SetAutoAttack();
    void RenaSkillRefresh();   // the drones flash, and glow until the next volley

    void OnStart() override;
    void OnInit() override;
    void OnKeyPressed() override;
    bool CheckAutoStart() override;
    void StartSkill() override;
    void OnStarting() override;
    void OnStartEffect() override;

private:
    std::vector<Ref<Rena>> Drones() const;
    void ShowOnDrones(const char* path, bool isShown) const;
    void TempResourceManager_OnPickedGoldChanged(int addCount, int currCount);
    void RequestVolley();
    Routine WaitAndStartSkill();
    Routine RenaXuliFxPlay();

    int waitingVolleys = 0;
    RoutineHandle series;
};
