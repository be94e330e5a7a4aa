#pragma once

#include "core/save/CurrentPlot.h"
#include "engine/input/Gamepads.h"
#include "engine/ui/controls/Toggle.h"
#include "player/input/InputConsts.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "tests/engine/ui/UITest.h"
#include "ui/framework/UIManager.h"

// The social app over an empty scene, in a new save that has seen all explanations.
class AppTest : public UITest {
public:
    AppTest() {
        Instantiate("Services");
        UIManager::Instance();
        GameSaveDataManager::Instance().CreateNewSaveData(0);
        Plot().firstTimeOpenFansSystem = Plot().firstTimeOpenSkinSystem = false;
        Plot().firstTimeOpenSwordCastingSystem = false;
        Plot().SetStoryPlotIndex(40);
        app = Instantiate<KorvaleSystem>("KorvaleSystem");
        Frames(1);
    }

    static GamePlotData& Plot() { return CurrentPlot(); }
    static BackpackData& Backpack() { return BackpackData::Instance(); }

    static void Open(KorvaleSystemTab tab) {
        KorvaleSystem::Open(tab, false);
        Run(0.3f);
    }
    // With the mouse, and then it waits for what slides, fades or must be read.
    template <class T>
    static void ClickOn(const Ref<T>& component) {
        UI::Layout();
        Click(MiddleOf(component->object));
        Run(0.5f);
    }
    // Where that does not matter.
    static void Act(int action) {
        Tap(action);
        Run(0.5f);
    }
    static void PressPad(Input::PadElement button) {
        if (Input::Gamepads().empty()) Input::Feed::ConnectGamepad(1, "Xbox Pad", "1");
        UI::Layout();
        Input::Feed::Press(button);
        Frames(1);
        Input::Feed::Release(button);
        Run(0.5f);
    }
    template <class T>
    std::vector<Ref<T>> Shown() const {
        return app->object->GetAllBelow<T>();
    }

    Ref<KorvaleSystem> app;
};
