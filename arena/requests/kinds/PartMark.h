#pragma once

#include "engine/Component.h"
#include "engine/Timers.h"
#include "engine/graphics/models/Material.h"

class MeshRenderer;
class UnitPart;

// Shows which part of a boss the audience means: a frame around it, and a glow that swells and fades.
class PartMark {
public:
    Ref<UnitPart> Part() const { return part; }   // absent once that is gone

    void Show(Ref<UnitPart> newPart);   // instead of the one before
    void HideEffect();                  // the part is still remembered
    void Flash();                       // it was struck; the frame is away for a moment

    // What is seen of a part now: the meshes that flash with it, or else all of it.
    static std::vector<Ref<MeshRenderer>> VisibleMeshes(const UnitPart& part);

private:
    void FitToPart(SceneObject& thing) const;
    void Glow();

    Ref<UnitPart> part;
    Ref<SceneObject> frame;
    Timer frameComesBack;
    std::vector<std::pair<MaterialPointer, Shading>> usualShadings;
};
