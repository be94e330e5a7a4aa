#include "ui/framework/UICameraEffectController.h"

REGISTER_COMPONENT(UICameraEffectController) {}

void UICameraEffectController::PlayerHitFlash() {}
void UICameraEffectController::FadeInDarkScreen(float) {}
void UICameraEffectController::FadeOutDarkScreen(float) {}
void UICameraEffectController::FadeInAndOutDarkScreen(float, float, float) {}
