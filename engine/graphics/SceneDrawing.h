#pragma once

class Camera;
class Texture;

// Draws what the camera sees into its part of the target.
void DrawScene(const Camera& camera, const Texture& target);
