#include "units/hitboxes/HitBoxMark.h"

#include "core/util/CommonUtil.h"
#include "engine/graphics/meshes/MeshBuilder.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "units/hitboxes/GroundShape.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(HitBoxMark) {
    Field("ahead", &HitBoxMark::ahead);
    Field("wallDistance", &HitBoxMark::wallDistance);
    Field("follows", &HitBoxMark::follows);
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

float HitBoxMark::Way() const {
    return std::max(CommonUtil::CheckIfMovementHitWall(Position(), object->Forward(), ahead, wallDistance),
                    0.0f);
}

void HitBoxMark::Shape() {
    std::vector<Vec3> points = GroundShape::PointsOf(*object);
    if (ahead > 0) {
        length = Way();
        Vec3 way = object->Forward() * length;
        for (size_t i = 0, count = points.size(); i < count; ++i) points.push_back(points[i] + way);
    }
    for (Vec3& point : points) point = object->ToLocal(point);
    GroundShape shape(std::move(points));
    middle = shape.Middle();
    area->SetMesh(AreaOf(shape));
    filling->SetMesh(area->GetMesh());
    rim->SetMesh(RimOf(shape));
}

void HitBoxMark::Show(float filled) {
    if (!mark) Make();
    if (isFalling && filled < 1) return;   // the next warning waits until the last blow is over
    if (isLeaving) End();
    if (!mark->IsActive()) Shape();
    mark->SetActive(true);
    // It strikes where the unit aims in the very frame in which it begins to fall.
    const bool hadFallen = std::exchange(isFalling, filled >= 1 && !follows);
    hadFallen ? KeepAim() : FollowUnit();
    filling->object->SetLocalScale(Clamp(filled, 0.01f, 1));
    for (const Ref<MeshRenderer>& layer : {area, filling, rim}) {
        bool isRed = filled >= 1 || layer == rim;
        layer->SetColor((isRed ? danger : warning).WithAlpha(layer->Alpha()));
    }
}

void HitBoxMark::FollowUnit() {
    constexpr float Height = 0.04f;   // above the ground
    GiveBackHitBox();
    if (ahead > 0) Shape();   // the way may end at a wall
    place = Flat(object->ToWorld(middle)) + Up * Height;
    aim = {object->Position(), object->Rotation()};
    Lay();
}

void HitBoxMark::KeepAim() {
    if (!own) own = {object->LocalPosition(), object->LocalRotation()};
    Vec3 direction = aim.rotation * Forward;
    float way = Clamp(Dot(Position() - aim.position, direction), 0, length);
    object->SetRotation(aim.rotation);
    object->SetPosition(aim.position + direction * way);
    Lay();
}

void HitBoxMark::Lay() {
    mark->SetPosition(place);
    mark->SetRotation(aim.rotation);
}

void HitBoxMark::GiveBackHitBox() {
    if (!own) return;
    object->SetLocalPosition(own->position);
    object->SetLocalRotation(own->rotation);
    own.reset();
}

void HitBoxMark::Hide() {
    isLeaving = mark && mark->IsActive();
    OnLateUpdate();
}

void HitBoxMark::OnLateUpdate() {
    if (!isLeaving && !isFalling) return;
    Ref<AtkHelperObj> hitBox = Get<AtkHelperObj>();
    if (isLeaving && (!hitBox || !hitBox->IsSelecting())) return End();
    isFalling ? KeepAim() : FollowUnit();   // whatever has moved the unit in this frame
}

void HitBoxMark::End() {
    isLeaving = isFalling = false;
    GiveBackHitBox();
    mark->SetActive(false);
}
