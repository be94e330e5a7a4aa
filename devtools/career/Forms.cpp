// The errand "Forms": clicks everything once that the title, the app and the things of the rest room offer. With
// --check-screens it judges nearly all texts of the game in a few minutes.
#include "battle/rest/characters/NpcBase.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Feet.h"
#include "devtools/career/Hands.h"
#include "devtools/career/devices/PlayedDevice.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/controls/TouchControl.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/HomePanel.h"
#include "player/input/InputConsts.h"
#include "social/KorvaleSystem.h"

#include <algorithm>
#include <set>

namespace {

// What leads out of the forms comes last, by another way.
const std::set<std::string> Avoided = {"Close", "Back", "Cancel", "Complete", "Start", "Fight", "Depart",
                                       "Exit",  "Quit", "First",  "Second",   "Third", "Stuck"};

std::set<std::string> known;   // the entries of a list share one path

// What a page offers comes before the other pages.
Ref<Control> NextControl() {
    std::vector<Ref<Control>> controls = Eyes::UsableControls();
    std::ranges::stable_partition(
        controls, [](const Ref<Control>& control) { return control->object->Parent()->Name() != "Tabs"; });
    for (const Ref<Control>& control : controls) {
        if (CastComponent<TouchControl>(control.Get()) || Avoided.contains(control->object->Name())) continue;
        if (control->object->Parent()->Name() == "Leave") continue;   // without saving
        std::string path = control->object->Path();
        std::erase_if(path, [](unsigned char sign) { return std::isdigit(sign); });
        if (known.insert(path).second) return control;
    }
    return nullptr;
}

// One that lies under another has been tried as well.
Routine TryOnce(Ref<Control> control) {
    constexpr float Patience = 2, Glance = 0.8f;   // real seconds
    Log::Info("Forms: ", control->object->Path());
    for (double end = Time::Real() + Patience; Time::Real() < end && Eyes::CanUse(control);) {
        if (co_await PlayedDevice::Current().TryToClick(control)) break;
        co_await NextFrame();
    }
    co_await RealSeconds(Glance);
}

Routine TryAll() {
    constexpr float Longest = 300;   // real seconds; the app has the most
    for (double end = Time::Real() + Longest; !Eyes::IsFree();) {
        if (Time::Real() > end || !Eyes::IsInRestRoom()) throw Stuck("the forms lead out of the room");
        Ref<Control> next = Eyes::Top<ConfirmPanel>() ? nullptr : NextControl();
        if (next) {
            co_await TryOnce(next);
        } else if (!co_await Hands::GetOn()) {
            co_await Hands::AnyKey();   // he may sit
        }
    }
}

Routine TryTitle() {
    for (double end = Time::Real() + Hands::Patience; !Eyes::IsAtTitle(); co_await Hands::AnyKey()) {
        if (Time::Real() > end) throw Stuck("the title doesn't come");
    }
    co_await Hands::Reach<HomePanel>();
    while (true) {
        Ref<Control> next = Eyes::Top<ConfirmPanel>() ? nullptr : NextControl();
        if (next) {
            co_await TryOnce(next);
        } else if (Eyes::Top<HomePanel>()) {
            co_return;
        } else {
            co_await PlayedDevice::Current().Leave();
            co_await RealSeconds(0.5);
        }
    }
}

Routine OpenForms(int) {
    if (!Eyes::IsInRestRoom()) co_return co_await TryTitle();
    co_await Hands::Press(InputConsts::Menu);
    co_await Hands::WaitFor("the app", KorvaleSystem::HasInput);
    co_await TryAll();
    co_await Hands::Settle();
    std::vector<std::string> things;
    for (const Ref<NpcBase>& thing : Scenes::FindAll<NpcBase>()) things.push_back(thing->object->Name());
    for (const std::string& thing : things) {
        try {
            co_await Feet::Use(thing);
            co_await RealSeconds(1);
            co_await TryAll();
        } catch (const Stuck& reason) {
            Log::Info("Forms: not with ", thing, ": ", reason.what());
        }
        co_await Hands::Settle();
    }
}

const Errand openForms("Forms", OpenForms);

}   // namespace
