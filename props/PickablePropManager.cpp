#include "props/PickablePropManager.h"

#include "engine/Log.h"
#include "engine/Templates.h"

REGISTER_COMPONENT(PickablePropManager) {}

Ref<PickableProp> PickablePropManager::CreatePickableProp(const std::string& templateName,
                                                          const Vec3& position) {
    if (!Templates::Has(templateName)) {
        Log::Warning("Not Find Prop Prefab:", templateName);
        return nullptr;
    }
    return Instantiate<PickableProp>(templateName, position);
}
