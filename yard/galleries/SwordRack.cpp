/*
 * Builds swords from part ids and sets them out in a grid, complete sets first and random mixtures
 * after them.
 */
#include "yard/galleries/SwordRack.h"

#include "engine/Random.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/Sword.h"
#include "swordcasting/sword/SwordRecipes.h"

REGISTER_COMPONENT(SwordRack) {
    Field("columns", &SwordRack::columns);
    Field("mixed", &SwordRack::mixed);
    Field("spacing", &SwordRack::spacing);
}

void SwordRack::OnStart() {
    // A sword takes one part of each type, so 40 parts of 4 types would make 10 swords.
    int swords =
        static_cast<int>(ItemRepertory::GetItemIds(ItemType::SwordPart).size() / SwordPartTypes.size());
    for (int i = 0; i < swords + mixed; ++i) {
        std::vector<int> parts;
        for (SwordPartType type : SwordPartTypes) {
            // A mixed sword draws a new number for each part.
            parts.push_back(SwordPartId(DefaultSwordId + (i < swords ? i : Random::Range(0, swords)), type));
        }
        Ref<Sword> sword = SceneObject::New("Sword", object)->Add<Sword>();
        sword->loadsOwnData = false;
        sword->LoadSwordData(SwordRecipes::OfParts(parts));
        // With 4 columns, sword 5 stands in column 1, one row down.
        Vec2 place = Vec2(i % columns, -(i / columns)) * spacing;
        sword->object->SetLocalPose({place.x, 0, place.y}, FromEuler({0, 90, 0}), One);
    }
}
