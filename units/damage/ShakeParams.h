#pragma once

// How an attack or bullet shakes the camera.
struct ShakeParams {
    float startDelay = 0;
    float shakeSize = 0;
    float shakeFrequency = 5;
    float shakeDuration = 0;
    bool fadeOut = true;
    float fadeTime = 0.2f;

    bool IsValid() const { return shakeSize > 0 && shakeDuration > 0; }
};
