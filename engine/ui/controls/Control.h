#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ui/UIHandlers.h"

class Graphic;
class Rect;
class Label;

enum class ControlState { Normal, Highlighted, Pressed, Selected, Disabled };

// Where the selection goes from a control when the player moves it: to the neighbours that are named, and
// in the directions that the mode allows also to the nearest control there.
enum class NavigationMode { None, Horizontal, Vertical, Automatic, Given };

// Base of everything that can be selected and pressed.
//
// A control whose object has neither children nor a graphic takes those of the template named after its
// class ("Button"), its size too unless it has one, so that "Button": { "text": "Start" } is all that a
// form needs to say.
class Control : public Component, public PointerHandler, public SelectionHandler {
public:
    NavigationMode navigation = NavigationMode::Automatic;   // None: a press does not select it either
    Ref<Control> left, right, up, down;

    // Its own flag; groups above may forbid it too.
    bool interactable = true;
    void SetInteractable(bool value);
    bool IsInteractable() const;

    ControlState State() const { return state; }
    Event<ControlState> onStateChanged;

    void Select();
    bool IsSelected() const;
    // Where the selection would go; absent when it stays.
    Ref<Control> Neighbour(Direction direction) const;

    // The first label on the object or below it.
    Ref<Label> Caption();
    std::string CaptionText();
    void SetCaptionText(const std::string& text);
    std::string CaptionKey();
    void SetCaptionKey(const std::string& key);

    // Brings in the template's parts if the object has none; any call that needs them does so.
    void NeedParts();

    void OnRead() override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnMove(Direction direction) override;

protected:
    // Shows the pressed look for a moment, after a submit.
    void Flash();
    void UpdateState();
    bool isInside = false, isPressed = false;
    bool staysPressed = false;   // also while the pointer that holds it is elsewhere

private:
    ControlState state = ControlState::Normal;
    bool isSelected = false;
    bool hasParts = false;
    double flashUntil = 0;   // real time
};
