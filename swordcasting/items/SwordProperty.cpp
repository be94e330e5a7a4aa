/*
 * Registers a sword's bonuses as a record, adds them up field by field and puts them into one
 * localised line.
 */
#include "swordcasting/items/SwordProperty.h"

#include "core/config/L10NManager.h"

REGISTER_RECORD(SwordProperty) {
    Field("attack", &SwordProperty::attack);
    Field("criticalChance", &SwordProperty::criticalChance);
    Field("defence", &SwordProperty::defence);
    Field("hp", &SwordProperty::hp);
}

void SwordProperty::Append(const SwordProperty& other) {
    attack += other.attack;
    criticalChance += other.criticalChance;
    defence += other.defence;
    hp += other.hp;
}

std::string SwordProperty::GetDescription() const {
    auto piece = [](const std::string& name, int value, const char* gap) -> std::string {
        if (value == 0) return "";
        // Only the plus has to be added, as to_string brings the minus itself: 5 becomes "+5" and
        // -5 stays "-5". A zero has already left with an empty piece.
        return L10NManager::GetCurrentL10NContentByKey("SwordCasting.SwordProperty." + name) +
               (value > 0 ? "+" : "") + std::to_string(value) + gap;
    };
    return piece("Attack", attack, "  ") + piece("CriticalChance", criticalChance, "  ") +
           piece("Hp", hp, "  ") + piece("Defence", defence, "");
}
