#pragma once

#include "engine/ui/controls/Control.h"

// Base of on-screen controls that feed the numbered actions. They are never selected.
class TouchControl : public Control {
public:
    TouchControl();

    // Apart from whether it can be touched; that is `interactable`.
    bool IsVisible() const;
    void SetVisible(bool value);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDisable() override;
    void OnLateUpdate() override;

protected:
    virtual void Hold(const PointerEvent& event) = 0;
    virtual void Release() = 0;
    // Data files may name an action or give its number.
    static int ReadAction(const Value& value);

private:
    void End();
    int holder = -1;   // the pointer that pressed it
};
