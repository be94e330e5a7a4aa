#pragma once

#include "engine/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/UIHandlers.h"

class Control;
class Rect;
class ScrollView;

// What the pages of the app, and the shop, do alike.
namespace AppPage {

bool IsPressed(int action);   // and meant for the page, not for a dialog over it
// Who doesn't point has to have something in the area selected. For every frame.
void KeepSelection(const SceneObject& area, Ref<Control> fallback);
// The card that explains a page, once a save. Whether it was shown now.
bool ShowFirstVisitHint(bool& isFirstTime, const std::string& icon, const std::string& hintKey);
// Switches a panel on or off. It takes the pointer only while it is all there.
Tween Fade(Ref<SceneObject> panel, bool show, float seconds);
// Moves a list down by a stick, no further than it goes.
void Scroll(ScrollView& list, float unitsPerSecond);
void ShowNativeAdIn(const Rect& container);

}   // namespace AppPage

// Beside a toggle in a list: for pad and keys, to be on it is to choose it.
class ChosenWhenSelected : public Component, public SelectionHandler {
public:
    void OnSelect() override;
};
