#pragma once

#include "engine/Color.h"
#include "engine/Math.h"
#include "engine/Ref.h"

class Camera;

// Thin lines: what a developer wants to see, or the grid of a workshop. Each is shown in one picture; whoever
// wants it to stay adds it every frame, best in OnDrawHelpers.
namespace DebugLines {

// For all cameras unless one is given.
void Add(const Vec3& from, const Vec3& to, const Color& color = White, Ref<Camera> only = nullptr);
void AddBox(const Vec3& center, const Vec3& size, const Color& color = White, Ref<Camera> only = nullptr);
void AddCircle(const Vec3& center, float radius, const Vec3& axis, const Color& color = White,
               Ref<Camera> only = nullptr);

}   // namespace DebugLines
