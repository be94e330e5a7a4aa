#pragma once

#include <memory>

class Shader;
class Texture;

// Passes over a whole picture, from one texture into another.
namespace FullScreen {

// The fragment shader gets `place` (0 to 1) and writes `color`; "picture" is the texture in unit 0.
std::unique_ptr<Shader> MakeShader(const char* name, const char* fragment);
// Draws with the shader in use over all of the target; blended as set before if `blends`.
void Draw(const Texture* target, bool blends = false);

// A texture for results in between. A second one of the same size has another `number`.
const Texture& Spare(int width, int height, int number = 0);

// Frees the colours of what the transparent background has taken from them.
void StraightenAlpha(const Texture& from, const Texture& to);
// Softens a picture; the strength from 0 to 1 is the same for every size. `to` may be `from`.
void Blur(const Texture& from, const Texture& to, float strength);

void Stop();

}   // namespace FullScreen
