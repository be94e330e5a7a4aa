#pragma once

// How much a hit is felt, by its damage or by the attack of who strikes.
namespace CombatFeelingConfig {

float GetHitMoveDis(float damage);             // by which the target jolts
float GetHitSlowTime(float damage);            // seconds that the attacker stands still
float GetExtraShakeSizeFactor(float damage);   // of the camera
float GetExtraShakeDuration(float damage);     // seconds

}   // namespace CombatFeelingConfig
