#pragma once

struct DrawView;

// Fills what no body covers with the gradient of the scene's environment.
namespace Sky {

void Draw(const DrawView& view);
void Stop();

}   // namespace Sky
