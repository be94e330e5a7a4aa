#pragma once

#include "engine/graphics/Picture.h"

class Texture;

namespace Graphics {

// What the player sees, at the window's size. Cameras draw into it first, the UI on top.
Texture& Screen();
int Width();
int Height();

// The last frame that was drawn.
Picture TakePicture();
// Off-screen play draws only the frames of which a picture is taken. Cameras that draw into textures of
// their own do so in any case.
void SetScreenWanted(bool wanted);

}   // namespace Graphics
