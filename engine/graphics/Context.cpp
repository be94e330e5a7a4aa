/*
 * Opens an OpenGL ES 3 context, either in an SDL window or without any surface through EGL, and
 * keeps its handles in variables that the whole namespace shares. Open picks the way by the
 * settings and gives out a number only on success. Close releases whichever handles exist and puts
 * them back to their empty values, so that Open can run again.
 */
#include "engine/graphics/Context.h"

#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/graphics/Graphics.h"

#include <SDL2/SDL.h>
#include <epoxy/egl.h>
#include <epoxy/gl.h>

namespace GraphicsContext {
namespace {

SDL_Window* window = nullptr;
SDL_GLContext windowContext = nullptr;
EGLDisplay display = EGL_NO_DISPLAY;
EGLContext hiddenContext = EGL_NO_CONTEXT;
int width = 0, height = 0;
// Close leaves lastNumber alone, so after context 1 the next one is 2 and never 1 again.
int number = 0, lastNumber = 0;

bool OpenWindow(const EngineSettings& settings) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        Log::Error("no display: ", SDL_GetError());
        return false;
    }
    // SDL reads these attributes when it creates the window and the context, so they have to come
    // first.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                              height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    windowContext = window ? SDL_GL_CreateContext(window) : nullptr;
    if (!windowContext) {
        Log::Error("no window with OpenGL ES 3: ", SDL_GetError());
        return false;
    }
    SDL_GL_SetSwapInterval(0);   // until the player's settings say otherwise
    return true;
}

bool OpenHidden() {
    display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    // A surface type of 0 asks for no kind of surface. Left out, EGL would by default demand
    // configurations that support windows.
    const EGLint config[] = {EGL_SURFACE_TYPE, 0, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    EGLConfig chosen = nullptr;
    EGLint count = 0;
    // The order matters: each step needs the one before it, and the bound API decides what
    // eglCreateContext makes later. The count is tested as well because eglChooseConfig also
    // succeeds when nothing matches.
    if (display == EGL_NO_DISPLAY || !eglInitialize(display, nullptr, nullptr) ||
        !eglBindAPI(EGL_OPENGL_ES_API) || !eglChooseConfig(display, config, &chosen, 1, &count) ||
        count == 0) {
        Log::Error("no OpenGL ES 3 for drawing off-screen");
        return false;
    }
    hiddenContext = eglCreateContext(display, chosen, EGL_NO_CONTEXT, version);
    // With no surface there is no default framebuffer to draw into, so pictures have to go into
    // framebuffer objects.
    if (hiddenContext == EGL_NO_CONTEXT ||
        !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, hiddenContext)) {
        Log::Error("no OpenGL ES 3 context for drawing off-screen");
        return false;
    }
    return true;
}

}   // namespace

bool Open(const EngineSettings& settings) {
    width = settings.width;
    height = settings.height;
    bool opened = settings.window ? OpenWindow(settings) : OpenHidden();
    if (opened) number = ++lastNumber;
    return opened;
}

int Number() { return number; }

void Close() {
    number = 0;
    if (windowContext) SDL_GL_DeleteContext(windowContext);
    if (window) SDL_DestroyWindow(window);
    windowContext = nullptr;
    window = nullptr;
    if (hiddenContext != EGL_NO_CONTEXT) {
        // EGL puts off destroying a context that is still current, so it is released first.
        eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        eglDestroyContext(display, hiddenContext);
        eglTerminate(display);
    }
    hiddenContext = EGL_NO_CONTEXT;
    display = EGL_NO_DISPLAY;
}

int Width() {
    if (window) SDL_GL_GetDrawableSize(window, &width, &height);
    // Without an open context the engine's settings answer, so callers get a size even then.
    return number ? width : Engine::Settings().width;
}

int Height() {
    if (window) SDL_GL_GetDrawableSize(window, &width, &height);
    return number ? height : Engine::Settings().height;
}

bool HasWindow() { return window != nullptr; }
void* Window() { return window; }

void Present() {
    if (window) SDL_GL_SwapWindow(window);
}

// SDL reports adaptive synchronisation as -1, so the test is for any interval but 0.
bool FollowsDisplay() { return windowContext && SDL_GL_GetSwapInterval() != 0; }

std::string RendererName() { return reinterpret_cast<const char*>(glGetString(GL_RENDERER)); }
std::string VersionName() { return reinterpret_cast<const char*>(glGetString(GL_VERSION)); }

}   // namespace GraphicsContext

// Has no effect off-screen, where there is no SDL context.
void Graphics::SetVerticalSync(bool on) {
    if (GraphicsContext::windowContext) SDL_GL_SetSwapInterval(on ? 1 : 0);
}
