#include "battle/roguelike/CurrentBuffItem.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/buffs/SwordBuffBase.h"

REGISTER_COMPONENT(CurrentBuffItem) {
    Field("icon", &CurrentBuffItem::m_BuffIcon);
    Field("name", &CurrentBuffItem::m_BuffName);
}

void CurrentBuffItem::Show(const SwordBuffBase& buff) {
    buffId = buff.swordID();
    m_BuffIcon->sprite = buff.GetIconSprite();
    m_BuffName->SetText(buff.GetTitle());
}

void CurrentBuffItem::SetAlpha(float alpha) { CanvasGroup::Of(*object).alpha = alpha; }

void CurrentBuffItem::FadeIn(float seconds) {
    Tween::To(&CanvasGroup::Of(*object), &CanvasGroup::alpha, 1, seconds).From(0).RealTime();
}
