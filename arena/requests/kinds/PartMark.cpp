#include "arena/requests/kinds/PartMark.h"

#include "bosses/UnitPart.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "core/util/EngineExtensions.h"
#include "engine/Templates.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "player/effects/EffectFactory.h"
#include "units/flash/UnitAction_ChangeGroupRendererColor.h"
#include "units/flash/UnitAction_ChangeRendererColor.h"

void PartMark::Show(Ref<UnitPart> newPart) {
    HideEffect();
    part = newPart;
    if (!part) return;
    frame = Instantiate(BattlePrefabRepertory::instance->aimUnitPartFrame);
    FitToPart(*frame);
    frame->SetParent(part->object);
    Glow();
}

void PartMark::HideEffect() {
    // Backward, for a material that several meshes share was noted more than once.
    for (; !usualShadings.empty(); usualShadings.pop_back())
        usualShadings.back().first->shading = usualShadings.back().second;
    if (frame) frame->Destroy();
}

void PartMark::Flash() {
    constexpr float Away = 0.7f;   // seconds
    if (!part) return;
    // Not as its child: the blow may break the part off, and the effect belongs to the pool.
    if (Ref<EffectBase> flash = EffectFactory::CreateEffect("Fangkuang_EnemyHit")) FitToPart(*flash->object);
    if (!frame) return;
    frame->SetActive(false);
    Timers::Cancel(frameComesBack);
    frameComesBack = Timers::After(
        Away, [hidden = frame] { hidden->SetActive(true); }, frame);
}

std::vector<Ref<MeshRenderer>> PartMark::VisibleMeshes(const UnitPart& part) {
    auto flashing = part.Get<UnitAction_ChangeGroupRendererColor>();
    std::vector<Ref<MeshRenderer>> meshes =
        flashing ? flashing->renderers : part.object->GetAllBelow<MeshRenderer>();
    // Glows that wait for their moment have no size.
    std::erase_if(meshes, [](const Ref<MeshRenderer>& mesh) {
        return !mesh || !mesh->IsRunning() || mesh->object->Scale() == Zero;
    });
    return meshes;
}

void PartMark::FitToPart(SceneObject& thing) const {
    constexpr float OfDiagonal = 0.8f;
    std::vector<Ref<MeshRenderer>> look = VisibleMeshes(*part);
    Bounds bounds = look.empty() ? EngineExtensions::GetBounds(part->object) : look[0]->WorldBounds();
    for (const Ref<MeshRenderer>& mesh : look) bounds.Include(mesh->WorldBounds());
    thing.SetPosition(bounds.center);
    thing.SetLocalScale(OfDiagonal * 2 * Length(bounds.extent));
}

void PartMark::Glow() {
    std::vector<Ref<ColorChangeableRenderer>> meshes;
    if (auto single = part->Get<UnitAction_ChangeRendererColor>()) {
        meshes = {single};
    } else if (auto group = part->Get<UnitAction_ChangeGroupRendererColor>()) {
        meshes = group->ColorChangeableRenderers();
    }
    for (const Ref<ColorChangeableRenderer>& mesh : meshes) {
        if (!mesh) continue;
        for (const MaterialPointer& material : mesh->OriginalMaterials())
            usualShadings.emplace_back(material,
                                       std::exchange(material->shading, Shading::EmissionBrightCycle));
    }
}
