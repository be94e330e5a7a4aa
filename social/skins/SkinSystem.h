#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"

enum class SkinSystemMode { SkinPart = 0, SkinColor = 1 };

// The app's page on which the player dresses, or repaints what is worn.
class SkinSystem : public Component {
public:
    static inline SkinSystemMode currentSkinSystemMode = SkinSystemMode::SkinPart;
    static inline const ResetAtStop reset{currentSkinSystemMode};
};
