#pragma once

class Camera;
class Canvas;
class Texture;

// Draws what the camera sees into its part of the canvas.
void DrawScene(const Camera& camera, const Canvas& canvas, bool glowInAlpha);
// The same for a camera alone, into the whole of a texture.
void DrawScene(const Camera& camera, const Texture& target);
