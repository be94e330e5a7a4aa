#include "units/flash/UnitAction_ChangeGroupRendererColor.h"

#include "engine/graphics/models/MeshRenderer.h"
#include "units/flash/UnitAction_ChangeRendererColor.h"

#include <algorithm>

REGISTER_COMPONENT(UnitAction_ChangeGroupRendererColor) {
    Field("renderers", &UnitAction_ChangeGroupRendererColor::renderers);
    Field("model", &UnitAction_ChangeGroupRendererColor::model);
    Field("priority", &UnitAction_ChangeGroupRendererColor::OnDamagePriority);
    Field("force", &UnitAction_ChangeGroupRendererColor::OnDamageForceTrigger);
}

void UnitAction_ChangeGroupRendererColor::FindChildrenRenderers() {
    renderers = (model ? model : Ref(object))->GetAllBelow<MeshRenderer>(Which::All);
}

void UnitAction_ChangeGroupRendererColor::Init() {
    if (renderers.empty()) FindChildrenRenderers();
    changeable.clear();
    for (const Ref<MeshRenderer>& renderer : renderers) {
        if (!renderer) continue;
        Ref<ColorChangeableRenderer> wrapper = renderer->object->GetOrAdd<ColorChangeableRenderer>();
        // An object may have several meshes, which change together.
        if (std::ranges::find(changeable, wrapper) == changeable.end()) changeable.push_back(wrapper);
    }
}

void UnitAction_ChangeGroupRendererColor::RuntimeInit() {
    FindChildrenRenderers();
    Init();
}

UnitEventReturnInfo UnitAction_ChangeGroupRendererColor::OnUnitDamage(const UnitDamageInfo&) {
    for (const Ref<ColorChangeableRenderer>& wrapper : changeable) {
        if (wrapper) wrapper->AutoChangeMaterial(false, UnitAction_ChangeRendererColor::FlashTime);
    }
    return {};
}
