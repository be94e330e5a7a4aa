/*
 * Sorts component classes and prop templates onto shelves by their type and name, and hands them
 * to the player. Names and Give both rely on ShelfOf and IsProp, so what is listed can also be
 * given. Nothing is stored here: each call of Names gathers and sorts its list anew.
 */
#include "yard/skills/Arsenal.h"

#include "engine/Templates.h"
#include "player/PlayerUnit.h"
#include "props/PickablePropManager.h"
#include "props/PropSkillBase.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/chips/ChipSkillBase.h"
#include "swordcasting/buffs/SwordBuffBase.h"

#include <algorithm>
#include <optional>

namespace Arsenal {

namespace {

std::optional<Shelf> ShelfOf(const Type& type) {
    // Bases are nothing by themselves, and the player has his actions from the start.
    if (!type.CanMake() || type.Name().ends_with("Base") || type.Name().starts_with("Action_")) return {};
    // Items and chips are skills too, as GiveSkill's cast shows, so they must be tested before
    // SkillBase or they would land on the Skills shelf.
    if (type.Is<PropSkillBase>()) return Shelf::Items;
    if (type.Is<ChipSkillBase>()) return Shelf::Chips;
    if (type.Is<SkillBase>()) return Shelf::Skills;
    if (type.Is<BuffBase>()) return Shelf::Buffs;
    return {};
}

bool IsProp(const std::string& name) {
    return name.starts_with("Prop_") && Templates::Has(name) && Templates::Find(name)->Get<PickableProp>();
}

void GiveSkill(SkillManager& skills, const Type& type) {
    // The skill is made first because its limit and button are read from the instance. AddSkill
    // waits until the skills it replaces are gone.
    auto* skill = static_cast<SkillBase*>(skills.SkillContent->Add(type).Get());
    if (skill->LimitOne) skills.RemoveSkill(skills.FindSkill(type));
    // Done before replaces is worked out, so a skill moved to the prop button also pushes out the
    // one already there.
    if (skill->IsHiddenSkill() && skill->SkillType == SkillType::Active) {
        skill->skillHotButton = SkillHotButton::Prop;
    }
    bool replaces =
        skill->skillHotButton == SkillHotButton::Prop || skill->skillHotButton == SkillHotButton::Charge;
    if (replaces) skills.RemoveSkill(skills.GetSkillWithSkillHotButton(skill->skillHotButton));
    skills.AddSkill(skill, false);
}

void GiveBuff(BuffMgrComponent& buffs, const Type& type) {
    // Asked before AddBuff, since afterwards the new buff itself could be found.
    bool isSecond = bool(buffs.FindBuff(type));
    auto* ofSet = dynamic_cast<SwordBuffBase*>(buffs.AddBuff(&type, true).Get());
    // Buffs that belong to no set give null here and keep their count untouched.
    if (ofSet) ofSet->info.count = isSecond ? SwordBuffInfo::FullSuit : SwordBuffInfo::HalfSuit;
}

}   // namespace

std::vector<std::string> Names(Shelf shelf) {
    std::vector<std::string> names;
    if (shelf == Shelf::Props) {
        std::ranges::copy_if(Templates::Names(), std::back_inserter(names), IsProp);
    } else {
        for (const Type* type : Type::DerivedFrom(Type::Of<Component>())) {
            if (ShelfOf(*type) == shelf) names.push_back(type->Name());
        }
    }
    std::ranges::sort(names);
    return names;
}

bool Give(PlayerUnit& player, const std::string& name) {
    const Type* type = Type::Find(name);
    // A class that fits no shelf is not refused yet; its name still gets the prop test below.
    std::optional<Shelf> shelf = type ? ShelfOf(*type) : std::nullopt;
    if (shelf == Shelf::Buffs) {
        GiveBuff(*player.BuffManager(), *type);
    } else if (shelf) {
        GiveSkill(*player.SkillManager(), *type);
    } else if (IsProp(name)) {
        PickablePropManager::instance->CreatePickableProp(name,
                                                          player.Position() + player.object->Forward() + Up);
    } else {
        return false;
    }
    return true;
}

}   // namespace Arsenal
