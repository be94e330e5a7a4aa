#pragma once

#include "engine/Component.h"
#include "engine/graphics/Bounds.h"
#include "engine/tween/Tween.h"

#include <string>

class Camera;
class Label;
class PickableProp;
class UnitBase;

// What the game asks of models, colliders and labels.
namespace EngineExtensions {

// The world box of the model below an object. Particles, lines and the like count only when they come first.
// Without anything to draw it is the object's place.
Bounds GetBounds(Ref<SceneObject> object);
Vec3 GetCenter(Ref<SceneObject> object);
// Whether its place lies within the picture; of the main camera when none is given.
bool IsVisibleOn3DCamera(Ref<SceneObject> object, Ref<Camera> camera = nullptr);

// The unit on the collider's object, or the one that an extra hit collider there stands for.
Ref<UnitBase> TryGetUnitFromCollider(Ref<Collider> collider);
// The prop that the collider is a part of.
Ref<PickableProp> TryGetPickablePropFromCollider(Ref<Collider> collider);
// Hits on the collider count for the unit from now on.
void SetAsUnitExtraHitCollider(Ref<Collider> collider, Ref<UnitBase> master);

// Counts from one number to the other in a label, as in "{0:N0}". A later one for the label takes over.
Tween DONumber(Ref<Label> label, int startValue, int endValue, float duration,
               const std::string& format = "{0}");
// A dark disc below a model, at the height of the object.
void CreateSimpleShadow(Ref<SceneObject> object);

std::string ToChineseString(bool value);

}   // namespace EngineExtensions
