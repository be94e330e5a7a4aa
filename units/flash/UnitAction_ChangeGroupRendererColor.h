#pragma once

#include "engine/Component.h"
#include "units/UnitEvents.h"

class ColorChangeableRenderer;
class MeshRenderer;

// Lets many meshes flash red when the unit loses hit points: those given, or all of a model.
class UnitAction_ChangeGroupRendererColor : public Component, public IUnitEventOnDamage {
public:
    std::vector<Ref<MeshRenderer>> renderers;
    Ref<SceneObject> model;   // its own object unless set

    const std::vector<Ref<ColorChangeableRenderer>>& ColorChangeableRenderers() const { return changeable; }
    void FindChildrenRenderers();
    void Init();
    void RuntimeInit();   // after the model has changed

    UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo& info) override;
    void OnStart() override { Init(); }

private:
    std::vector<Ref<ColorChangeableRenderer>> changeable;
};
