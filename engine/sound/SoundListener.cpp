/*
 * Lists the enabled listeners in the order in which they were enabled, so that switching off the
 * last gives the role back to the one before.
 */
#include "engine/sound/SoundListener.h"

#include "engine/graphics/Camera.h"

#include <algorithm>

REGISTER_COMPONENT(SoundListener) {}

static std::vector<SoundListener*> listeners;

Ref<SceneObject> SoundListener::Current() {
    if (!listeners.empty()) return listeners.back()->object;
    Ref<Camera> camera = Camera::Main();
    return camera ? camera->object : nullptr;
}

void SoundListener::OnEnable() { listeners.push_back(this); }
void SoundListener::OnDisable() { std::erase(listeners, this); }
