#pragma once

#include "engine/Component.h"
#include "social/skins/SkinTypes.h"

class Image;
class Label;
class SkinReplacer;

// A style and how much of it is worn.
class SkinSkillInfoItem : public Component {
public:
    Ref<Label> skillTypeLabel, skillTypeDesc;
    Ref<Image> countBar;

    void UpdateUI(SkinPassiveSkillType skillType, int count);
};

// The styles of the outfit that the model shows, as many as it has rows for.
class SkinSkillInfoPanel : public Component {
public:
    Ref<SkinReplacer> skinReplacer;

    void RefreshUI();

    void OnCreate() override;
    void OnEnable() override { RefreshUI(); }
};
