/*
 * Keeps one shared object and makes it anew when the reference is empty.
 */
#include "core/config/AudioEventDefine.h"

Ref<SceneObject> AudioEventDefine::CommonObject() {
    static Ref<SceneObject> object;
    if (!object) object = SceneObject::New("CommonAudioObject");
    return object;
}
