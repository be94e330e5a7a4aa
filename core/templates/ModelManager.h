#pragma once

#include "engine/Component.h"

#include <string>

// Marks the templates in the folder "Models", which units take as extra models.
class ModelObject : public Component {};

namespace ModelManager {

inline constexpr const char* DefaultModelPath = "Models/";

// A new copy of such a template; absent when there is none of that name.
Ref<ModelObject> GetModelObj(const std::string& path);

}   // namespace ModelManager
