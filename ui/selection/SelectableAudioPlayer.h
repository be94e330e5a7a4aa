#pragma once

#include "engine/Component.h"
#include "engine/ui/UIHandlers.h"

class Control;

// The sounds of the control on its object.
class SelectableAudioPlayer : public Component, public PointerHandler, public SelectionHandler {
public:
    // Of a toggle that turns on or off, also by code.
    bool toggleActive = false;
    bool toggleDeactive = false;
    bool pointerDownActive = true;
    bool pointerEnterActive = true;

    void OnCreate() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnSelect() override;

private:
    void Play(const char* event) const;
    void OnClick();
    void OnToggled(bool on);
    Ref<Control> control;
};
