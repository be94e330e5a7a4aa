/*
 * Registers the item enums under the names used for them in data, and attaches to the qualities
 * and part types a note: a literal text for a quality, a text key for a part type.
 */
#include "swordcasting/items/ItemTypes.h"

#include "engine/Type.h"

REGISTER_ENUM(ItemType) {
    Member("SwordBlock", ItemType::SwordBlock);
    Member("SwordPart", ItemType::SwordPart);
    Member("SkinPart", ItemType::SkinPart);
    Member("FunctionalityExpandItem", ItemType::FunctionalityExpandItem);
}

REGISTER_ENUM(ItemQuality) {
    auto member = [](const char* name, ItemQuality quality, const char* key) {
        Member(name, quality);
        Note(name, key);
    };
    member("N", ItemQuality::N, "普通");
    member("R", ItemQuality::R, "稀有");
    member("SR", ItemQuality::SR, "超稀有");
    member("SSR", ItemQuality::SSR, "特级超稀有");
}

REGISTER_ENUM(SwordPartType) {
    const char* names[] = {"Head",     "Body",        "LeftBlade", "RightBlade",
                           "TopRidge", "BottomRidge", "Grid",      "Hand"};
    // The type's number is the index into names, so both must keep the same order: Grid is 6 and
    // gets "SwordCasting.SwordPartType.Grid".
    for (SwordPartType type : SwordPartTypes) {
        std::string name = names[static_cast<int>(type)];
        Member(name, type);
        Note(name, "SwordCasting.SwordPartType." + name);
    }
}
