#include "ui/battlehud/PlayerStatusAttackBuff.h"

#include "engine/ui/drawing/Image.h"
#include "ui/battlehud/PlayerStatusPanel.h"

REGISTER_COMPONENT(PlayerStatusAttackBuff) {
    Field("images", &PlayerStatusAttackBuff::attackBuffImages);
    Operation("RefreshAttackIconColor", &PlayerStatusAttackBuff::RefreshAttackIconColor);
}

void PlayerStatusAttackBuff::RefreshAttackIconColor() {
    Ref<PlayerStatusPanel> panel = PlayerStatusPanel::instance;
    if (!panel) return;
    for (const Ref<Image>& image : attackBuffImages) {
        image->color = panel->GetCurrentAttackBuffColor(panel->GetAttackBuffValue()).color;
    }
}
