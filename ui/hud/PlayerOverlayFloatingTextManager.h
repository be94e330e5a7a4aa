#pragma once

#include "engine/Ref.h"
#include "engine/ui/sprites/Sprite.h"

#include <string>

class FloatingText;
class SceneObject;

// One text over the player that adds up what comes in quickly, such as gold. What is counted has an id:
//
//     overlay.UpdateAmount(5, 1, Sprite("icons/coin"));
//     overlay.ShowText("+ " + std::to_string(static_cast<int>(overlay.currentAmount)));
class PlayerOverlayFloatingTextManager {
public:
    Ref<FloatingText> overlayFloatingText;   // absent while there is nothing to show
    float currentAmount = 0;

    void UpdateAmount(float addAmount, int id, const Sprite& icon = {}, Ref<SceneObject> iconTemplate = nullptr);
    void UpdateAmount(float addAmount, int fontSize, float distance, float duration, Ref<SceneObject> target,
                      int id, const Sprite& icon, Ref<SceneObject> iconTemplate);
    void ShowText(const std::string& text);
    void ResetOverlayFloatingText();

private:
    int currentId = 0;
};
