/*
 * Ties the skin page to the life of the app around it: a hint on the first visit, which also
 * unlocks an archive entry, and a check for a whole suit when the app closes.
 */
#include "social/skins/SkinSystem.h"

#include "core/save/CurrentPlot.h"
#include "frontend/archive/DataSystem.h"
#include "social/AppPage.h"
#include "social/KorvaleSystem.h"
#include "social/skins/SkinPartViewer.h"
#include "social/skins/SkinReplacer.h"

REGISTER_COMPONENT(SkinSystem) { Field("skinPartViewer", &SkinSystem::skinPartViewer); }

void SkinSystem::OnCreate() { KorvaleSystem::OnClosed.Add(this, &SkinSystem::OnAppClosed); }

void SkinSystem::OnStart() {
    constexpr int ArchiveEntry = 12;
    if (AppPage::ShowFirstVisitHint(CurrentPlot().firstTimeOpenSkinSystem, "app/shirt",
                                    "GuideSystem.FirstOpenSkinSystem.Hint")) {
        DataSystem::UnlockData(ArchiveEntry, true);
    }
}

void SkinSystem::OnDisable() {
    // A choice still open is cancelled when the page goes out of sight, unless the page itself is
    // being destroyed.
    if (!object->IsDestroyed() && skinPartViewer->IsShow()) skinPartViewer->OnCancel();
}

void SkinSystem::OnAppClosed() {
    SkinReplacer::CheckAndPostSkinMicroblog();
    if (IsColorMode()) KorvaleSystem::OpenChangeSkinColorPanel(false);
}
