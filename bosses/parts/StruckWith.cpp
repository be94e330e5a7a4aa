#include "bosses/UnitPart.h"
#include "units/hitboxes/AtkHelperObj.h"

#include <algorithm>

// Beside a hit box, a gun or a mark of a weapon that can be struck off: it is gone for good when none of these parts is left,
// also in the middle of a move that goes on.
//
//     { "name": "Thermal1", "template": "BossBlow", "StruckWith": { "parts": ["Vent1"] } }
class StruckWith : public Component {
public:
    std::vector<Ref<UnitPart>> parts;

    void OnStart() override {
        for (const Ref<UnitPart>& part : parts) {
            if (part && part->Core)
                part->Core->OnUnitPartDeadEvent.Add(this, [this](Ref<UnitPart>) { Check(); });
        }
    }

private:
    void Check() {
        if (std::ranges::any_of(parts, [](const Ref<UnitPart>& part) { return part && part->IsAlive(); }))
            return;
        if (Ref<AtkHelperObj> blow = Get<AtkHelperObj>(); blow && blow->IsSelecting()) blow->EndWork();
        object->SetActive(false);
    }
};

REGISTER_COMPONENT(StruckWith) { Field("parts", &StruckWith::parts); }
