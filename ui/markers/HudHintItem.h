#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"

class Image;
class Label;
class Rect;

// An icon on the screen that stands over something in the world.
class HudHintItem : public Component {
public:
    enum class IconType {
        Button = 0,
        Charging,
        Fight,
        Fish,
        Performance,
        Talk,
        Weibo,
        Gift,
        SidePlotTalk,
        PerformanceAction,
    };

    Ref<Rect> hintIcon;   // what is moved
    Ref<Image> keyIcon;
    Ref<Label> keyLabel;
    Ref<Image> buttonIcon;                // in place of the label for buttons that have a picture
    std::vector<Sprite> typeSpriteList;   // from 1 on by the values of the types; 9: Button, 10: the last
    Ref<Rect> edgeSign, edgePin;   // for a target out of sight, and what is turned to it; most have none
    bool leadsOn = true;           // whether it shows them

    Ref<SceneObject> Target() const { return m_Target; }
    IconType Icon() const { return icon; }
    HudHintItem& SetTarget(Ref<SceneObject> target);   // none hides it
    HudHintItem& SetIcon(IconType type);
    HudHintItem& SetPlayerAction(int actionID);   // shows what to press
    void UpdateHintPos();

    void OnCreate() override;
    void OnLateUpdate() override { UpdateHintPos(); }

private:
    void ShowButton();
    void PointBeyondEdge(Vec2 place, bool isBehind);

    Ref<SceneObject> m_Target;
    IconType icon = IconType::Talk;
    int action = -1;
};
