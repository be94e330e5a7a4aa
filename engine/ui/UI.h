#pragma once

#include "engine/Component.h"
#include "engine/ui/UIHandlers.h"

#include <functional>
#include <string>

// The UI as a whole: the selection, what the pointer is over, and the language of labels.
namespace UI {

// --- Selection. There is one for all canvases.
Ref<SceneObject> Selected();
// The old one hears of it first. None clears the selection.
void Select(Ref<SceneObject> object);
// The actions that move the selection, submit and cancel.
void SetActions(int horizontal, int vertical, int submit, int cancel);
// Moving, submitting and cancelling as a whole, off while forms appear and vanish.
void SetNavigation(bool on);
bool IsNavigationOn();
// What the actions do, for scripts and on-screen buttons.
void Move(Direction direction);
void Submit();
void Cancel();

// --- Input
// Off: no events of any kind. Presses that last end without a click.
void SetInputOn(bool on);
bool IsInputOn();
// Whether the mouse or the first finger is over something that takes the pointer.
bool IsMouseOverUI();
Ref<SceneObject> UnderPointer(int id = 0);

// --- Places on the screen, in pixels from the lower left corner or as parts of its size
Vec2 ToViewport(const Vec2& pixels);
Vec2 FromViewport(const Vec2& parts);

// --- Language. Labels with a key fetch their text anew whenever the language changes: from the texts of
// engine/data/Language.h, or from another source that falls back in its own way.
void SetTextSource(std::function<std::string(const std::string& key)> source);
std::string TextOf(const std::string& key);   // the key itself when there is no text
void LanguageChanged();                       // for sources of their own
int LanguageVersion();                        // goes up with each change

}   // namespace UI
