#pragma once

#include <string>

struct EngineSettings;

// The window, or with no display an invisible surface, and its OpenGL ES 3 context.
namespace GraphicsContext {

// The log says what is missing when there is none.
bool Open(const EngineSettings& settings);
void Close();
// 0 while there is none, as in tests that need no pictures: textures and meshes then keep their sizes and
// draw nothing. Each new context has another number, and what was made in an old one is gone with it.
int Number();

// Pixels of the picture that the player sees; a window may change its size at any time.
int Width();
int Height();
bool HasWindow();
void* Window();   // the SDL_Window, for input

// Shows what was drawn into framebuffer 0 (the window). Without a window nothing happens.
void Present();
bool FollowsDisplay();   // Present waits until the display is ready for the next picture

// For the log and the quality settings.
std::string RendererName();
std::string VersionName();

}   // namespace GraphicsContext
