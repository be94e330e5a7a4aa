// How the commentary desk tells what it is about to do.
#include "bosses/boss14/BossCommentaryDeskController.h"

#include "arena/stage/EmissiveControl.h"
#include "core/util/CommonUtil.h"
#include "engine/graphics/models/MeshRenderer.h"

// The arena's lights take the same colour as the screen, so the warning can be read from either.
void BossCommentaryDeskController::Paint(const Color& color) {
    m_CommentaryDeskRenderer->SetColorProperty("_EmissiveColor", color);
    m_CommentaryDeskRenderer->SetColorProperty("_BaseColor", color);
    if (m_SelfLightObjGroupControl) m_SelfLightObjGroupControl->ChangeGroupColor(color);
}

void BossCommentaryDeskController::ChangeAdBoardsAndScreenColor(const Color& color, bool shouldFlash) {
    Paint(color);
    SwitchAntennaAndRingEffect(true, color);
    if (shouldFlash) FlashAdBoardsAndScreen();
}

void BossCommentaryDeskController::FlashAdBoardsAndScreen() {
    // A copy for the lambda, which then needs nothing from the desk.
    Ref<EmissiveControl> lights = m_SelfLightObjGroupControl;
    if (!lights) return;
    lights->StartChangeGroupEmissionIntensity();
    // The former flash would otherwise end this one early: begun a second later, it would last 0.5
    // seconds and not 1.5.
    StopRoutine(flash);
    flash = StartRoutine(CommonUtil::DelayDoAction(m_LightFlashDuration,
                                                   [lights] { lights->StopChangeGroupEmissionIntensity(); }));
}

// Leaves the antennae alone. A warning in red, yellow or blue needs the form that takes the
// colour.
void BossCommentaryDeskController::ResetAdBoardAndScreenColor() {
    Paint(m_OriginalColor);
    SetCasting(false);
}

void BossCommentaryDeskController::ResetAdBoardAndScreenColor(const Color& color) {
    ResetAdBoardAndScreenColor();
    SwitchAntennaAndRingEffect(false, color);
}

void BossCommentaryDeskController::SwitchAntennaAndRingEffect(bool on, const Color& color) {
    // Compares exactly, so callers have to pass the constants themselves. Orange, green and black
    // end here.
    if (color != Red && color != Yellow && color != Blue) return;
    for (const Ref<SceneObject>& effect : color == Red      ? redEffects
                                          : color == Yellow ? yellowEffects
                                                            : blueEffects) {
        effect->SetActive(false);   // so that it begins anew
        effect->SetActive(on);
    }
}
