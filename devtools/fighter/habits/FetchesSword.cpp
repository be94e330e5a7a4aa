#include "bosses/lancer/HurricaneField.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/Scenes.h"
#include "player/PlayerUnit.h"
#include "props/PickableProp.h"

// Whoever has dropped the sword goes and picks it up; in a storm, which would carry it off, through any danger.
class FetchesSword : public FighterHabit {
public:
    bool DefiesDanger() const override { return IsStormy(); }

    bool Act(Fighter& fighter) override {
        if (PlayerUnit::Current()->HasPlayerSword()) return false;
        for (const Ref<PickableProp>& prop : Scenes::FindAll<PickableProp>()) {
            if (prop->nameKey != "Item.Name.主角剑") continue;
            if (!fighter.WalkTo(prop->Position(), 0.3f) && IsStormy() && !fighter.IsSafe(prop->Position()))
                fighter.Steer(prop->Position() - fighter.Here());
            return true;
        }
        return false;
    }

private:
    static bool IsStormy() {
        return !PlayerUnit::Current()->HasPlayerSword() && Scenes::Find<HurricaneField>();
    }
};

REGISTER_COMPONENT(FetchesSword) {}
