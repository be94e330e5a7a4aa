#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ui/controls/Button.h"

#include <algorithm>

class Label;

// Chooses one of several options with an arrow on either side.
template <class T>
class SelectorBase : public Component {
public:
    bool loopSwitch = true;         // goes on at the other end
    bool hideSwitchButton = true;   // an arrow that leads nowhere is hidden, otherwise greyed
    int defaultIndex = 0;
    Ref<Button> leftButton, rightButton;
    Event<int> onIndexChanged;
    Event<const T&> onValueChanged;

    void OnCreate() override {
        leftButton->onClick.Add(this, &SelectorBase::MoveLeft);
        rightButton->onClick.Add(this, &SelectorBase::MoveRight);
    }

    const std::vector<T>& Options() const { return options; }
    void SetOptions(std::vector<T> value) {
        options = std::move(value);
        if (options.empty()) return RefreshShownValue();
        SetIndex(std::clamp(defaultIndex, 0, Last()));
    }
    int Index() const { return index; }
    void SetIndex(int value) {
        if (options.empty()) return;
        if (loopSwitch) {
            index = value < 0 ? Last() : value > Last() ? 0 : value;
        } else {
            index = std::clamp(value, 0, Last());
        }
        RefreshShownValue();
        onIndexChanged(index);
        onValueChanged(options[static_cast<size_t>(index)]);
        ShowArrow(*leftButton, loopSwitch || index > 0);
        ShowArrow(*rightButton, loopSwitch || index < Last());
    }
    T value() const { return options.empty() ? T() : options[static_cast<size_t>(index)]; }
    void SetValue(const T& value) {   // nothing happens when it is no option
        auto found = std::find(options.begin(), options.end(), value);
        if (found != options.end()) SetIndex(static_cast<int>(found - options.begin()));
    }
    void MoveLeft() { SetIndex(index - 1); }
    void MoveRight() { SetIndex(index + 1); }

    virtual void RefreshShownValue() = 0;

private:
    int Last() const { return static_cast<int>(options.size()) - 1; }
    void ShowArrow(Button& arrow, bool usable) const {
        if (hideSwitchButton) {
            arrow.object->SetActive(usable);
        } else {
            arrow.SetInteractable(usable);
        }
    }

    std::vector<T> options;
    int index = 0;
};

class StringSelector : public SelectorBase<std::string> {
public:
    Ref<Label> displayLabel;

    void RefreshShownValue() override;
};
