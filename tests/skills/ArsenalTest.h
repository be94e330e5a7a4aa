#pragma once

#include "engine/Templates.h"
#include "player/PlayerUnit.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "tests/support/ArenaTest.h"
#include "units/damage/DamageManager.h"

#include <gmock/gmock.h>

// The game's own player at the origin, facing +z, with the templates that skills make things from.
class ArsenalTest : public ArenaTest {
protected:
    ArsenalTest() : player(AddPlayer()), skills(player->SkillManager()) {
        MakeFromData(
            R"({ "BattlePrefabRepertory": { "lightBall": "@LightBall", "unitSelectorBox": "@UnitSelectorBox",
                                                     "unitSelectorSphere": "@UnitSelectorSphere" } })");
    }

    // Stands still and is in nobody's way.
    static Ref<UnitBase> AddDummy(const Vec3& place, UnitForce force = UnitForce::Enemy) {
        Ref<UnitBase> dummy = MakeFromData(R"({ "name": "Dummy", "layer": "Unit",
            "UnitBase": { "status": { "hp": 1000, "moveSpeed": 10 } },
            "SphereCollider": { "radius": 0.5, "center": [0, 0.6, 0], "isTrigger": true } })")
                                  ->Get<UnitBase>();
        dummy->object->SetPosition(place);
        dummy->SetUnitForce(force);
        Frames(2);
        return dummy;
    }
    static int Lost(Ref<UnitBase> unit) { return static_cast<int>(unit->HpMax()) - unit->HpCurrent(); }

    Ref<SkillBase> Add(const std::string& name) { return skills->AddSkill(*Type::Find(name), false); }
    Ref<SkillBase> Cast(const std::string& name) {
        Ref<SkillBase> skill = skills->FindSkill(name) ? skills->FindSkill(name) : Add(name);
        Frames(1);
        EXPECT_TRUE(skills->StartCastSkill(skill));
        return skill;
    }
    void Hurt(int damage) { DamageManager::DoDamage(Blow(player, damage)); }

    Ref<PlayerUnit> player;
    Ref<SkillManager> skills;
};
