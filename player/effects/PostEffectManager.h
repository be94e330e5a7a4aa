#pragma once

// The game's effects over the whole picture. They act on the PostEffects of the present scene, and do nothing
// in a scene without one. Seconds are scaled time.
namespace PostEffectManager {

void SetGrayscaleEnabled(bool enabled);
void SetTimePause(bool enabled, float duration);   // fades to grey and back
void SetPlayerRevive();                            // the colours return in flashes
void SetBlurEnabled(bool enabled);                 // nothing is seen of it

void FadeInBulletTime(float duration = 0.1f);
void FadeOutBulletTime(float duration = 0.1f);
void FadeInVignette(float duration = 0.5f, float intensity = 0.4f);
void FadeOutVignette(float duration = 0.5f);

}   // namespace PostEffectManager
