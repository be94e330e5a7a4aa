#pragma once

#include "engine/ui/sprites/Sprite.h"
#include "ui/guide/ActionGuideForm.h"

class LayoutGroup;

// Teaches actions with a row of their keys or buttons, one for each.
class GuideHintPanel : public ActionGuideForm {
public:
    enum class PositioningType { OneTopThreeBottom = 0, InARow = 1, OneKey = 2 };

    Ref<LayoutGroup> m_LayoutGroup;        // the hints stand below its object
    Ref<SceneObject> m_ButtonHintPrefab;   // an image with "ButtonText", "PressedBg" and "Desc"
    Sprite m_NormalButtonBackground;       // of keys without a picture

    GuideHintPanel& AddButtonHint(int action, const std::string& actionName,
                                  Input::Pole pole = Input::Pole::Positive);
    GuideHintPanel& RepositioningButtonHints(PositioningType type);

    void OnShow() override;
    void OnHide() override;
};
