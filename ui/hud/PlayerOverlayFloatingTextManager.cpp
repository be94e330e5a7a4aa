#include "ui/hud/PlayerOverlayFloatingTextManager.h"

#include "engine/Pool.h"
#include "player/PlayerManager.h"
#include "ui/hud/FloatingTextCreater.h"

void PlayerOverlayFloatingTextManager::UpdateAmount(float addAmount, int id, const Sprite& icon,
                                                    Ref<SceneObject> iconTemplate) {
    Ref<PlayerManager> players = PlayerManager::instance;
    UpdateAmount(addAmount, 30, 100, 2, players ? players->PlayerObject() : nullptr, id, icon, iconTemplate);
}

void PlayerOverlayFloatingTextManager::UpdateAmount(float addAmount, int fontSize, float distance,
                                                    float duration, Ref<SceneObject> target, int id,
                                                    const Sprite& icon, Ref<SceneObject> iconTemplate) {
    using Animation = FloatingText::FloatingAnimationType;
    if (overlayFloatingText && id != currentId) ResetOverlayFloatingText();
    if (overlayFloatingText) {
        currentAmount += addAmount;
        overlayFloatingText->ResetAnimation();
        overlayFloatingText->SetAnimationType(Animation::ShowWithShakeWithoutAnimation);
    } else {
        currentId = id;
        currentAmount = addAmount;
        overlayFloatingText = FloatingTextCreater::Create();
        if (!overlayFloatingText) return;
    }
    // Once it is over it goes back to its pool, and reads as absent here.
    overlayFloatingText->SetFontSize(fontSize)
        .SetShouldInPlayerTextContainer(true, true)
        .SetDistance(distance)
        .SetStayDuration(duration)
        .SetTarget(target, true, FloatingText::UpdateType::Fixed)
        .SetIcon(icon)
        .SetGameObject(iconTemplate);
}

void PlayerOverlayFloatingTextManager::ShowText(const std::string& text) {
    if (overlayFloatingText) overlayFloatingText->Show(text);
}

void PlayerOverlayFloatingTextManager::ResetOverlayFloatingText() {
    if (!overlayFloatingText) return;
    overlayFloatingText->ResetAnimation();
    Pool::Return(overlayFloatingText->object);
    overlayFloatingText = nullptr;
}
