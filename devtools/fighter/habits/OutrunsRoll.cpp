#include "battle/BattleManager.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/animation/Animator.h"
#include "units/UnitBase.h"

// A boss that has curled up, in a state with the tag "Rolling", follows whoever only steps aside. This one runs until
// the roll is over, along the fence when it gets there.
class OutrunsRoll : public FighterHabit {
public:
    bool DefiesDanger() const override { return true; }

    bool Act(Fighter& fighter) override {
        constexpr float Rim = 12, Near = 5;
        Ref<UnitBase> enemy = BattleManager::FirstBoss();
        if (!enemy || !enemy->Animator()->Current().HasTag("Rolling")) seenAt = Time::Now();
        if (Time::Now() < seenAt + fighter.reaction + fighter.hesitation) return false;
        Vec3 here = Flat(fighter.Here()), away = Flat(here - enemy->Position());
        Vec3 along = AngleAxis(SignedAngle(here, away) < 0 ? -100 : 100, Up) * here;
        fighter.Steer(Length(here) > Rim && Dot(here, away) > 0 ? along : away);
        if (Length(away) < Near) fighter.Dash();
        return true;
    }

private:
    double seenAt = 0;   // the last moment before the move
};

REGISTER_COMPONENT(OutrunsRoll) {}
