#pragma once

#include "ui/hud/FloatingText.h"
#include "ui/hud/PlayerOverlayFloatingTextManager.h"

class PlayerFloatingTextContainer;
class Pool;

// Hands out the floating texts of a scene, which has them from the template "FloatingTexts".
class FloatingTextCreater : public Component {
public:
    static inline Ref<FloatingTextCreater> instance;
    Ref<Pool> floatingTextPool;   // of the template "FloatingText", where they are shown

    // None in a scene without them. The text returns by itself after it was shown.
    static Ref<FloatingText> Create();
    static Ref<FloatingText> CreateWithRandomDirection(float minAngle, float maxAngle);

    // What gathers over the player: texts in a column, and one amount that grows.
    Ref<PlayerFloatingTextContainer> playerFloatingTextManager();
    PlayerOverlayFloatingTextManager& playerOverlayFloatingTextManager() { return overlay; }

    // Where the main camera sees a point of the world; far off the screen when it doesn't.
    static Vec2 ScreenPoint(const Vec3& point);

    void OnCreate() override;

private:
    Ref<PlayerFloatingTextContainer> column;
    PlayerOverlayFloatingTextManager overlay;
};
