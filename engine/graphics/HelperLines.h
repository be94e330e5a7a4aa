#pragma once

#include "engine/Color.h"
#include "engine/Math.h"
#include "engine/graphics/Bounds.h"

struct DrawView;

// Thin lines for developers. They are drawn when the call is made, so the place for it is the hook
// OnDrawHelpers of a component; elsewhere nothing happens.
namespace HelperLines {

void Line(const Vec3& from, const Vec3& to, const Color& color = White);
void Arrow(const Vec3& from, const Vec3& to, const Color& color = White);
void Circle(const Vec3& center, const Vec3& axis, float radius, const Color& color = White);
void Sphere(const Vec3& center, float radius, const Color& color = White);
void Box(const Bounds& box, const Color& color = White);
// A box of size 1 around the origin, after `matrix`.
void Box(const Mat4& matrix, const Color& color = White);

// Off at first. While they are hidden the hook is not called.
void SetShown(bool shown);
bool IsShown();

// For the scene's drawing: runs the hooks and draws what they ask for.
void Draw(const DrawView& view);
void Stop();

}   // namespace HelperLines
