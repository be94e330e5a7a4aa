#include "ui/guide/GuideHintPanel.h"

#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/layouts/LayoutGroup.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(GuideHintPanel) {
    Field("row", &GuideHintPanel::m_LayoutGroup);
    Field("hint", &GuideHintPanel::m_ButtonHintPrefab);
    Field("keySprite", &GuideHintPanel::m_NormalButtonBackground);
}

GuideHintPanel& GuideHintPanel::AddButtonHint(int action, const std::string& actionName, Input::Pole pole) {
    ButtonDescription button = PlayerInputManager::GetActionButtonDescription(action, pole);
    Ref<SceneObject> hint = Instantiate(m_ButtonHintPrefab, m_LayoutGroup->object);
    hint->Get<Image>()->sprite = button.sprite ? button.sprite : m_NormalButtonBackground;
    hint->FindChild("ButtonText")->Get<Label>()->SetText(button.sprite ? "" : button.description);
    Ref<Label> text = hint->FindChild("Desc")->Get<Label>();
    text->SetText(actionName);
    Ask({action, pole, text, hint->FindChild("PressedBg")});
    return *this;
}

GuideHintPanel& GuideHintPanel::RepositioningButtonHints(PositioningType type) {
    const Vec2 places[] = {{0, 75}, {-150, -50}, {0, -50}, {150, -50}};
    bool isRow = type != PositioningType::OneTopThreeBottom;
    m_LayoutGroup->SetEnabled(isRow);
    std::vector<Ref<SceneObject>> hints = m_LayoutGroup->object->Children();
    if (isRow || hints.size() != std::size(places)) return *this;
    for (size_t i = 0; i < hints.size(); ++i) hints[i]->SetLocalPosition(Vec3(places[i], 0));
    return *this;
}

void GuideHintPanel::OnShow() {
    ActionGuideForm::OnShow();
    Sound::Post(showAudio);
}

void GuideHintPanel::OnHide() {
    m_LayoutGroup->object->DestroyChildren();
    ActionGuideForm::OnHide();
}
