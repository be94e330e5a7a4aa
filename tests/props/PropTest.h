#pragma once

#include "core/startup/SceneType.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "engine/Templates.h"
#include "player/PlayerUnit.h"
#include "props/PickablePropManager.h"
#include "tests/support/ArenaTest.h"

// The game's player on a floor, in a scene that counts as a battle, with the game's props.
class PropTest : public ArenaTest {
public:
    PropTest() {
        player = AddPlayer();
        SetSceneType(SceneType::BattleScene);
        props = Instantiate<PickablePropManager>("PropManager");
        auto templates = MakeObject<BattlePrefabRepertory>();
        templates->propArrow = Templates::Find("PropArrow");
        templates->swordPartBase = Templates::Find("Prop_SwordPart");
        Run(0.2f);
    }

    // On his head.
    Ref<PickableProp> Give(const std::string& name) {
        Ref<PickableProp> prop = props->CreatePickableProp(name, player->Position() + Up);
        Frames(4);
        return prop;
    }

    Ref<PlayerUnit> player;
    Ref<PickablePropManager> props;
};
