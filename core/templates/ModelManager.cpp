/*
 * Turns a short model name into a template path and makes a copy from it: "Tank" becomes
 * "Models/Tank".
 */
#include "core/templates/ModelManager.h"

#include "engine/Templates.h"

REGISTER_COMPONENT(ModelObject) {}

Ref<ModelObject> ModelManager::GetModelObj(const std::string& path) {
    return Instantiate<ModelObject>(DefaultModelPath + path);
}
