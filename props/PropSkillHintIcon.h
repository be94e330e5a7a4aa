#pragma once

#include "skills/hud/SkillHintIcon.h"

#include <any>

class RawImage;
enum class PlayerEventType;

// The icon of the item that the player carries. It also brings the touch button for it, and takes it away.
class PropSkillHintIcon : public SkillHintIcon {
public:
    Ref<SceneObject> look;   // shown while there is an item
    Ref<RawImage> picture;   // of the prop that it came with

    PropSkillHintIcon() { targetSkillHotButton = SkillHotButton::Prop; }

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnPlayerEvent(PlayerEventType event, const std::any&, const std::any&);
};
