#pragma once

#include "engine/Math.h"

#include <vector>

class Camera;
class Drawable;
struct DrawView;

// A soft round hole in whatever hides the object that a camera keeps in sight (Camera::inSight). Only models with an
// outline open, and what says HidesNobody far before it: walls and ground stay whole.
namespace SightWindow {

// The middle in pixels, 1 / radius, and the distance from the eye; zero while the camera has no window.
Vec4 PlaceFor(const Camera& camera, const DrawView& view);

// Takes what reaches into the window out of the list, to be drawn by the two others.
void Take(std::vector<Drawable*>& solid, const DrawView& view);
// Everything but the hole, among the solid bodies.
void DrawAround(const DrawView& view);
// What is left to be seen in the hole, over all that lies behind it.
void DrawInside(const DrawView& view);
bool IsOpen();   // in this view

void Stop();

}   // namespace SightWindow
