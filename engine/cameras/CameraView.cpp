#include "engine/cameras/CameraView.h"

CameraView CameraView::Mix(const CameraView& a, const CameraView& b, float t) {
    CameraView mixed;
    mixed.position = Lerp(a.position, b.position, t);
    mixed.rotation = Slerp(a.rotation, b.rotation, t);
    mixed.fieldOfView = Lerp(a.fieldOfView, b.fieldOfView, t);
    mixed.orthographicSize = Lerp(a.orthographicSize, b.orthographicSize, t);
    mixed.sway = Lerp(a.sway, b.sway, t);
    mixed.turn = Lerp(a.turn, b.turn, t);
    // A still camera has no rhythm of its own that could slow down the other's.
    bool firstIsStronger = Length(a.turn) * (1 - t) > Length(b.turn) * t;
    mixed.shakeFrequency = firstIsStronger ? a.shakeFrequency : b.shakeFrequency;
    return mixed;
}

// Two waves that never meet again at the same place; each axis starts elsewhere.
static float Wave(float phase, float start) {
    return 0.65f * std::sin(phase + start) + 0.35f * std::sin(phase * 1.73f + start * 2.1f);
}

static Vec3 Waves(float phase, float start) {
    return {Wave(phase, start), Wave(phase * 1.11f, start + 1.9f), Wave(phase * 0.93f, start + 4.1f)};
}

CameraView CameraView::Shaken(float phase) const {
    CameraView shaken = *this;
    shaken.position += rotation * (sway * Waves(phase, 0));
    shaken.rotation = rotation * FromEuler(turn * Waves(phase, 2.7f));
    return shaken;
}
