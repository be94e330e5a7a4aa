#include "yard/PropShelf.h"

#include "engine/Templates.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/text/WorldLabel.h"
#include "props/PickablePropManager.h"
#include "props/PropAddRigPower.h"
#include "units/movement/ParabolaMovementUtil.h"

#include <algorithm>

REGISTER_COMPONENT(PropShelf) {
    Field("columns", &PropShelf::columns);
    Field("spacing", &PropShelf::spacing);
    Field("without", &PropShelf::without);
}

void PropShelf::OnStart() {
    int count = 0;
    for (const std::string& name : Templates::Names()) {
        if (!name.starts_with("Prop_") || std::ranges::find(without, name) != without.end()) continue;
        Ref<SceneObject> original = Templates::Find(name);
        if (!original->Get<PickableProp>()) continue;
        Ref<SceneObject> stand = SceneObject::New(name, object);
        stand->SetLocalPosition(Vec3(count % columns, 0, count / columns) * spacing);
        ++count;
        Ref<WorldLabel> sign = Instantiate<WorldLabel>("WorldLabel");
        sign->target = stand;
        sign->offset = object->DirectionToWorld({0, 0.2f, -1.3f});
        sign->GetLabel().size = 36;
        sign->GetLabel().SetText(name.substr(name.find('_') + 1));
        StartRoutine(KeepStocked(original, stand->Position()));
    }
}

Routine PropShelf::KeepStocked(Ref<SceneObject> original, Vec3 place) {
    constexpr float Flight = 1.2f;
    while (true) {
        Ref<PickableProp> prop = PickablePropManager::instance->CreatePickableProp(original, place + Up);
        if (Ref<PropAddRigPower> leap = prop->Get<PropAddRigPower>()) leap->SetEnabled(false);
        if (!prop->useFloating) {
            ParabolaMovementUtil::MoveByTime(prop->object, place + Vec3(4, 5, 4), place, Flight, false);
        }
        co_await Until([prop] { return !prop; });
        co_await Seconds(3);
    }
}
