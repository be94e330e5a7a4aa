#include "engine/ui/CanvasGroup.h"

REGISTER_COMPONENT(CanvasGroup) {
    Field("alpha", &CanvasGroup::alpha);
    Field("interactable", &CanvasGroup::interactable);
    Field("takesPointer", &CanvasGroup::takesPointer);
}

CanvasGroup& CanvasGroup::Of(SceneObject& object) { return *object.GetOrAdd<CanvasGroup>(); }

bool CanvasGroup::LetsInteract(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        CanvasGroup* group = at->Get<CanvasGroup>().Get();
        if (group && group->IsEnabled() && !group->interactable) return false;
    }
    return true;
}
