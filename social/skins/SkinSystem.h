/*
 * Declares the skin page and its mode, which is static so that other code can ask for it without
 * having the page.
 */
#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"

class SkinPartViewer;

enum class SkinSystemMode { SkinPart = 0, SkinColor = 1 };

// The app's page on which the player dresses, or repaints what is worn.
class SkinSystem : public Component {
public:
    Ref<SkinPartViewer> skinPartViewer;

    // Outlives any single page, so OnDestroy sets it back and the next page begins with parts.
    static inline SkinSystemMode currentSkinSystemMode = SkinSystemMode::SkinPart;
    static inline const ResetAtStop reset{currentSkinSystemMode};
    static bool IsColorMode() { return currentSkinSystemMode == SkinSystemMode::SkinColor; }

    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override;
    void OnDestroy() override { currentSkinSystemMode = SkinSystemMode::SkinPart; }

private:
    void OnAppClosed();
};
