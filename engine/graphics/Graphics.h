#pragma once

#include "engine/graphics/Picture.h"

#include <memory>

class Texture;

namespace Graphics {

// What the player sees, at the window's size. Cameras draw into it first, the UI on top.
Texture& Screen();
int Width();
int Height();
// Whether a window waits for its display before it shows a frame.
void SetVerticalSync(bool on);

// What the cameras of the screen see at this moment, without the UI, as a still picture: a backdrop for
// menus. The blur goes from 0 to 1.
std::shared_ptr<Texture> FreezeScene(float blur = 0.5f);

// The last frame that was drawn.
Picture TakePicture();
// Off-screen play draws only the frames of which a picture is taken. Cameras with textures of their own
// then draw only now and then, but always in their first frame.
void SetScreenWanted(bool wanted);
bool IsScreenWanted();

}   // namespace Graphics
