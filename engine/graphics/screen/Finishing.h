#pragma once

class Canvas;
class Texture;

// The last step of the main picture: the glow around bright things and the scene's PostEffects.
namespace Finishing {

// Whether bright things may get a glow. The canvas then tells with its alpha how much a place glows:
// 1 not at all.
bool CanGlow();
// Brings the canvas into `screen`, with as few passes as the present effects need. `glows`: whether
// anything in the picture does.
void Finish(const Canvas& canvas, const Texture& screen, bool glows);
void Stop();

}   // namespace Finishing
