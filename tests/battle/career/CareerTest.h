#pragma once

#include "battle/rest/characters/NpcBase.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/flowcharts/Dialogs.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/input/Feed.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "tests/core/save/SaveTest.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

// A saved game, and the player's hands in the game's own rest room.
class CareerTest : public SaveTest {
public:
    CareerTest() {
        SceneSwitchManager::AutoInit();
        Saves().CreateNewSaveData(0);
    }

    static void EnterRoom(int storyIndex) {
        Plot().SetStoryPlotIndex(storyIndex);
        Scenes::Load("RestScene");
        Frames(6);
    }
    static void PressKey(const char* name = "Space") {
        Input::Element key;
        ASSERT_TRUE(Input::Element::Find(Input::Controller::Keyboard, name, key));
        Input::Feed::Press(key);
        Frames(1);
        Input::Feed::Release(key);
        Frames(1);
    }
    static Ref<SceneObject> Thing(const char* name) { return Scenes::FindPath(name); }
    static void StandBefore(Ref<SceneObject> thing) {
        PlayerUnit::Current()->object->SetPosition(thing->Position() + thing->Forward() * 1.5f);
        Frames(5);
    }
    static void Use(Ref<SceneObject> thing) {
        StandBefore(thing);
        Tap(InputConsts::Prop);
    }

    // Reads every line, takes the first choice and closes whatever opens, until the player is free again.
    [[nodiscard]] static bool SitThrough() {
        auto isTelling = [] {
            return std::ranges::any_of(Scenes::FindAll<Flowchart>(),
                                       [](auto& chart) { return chart->IsBusy(); });
        };
        for (int presses = 0; presses < 1000; ++presses) {
            Ref<BaseUIForm> form = UIManager::CurrentFocusPanel();
            bool isTalk = Service<Dialogs>().Choice().IsShown() || Service<Dialogs>().Say().IsShown();
            if (!form && !isTelling() && !KorvaleSystem::IsShow())
                return RunUntil(PlayerInputManager::PlayerActionEnabled, 0.5f);
            if (isTalk) {
                if (Service<Dialogs>().Choice().IsShown()) Run(0.5f);   // to be read
                PressKey("Return");
            } else if (form) {
                form->Close();
            } else {
                KorvaleSystem::Close();
            }
            Frames(3);
        }
        return false;
    }
};
