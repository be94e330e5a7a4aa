#include "devtools/fighter/MarkWatch.h"

#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/data/Format.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "units/hitboxes/GroundShape.h"
#include "units/selectors/UnitSelector.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(MarkWatch) {}

void MarkWatch::OnStart() { StartRoutine(Watch()); }

// At the end of each frame, when hit boxes and marks are where they have been drawn.
Routine MarkWatch::Watch() {
    while (true) {
        co_await EndOfFrame();
        Notice(Scenes::FindAll<AtkHelperObj>());
        std::erase_if(blows, [](const Watched& blow) { return !blow.hitBox; });
        for (Watched& blow : blows) Look(blow);
    }
}

void MarkWatch::Notice(const std::vector<Ref<AtkHelperObj>>& hitBoxes) {
    for (const Ref<AtkHelperObj>& hitBox : hitBoxes) {
        if (!hitBox->Selector() || std::ranges::find(blows, hitBox, &Watched::hitBox) != blows.end())
            continue;
        blows.push_back({hitBox});
        // A selector that waits is on already, but strikes nobody.
        hitBox->Selector()->OnSelectorStartCallBack.Add(this, [this, hitBox](Ref<UnitSelector>) {
            auto blow = std::ranges::find(blows, hitBox, &Watched::hitBox);
            if (blow != blows.end()) blow->isStriking = true;
        });
    }
}

static GroundShape ShapeOf(const MeshRenderer& shown) {
    std::vector<Vec3> points;
    Mat4 matrix = shown.MeshMatrix();
    for (const Mesh::Vertex& vertex : shown.GetMesh()->Vertices())
        points.push_back(Vec3(matrix * Vec4(vertex.position, 1)));
    return GroundShape(std::move(points));
}

void MarkWatch::Look(Watched& blow) {
    constexpr float TooFar = 0.5f, NearlyFull = 0.85f;
    if (!blow.isStriking) return;
    const SceneObject& hitBox = *blow.hitBox->object;
    if (!blow.hitBox->IsSelecting()) {
        if (blow.beside > TooFar)
            Log::Error(Format("{0} has struck {1:0.0} units beside its mark", hitBox.Path(), blow.beside));
        blow = {blow.hitBox};
        return;
    }
    Ref<SceneObject> mark = hitBox.FindChild("Mark");
    if (!mark || !mark->IsActiveInHierarchy()) return;
    float filled = mark->FindChild("Filling")->LocalScale().x;
    if (!std::exchange(blow.isLookedAt, true) && filled < NearlyFull)
        Log::Error(Format("{0} strikes when its mark is {1:0} % full", hitBox.Path(), filled * 100));
    GroundShape shown = ShapeOf(*mark->FindChild("Area")->Get<MeshRenderer>());
    GroundShape struck(GroundShape::PointsOf(hitBox));
    for (const Vec3& corner : struck.Corners()) blow.beside = std::max(blow.beside, -shown.Depth(corner));
}
