#include "units/hitboxes/HitBoxMark.h"

#include "core/util/CommonUtil.h"
#include "engine/graphics/meshes/MeshBuilder.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "units/hitboxes/GroundShape.h"

REGISTER_COMPONENT(HitBoxMark) {
    Field("ahead", &HitBoxMark::ahead);
    Field("wallDistance", &HitBoxMark::wallDistance);
}

// Around the middle of the shape, so that it can grow from there.
static MeshPointer AreaOf(const GroundShape& shape) {
    MeshBuilder builder;
    const std::vector<Vec3>& corners = shape.Corners();
    Vec3 middle = shape.Middle();
    for (size_t i = 0; i < corners.size(); ++i) {
        builder.Triangle(Zero, corners[i] - middle, corners[(i + 1) % corners.size()] - middle);
    }
    return builder.Build();
}

static MeshPointer RimOf(const GroundShape& shape) {
    constexpr float Width = 0.16f;
    MeshBuilder builder;
    const std::vector<Vec3>& corners = shape.Corners();
    Vec3 middle = shape.Middle();
    auto corner = [&](size_t i) { return corners[i % corners.size()] - middle; };
    // Away from both sides that meet there: towards the middle, a lane's long sides would get no rim at all.
    auto inner = [&](size_t i) {
        Vec3 before = Normalized(corner(i) - corner(i + corners.size() - 1));
        Vec3 after = Normalized(corner(i + 1) - corner(i));
        Vec3 inward = Cross(Normalized(before + after), Up);
        if (Dot(inward, corner(i)) > 0) inward = -inward;
        return corner(i) + inward * Width;
    };
    for (size_t i = 0; i < corners.size(); ++i)
        builder.Quad(inner(i), corner(i), corner(i + 1), inner(i + 1));
    return builder.Build();
}

Ref<MeshRenderer> HitBoxMark::AddLayer(const char* name, float alpha) {
    Ref<MeshRenderer> layer = SceneObject::New(name, mark)->Add<MeshRenderer>();
    layer->castsShadow = false;
    layer->SetShader("Unlit");
    layer->SetAlpha(alpha);
    return layer;
}

void HitBoxMark::Make() {
    danger = Color::Named("danger");
    warning = Color::Named("warning");
    mark = SceneObject::New("Mark", object);
    mark->SetActive(false);
    area = AddLayer("Area", 0.3f);
    filling = AddLayer("Filling", 0.45f);
    rim = AddLayer("Rim", 0.9f);
}

// Anew for each warning: the way ahead may end at a wall.
void HitBoxMark::Shape() {
    std::vector<Vec3> points = GroundShape::PointsOf(*object);
    for (Vec3& point : points) point = object->ToLocal(point);
    if (ahead > 0) {
        Vec3 way =
            Forward * CommonUtil::CheckIfMovementHitWall(Position(), object->Forward(), ahead, wallDistance);
        for (size_t i = 0, count = points.size(); i < count; ++i) points.push_back(points[i] + way);
    }
    GroundShape shape(std::move(points));
    mark->SetLocalPosition(shape.Middle());
    mark->SetLocalEuler(Zero);
    area->SetMesh(AreaOf(shape));
    filling->SetMesh(area->GetMesh());
    rim->SetMesh(RimOf(shape));
}

void HitBoxMark::Show(float filled) {
    constexpr float Height = 0.04f;   // above the ground
    if (!mark) Make();
    if (!mark->IsActive()) {
        Shape();
        own = object->LocalRotation();
    }
    mark->SetActive(true);
    if (filled < 1) {
        place = mark->Position();
        rotation = mark->Rotation();
        aim = object->Rotation();
    } else {
        object->SetRotation(aim);   // though the unit goes on turning
    }
    mark->SetPosition({place.x, Height, place.z});
    mark->SetRotation(rotation);
    filling->object->SetLocalScale(Clamp(filled, 0.01f, 1));
    for (const Ref<MeshRenderer>& layer : {area, filling, rim}) {
        bool isRed = filled >= 1 || layer == rim;
        layer->SetColor((isRed ? danger : warning).WithAlpha(layer->Alpha()));
    }
}

void HitBoxMark::Hide() {
    if (!mark || !mark->IsActive()) return;
    object->SetLocalRotation(own);
    mark->SetActive(false);
}
