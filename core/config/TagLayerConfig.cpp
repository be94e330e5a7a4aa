/*
 * Tests and sets an object's layer by name; the engine's Layers translates between the names and
 * the numbers that objects carry.
 */
#include "core/config/TagLayerConfig.h"

#include "engine/Component.h"
#include "engine/Layers.h"

namespace TagLayerConfig {

bool IsLayer(Ref<SceneObject> object, const std::string& layerName) {
    return Layers::Name(object->Layer()) == layerName;
}
void SetTargetLayer(Ref<SceneObject> object, const std::string& layerName) {
    object->SetLayer(GetLayerByLayerName(layerName));
}
int GetLayerByLayerName(const std::string& layerName) { return Layers::Number(layerName); }

}   // namespace TagLayerConfig
