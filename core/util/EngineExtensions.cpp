/*
 * Answers questions about objects, such as their box, their place in the picture and the unit or
 * prop behind a collider, and adds small visuals. GetCenter and CreateSimpleShadow build on
 * GetBounds and so share its fallback for an object with nothing to draw.
 * SetAsUnitExtraHitCollider leaves the mark that TryGetUnitFromCollider follows back to the unit.
 */
#include "core/util/EngineExtensions.h"

#include "core/templates/AssetProvider.h"
#include "engine/data/Format.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/graphics/models/Models.h"
#include "engine/physics/Collider.h"
#include "engine/ui/text/Label.h"
#include "props/PickableProp.h"
#include "units/UnitBase.h"
#include "units/damage/UnitExtraHitCollider.h"

namespace EngineExtensions {

Bounds GetBounds(Ref<SceneObject> object) {
    const Bounds bounds = Models::BoundsOf(*object);
    // Particles that have not begun yet take no room.
    return bounds.IsEmpty() ? Bounds{object->Position(), Zero} : bounds;
}

Vec3 GetCenter(Ref<SceneObject> object) { return GetBounds(object).center; }

bool IsVisibleOn3DCamera(Ref<SceneObject> object, Ref<Camera> camera) {
    if (!camera) camera = Camera::Main();
    if (!camera) return false;
    Vec3 place = camera->ToViewport(object->Position());
    // The picture spans 0 to 1 both ways, and a place exactly on the edge counts as outside. Only
    // the object's position is tested, not its box.
    bool isInside = place.x > 0 && place.x < 1 && place.y > 0 && place.y < 1;
    // With perspective a place behind the camera can also project into this square, so its depth
    // has to be positive; an orthographic camera is spared that test.
    return isInside && (place.z > 0 || camera->orthographic);
}

Ref<UnitBase> TryGetUnitFromCollider(Ref<Collider> collider) {
    if (!collider) return nullptr;
    // A unit on the collider's own object wins over an extra hit collider there.
    if (Ref<UnitBase> unit = collider->Get<UnitBase>()) return unit;
    Ref<UnitExtraHitCollider> extra = collider->Get<UnitExtraHitCollider>();
    return extra ? extra->GetOwnner() : nullptr;
}

Ref<PickableProp> TryGetPickablePropFromCollider(Ref<Collider> collider) {
    return collider ? collider->object->Root()->Get<PickableProp>() : nullptr;
}

void SetAsUnitExtraHitCollider(Ref<Collider> collider, Ref<UnitBase> master) {
    collider->object->Add<UnitExtraHitCollider>()->SetIn(master);
}

Tween DONumber(Ref<Label> label, int startValue, int endValue, float duration, const std::string& format) {
    if (!label) return {};
    auto show = [label, format](int number) { label->SetText(Format(format, number)); };
    // Shown at once, so that the label does not keep its old text until the tween's first step.
    show(startValue);
    Tween::Kill(label);
    Tween count = Tween::Value(startValue, endValue, duration, show);
    return count.Target(label);
}

void CreateSimpleShadow(Ref<SceneObject> object) {
    constexpr float AboveGround = 0.01f;
    constexpr float Darkness = 130 / 255.0f;
    Bounds bounds = GetBounds(object);
    auto shadow = SceneObject::New("Shadow", object)->Add<MeshRenderer>();
    shadow->SetMesh("quad");   // drawn together with those of others, as a SpriteRenderer would not be
    shadow->SetShader("Unlit");
    shadow->SetColor(Black.WithAlpha(Darkness));
    if (AssetProvider::instance)
        shadow->OwnMaterial().texture = Texture::Find(AssetProvider::instance->defaultSprite);
    shadow->castsShadow = false;
    shadow->object->SetRotation(FromEuler({90, 0, 0}));
    shadow->object->SetPosition({bounds.center.x, object->Position().y + AboveGround, bounds.center.z});
    // The size is set below the object's own scale, so that is divided out: an extent of 3 at
    // scale 2 gives 6 / 2 = 3. The quad is turned flat about x, which is why the box's z becomes
    // its height.
    const Vec3 size = bounds.extent * 2.0f / object->Scale();
    shadow->SetSize({size.x, size.z, 1});
}

std::string ToChineseString(bool value) { return value ? "是" : "否"; }

}   // namespace EngineExtensions
