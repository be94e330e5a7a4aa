#pragma once

#include "engine/Component.h"

#include <string>

class Label;

// A hint that looks different for keyboard and mouse and for a gamepad. It chooses when it is shown.
class HintPartBase : public Component {
public:
    Ref<SceneObject> KyeboardMouseHint, GamePad;

    Ref<SceneObject> ShowedTypeNode() const { return shown; }
    void UpdateShowContent();
    void Show();
    void Hide();

    void OnStart() override;

private:
    Ref<SceneObject> shown;
};

// A key in such a hint, with its label below it.
class HintKey : public Component {
public:
    std::string StringId;

    void UpdateText() {}   // its text stands in the data
    void OnCreate() override;

private:
    Ref<Label> m_Label;
};

// How to walk.
class MovementHint : public HintPartBase {
public:
    void OnStart() override;
};
