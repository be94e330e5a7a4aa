#pragma once

#include "engine/Color.h"
#include "engine/ui/controls/Toggle.h"

class Label;

// A toggle whose label lights up and which grows while it is on, selected or under the pointer. It can carry
// a mark that says "new" until it is switched on for the first time.
class CustomToggle : public Toggle {
public:
    Ref<Label> nameLabel;   // may be missing, as may the mark
    Color normalTextColor = White;
    Color selectTextColor = Black;
    Color disableTextColor{0.5f, 0.5f, 0.5f, 1};
    Ref<SceneObject> newObject;
    bool useTween = true;

    virtual bool IsNewItem() const { return isNew; }
    virtual void SetIsNewItem(bool value);
    virtual float SelectScaleSize() const { return 1.15f; }
    virtual float SelectTweenTime() const { return 0.1f; }   // seconds
    virtual float DeselectTweenTime() const { return 0.2f; }
    virtual void OnToggleValueChanged(bool isOn);
    virtual void OnInteractive();
    virtual void OnNonInteractive();
    virtual void SelectToggle();
    virtual void DeselectToggle();

    void OnCreate() override;
    void OnUpdate() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;

private:
    void Paint(const Color& color);
    void Grow(float size, float time);

    bool isNew = false;
    bool wasInteractable = false;   // in the last frame
};
