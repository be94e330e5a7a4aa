#include "ui/framework/ReadingTime.h"

#include "engine/ui/CanvasGroup.h"
#include "player/input/PlayerInputManager.h"

#include <algorithm>

REGISTER_COMPONENT(ReadingTime) {}

ReadingTime& ReadingTime::Of(SceneObject& answers) { return *answers.GetOrAdd<ReadingTime>(); }

void ReadingTime::Begin() {
    End();
    SetEnabled(true);
}

void ReadingTime::OnEnable() {
    began = restsSince = Time::Real();
    CanvasGroup::Of(*object).interactable = false;
}

void ReadingTime::OnDisable() {
    if (!object->IsDestroyed()) CanvasGroup::Of(*object).interactable = true;
}

void ReadingTime::OnUpdate() {
    constexpr double Rest = 0.5, Longest = 5;   // whoever never stops pressing must get on, too
    if (PlayerInputManager::AnyKeyDown()) restsSince = Time::Real();
    if (Time::HasCome(Time::Real(), std::min(restsSince + Rest, began + Longest))) End();
}
