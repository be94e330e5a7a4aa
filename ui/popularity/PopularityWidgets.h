// The small parts of the show's meter.
#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"

class Image;
class Label;

// The icon of one level.
class PopularityBuffItemUi : public Component {
public:
    Ref<SceneObject> FlashImg;

    void Show();
    void Hide();
    void FlashIcon();

    void OnStart() override { FlashIcon(); }
};

// Marks what takes the meter's colours.
class UiColorController : public Component {};

// Gives the outlines of some texts one colour.
class OutlineColorController : public Component {
public:
    Color OutLineColor = White;
    std::vector<Ref<Label>> Outlines;

    void ChangeColor(const Color& color);
    void ApplyColor();
};

// The more levels, the louder the light behind the reward: four colours, then two effects.
class PopularityUiColorController : public Component {
public:
    std::vector<Color> colors;   // for the levels 2 and 3, 4 and 5, 6 and 7, 8 and 9
    Ref<OutlineColorController> AtkUiColorController;
    Ref<Image> LightUi;
    Ref<SceneObject> Lv5Fx, Lv6Fx;

    void OnPopLevelChange(int changeCount);
    void ApplyColor(const Color& color);

    void OnStart() override;
};

// How the audience feels, as a face and a word: the camera shows little of the stands.
class AudienceMoodUi : public Component {
public:
    struct Mood {
        float from = 0;   // excitement
        Sprite face;
        std::string word;   // key of the text
    };
    std::vector<Mood> moods;   // the calmest first
    Mood bored, despair;       // shortly before it despairs, and then
    float boredFrom = 5;       // seconds before that
    Ref<Image> face;
    Ref<Label> word;

    void OnUpdate() override;

private:
    const Mood& PresentMood() const;

    const Mood* shown = nullptr;
};
