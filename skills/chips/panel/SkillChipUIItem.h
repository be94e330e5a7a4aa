#pragma once

#include "engine/Component.h"
#include "engine/ui/UIHandlers.h"
#include "skills/chips/panel/SkillChipConfig.h"

class Image;
class Label;
class Toggle;

// A chip to choose. With keys or a gamepad the highlight chooses it, and submit installs it.
class SkillChipUIItem : public Component, public SelectionHandler {
public:
    Ref<Image> iconImage;
    Ref<Label> nameLabel;
    Ref<SceneObject> isUsingGO, isLockedGO;

    Ref<Toggle> toggle() const;
    const SkillChipConfigData& Data() const { return data; }
    void SetData(const SkillChipConfigData& value);

    void OnSelect() override;
    void OnSubmit() override;

private:
    SkillChipConfigData data;
};
