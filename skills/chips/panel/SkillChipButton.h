#pragma once

#include "engine/Component.h"
#include "skills/chips/panel/SkillChipConfig.h"

class Image;
class Label;

// One of the player's three chip slots. Its place among its siblings is its key in the save.
class SkillChipButton : public Component {
public:
    SkillType skillType = SkillType::Active;   // of the chips that it takes
    Ref<Image> iconImage, extraIconImage;
    Ref<Label> nameLabel, descLabel;

    SkillChipType Chip() const { return chip; }
    void SetData(const SkillChipConfigData* data);   // none: empty

    void OnCreate() override;

private:
    SkillChipType chip = SkillChipType::None;
};
