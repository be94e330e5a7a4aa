/*
 * Fills the note beside the pointer with a block's name and description, fades it in after a delay
 * and keeps it at the pointer each frame while it is shown.
 */
#include "swordcasting/ui/InfoWindow.h"

#include "engine/input/Input.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UI.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/entities/SwordBlock.h"

REGISTER_COMPONENT(InfoWindow) {
    Field("name", &InfoWindow::m_NameLabel);
    Field("description", &InfoWindow::m_DescLabel);
}

void InfoWindow::Show(const BackpackItemInfo& info, float delay) {
    Show();
    Ref<SwordBlock> block = SwordBlock::Find(info.itemId);
    // For an item that is no block both texts end up empty, and the description's object is
    // switched off.
    m_NameLabel->SetText(block ? info.GetName() : "");
    m_DescLabel->SetText(block ? block->configInfo.swordProperty.GetDescription() : "");
    m_DescLabel->object->SetActive(!m_DescLabel->Text().empty());
    Fade(1, delay);
}

void InfoWindow::Hide() {
    ShowHideUISingleton::Hide();
    Fade(0, 0);
}

void InfoWindow::Fade(float alpha, float delay) {
    CanvasGroup* group = &CanvasGroup::Of(*object);
    // Without this, a fade still waiting out its delay would bring the note back after Hide.
    Tween::Kill(group);
    Tween::To(group, &CanvasGroup::alpha, alpha, 0.25f).Delay(delay).RealTime();
}

// Near the upper and the right edge it opens the other way.
void InfoWindow::OnLateUpdate() {
    constexpr float Edge = 0.8f;
    if (!IsShow()) return;
    Vec2 place = UI::ToViewport(Input::PointerPosition());
    // At 0.9 across and 0.5 up the pivot is (1, 0), so the note lies to the left of the pointer.
    Get<Rect>()->SetPivot({place.x > Edge ? 1 : 0, place.y > Edge ? 1 : 0});
    Get<Rect>()->SetScreenPosition(Input::PointerPosition());
}
