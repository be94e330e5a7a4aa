#pragma once

#include "skills/SkillBase.h"

class AudienceBase;

// The player's show for the audience, which gets excited and may throw something. The player does nothing
// else meanwhile, but in a battle everybody else is at half speed.
class Action_Performance : public SkillBase {
public:
    bool isGoldRewardInRestroomAvailable = false;   // the fans in the rest room would pay for a show

    Action_Performance();

    int UseCount() const { return useCount; }   // shows left in this battle
    void SetUseCount(int count);
    Event<int> OnUseCountChanged;

    // The animator's moves are numbered: 6 to 9 are for the middle of a battle, 1 to 4 for its end.
    static int RandomPickPerformanceIndex(int level);         // 1 in a battle, 2 after it; -1 for others
    static int GetUnAniRandomRangeByUnLockLevel(int level);   // how many of a level's moves are drawn from
    static int RandomPickRenaPerformanceIndex();
    static int RandomPickPerformanceIndex();   // any of 1 to 9

    void OnKeyPressed() override;
    bool CheckAvailable() override;
    void OnStarting() override;
    void OnStartEffect() override;
    void OnAffectingUpdate(float deltaTime, float timer) override;
    void OnEndSkill() override;
    void OnRemove() override { Release(); }

private:
    bool CanPerform() const;
    void CompletePerformance();
    void PerformToAudience();
    void PerformInRestRoom();
    bool DelightFansNearby();
    void Face(Ref<SceneObject> spectator);
    void PerformToFan(Ref<AudienceBase> fan);
    static bool WalksOver(const AudienceBase& fan);
    Routine ThrowProps(Ref<AudienceBase> fan, int count, bool isOneByOne);
    Routine BringProp(Ref<AudienceBase> fan);
    void PayFor(AudienceBase& fan, int props);
    void SetDronesPerforming(bool isPerforming);
    void Release();

    int useCount = 1;
    Ref<AudienceBase> m_NearestAudience;   // the fan whom the present show is for
    bool isHolding = false;                // the player's actions and everybody's time
};
