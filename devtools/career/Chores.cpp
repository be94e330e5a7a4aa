#include "devtools/career/Chores.h"

#include "devtools/career/Hands.h"
#include "social/KorvaleSystem.h"

namespace Chores {

Routine OpenApp(std::string tab) {
    co_await Hands::Settle();
    co_await Hands::Tap(Input::Key::Escape);
    co_await Hands::GetOnUntil("the app", KorvaleSystem::HasInput);
    co_await Hands::Click("Tabs/" + tab);
    co_await Hands::GetOnUntil("the app's page", KorvaleSystem::HasInput);
}

Routine DoAll() { return Hands::Settle(); }

}   // namespace Chores
