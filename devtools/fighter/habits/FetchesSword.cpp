#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/Scenes.h"
#include "player/PlayerUnit.h"
#include "props/PickableProp.h"

// Whoever has dropped the sword goes and picks it up.
class FetchesSword : public FighterHabit {
public:
    bool Act(Fighter& fighter) override {
        if (PlayerUnit::Current()->HasPlayerSword()) return false;
        for (const Ref<PickableProp>& prop : Scenes::FindAll<PickableProp>()) {
            if (prop->nameKey != "Item.Name.主角剑") continue;
            fighter.WalkTo(prop->Position(), 0.3f);
            return true;
        }
        return false;
    }
};

REGISTER_COMPONENT(FetchesSword) {}
