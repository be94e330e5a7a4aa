/*
 * Switches the seating page between the view of the whole arena and a close view of one seat. The
 * static functions act on the page held in fansPage, so cards and viewer need no reference to it;
 * without a page they do nothing. FocusFansSeat and ClearFocus are a pair: each swaps the two
 * panels and flies the camera, and currentFocusSeat tells which view is on.
 */
#include "social/fans/FansSystem.h"

#include "core/save/CurrentPlot.h"
#include "engine/tween/Ease.h"
#include "social/AppPage.h"
#include "social/fans/FansSeat.h"
#include "social/fans/FansSlotPanel.h"
#include "social/fans/FansViewer.h"

REGISTER_COMPONENT(FansSystem) {
    Field("fansSeatRoot", &FansSystem::fansSeatRoot);
    Field("camera", &FansSystem::camera);
    Field("fansSlotPanel", &FansSystem::fansSlotPanel);
    Field("fansViewer", &FansSystem::fansViewer);
}

static Ref<FansSystem> fansPage;
static constexpr float PanelsFadeFor = 0.25f, CameraFliesFor = 0.6f;

void FansSystem::OnCreate() {
    fansPage = this;
    // The way back leads here, so the camera must stand at its overview when the page is created.
    overviewPosition = camera->Position();
    overviewAngles = camera->Euler();
}

void FansSystem::OnStart() {
    AppPage::ShowFirstVisitHint(CurrentPlot().firstTimeOpenFansSystem, "icons/crowd",
                                "GuideSystem.FirstOpenFansSystem.Hint");
}

Ref<FansSeat> FansSystem::CurrentFocusSeat() { return fansPage ? fansPage->currentFocusSeat : nullptr; }

Ref<FansSeat> FansSystem::SeatOf(FansDirection direction) const {
    for (const Ref<FansSeat>& seat : fansSeatRoot->GetAllBelow<FansSeat>(Which::All)) {
        if (seat->direction == direction) return seat;
    }
    return nullptr;
}

void FansSystem::SetFans(FansDirection direction, int fansId) {
    if (Ref<FansSeat> seat = fansPage ? fansPage->SeatOf(direction) : nullptr) seat->SetFansId(fansId);
}

void FansSystem::FlyTo(const Vec3& position, const Vec3& angles, float seconds) {
    // Ends a flight still under way; otherwise two tweens would pull the camera to different
    // places when the player goes back early.
    Tween::Kill(camera);
    Tween::MoveTo(camera, position, seconds).Ease(Ease::InOutQuad).RealTime();
    Tween::RotateTo(camera, angles, seconds).Ease(Ease::InOutQuad).RealTime();
}

void FansSystem::FocusFansSeat(FansDirection direction) {
    constexpr Vec3 BeforeSeat{0, 2.1f, 6.6f};
    constexpr float LooksDown = 13;
    Ref<FansSeat> seat = fansPage ? fansPage->SeatOf(direction) : nullptr;
    // A second call is ignored until ClearFocus, even for another seat.
    if (!seat || fansPage->currentFocusSeat) return;
    fansPage->currentFocusSeat = seat;
    AppPage::Fade(fansPage->fansSlotPanel->object, false, PanelsFadeFor);
    fansPage->fansViewer->Show(PanelsFadeFor);
    // The offset is in the seat's own space. For an unscaled seat at the origin with no turn, the
    // camera goes to (0, 2.1, 6.6) and turns by 180 degrees to look back at the seat.
    fansPage->FlyTo(seat->object->ToWorld(BeforeSeat), {LooksDown, seat->object->Euler().y + 180, 0},
                    CameraFliesFor);
}

void FansSystem::ClearFocus(bool useTween) {
    // Makes repeated calls harmless, as when the page is disabled after the player has already
    // gone back.
    if (!CurrentFocusSeat()) return;
    fansPage->currentFocusSeat = nullptr;
    // Without the tween the durations are zero. OnDisable uses this so that the page returns to
    // its overview without a flight.
    float fade = useTween ? PanelsFadeFor : 0;
    fansPage->fansViewer->Hide(fade);
    AppPage::Fade(fansPage->fansSlotPanel->object, true, fade);
    fansPage->FlyTo(fansPage->overviewPosition, fansPage->overviewAngles, useTween ? CameraFliesFor : 0);
}
