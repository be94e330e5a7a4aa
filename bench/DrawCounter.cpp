/*
 * Counts draw calls, triangles and uploaded bytes by putting counting functions in the place of
 * epoxy's function pointers. Begin looks up the driver's own functions, clears the totals and sets
 * the hooks; from then on each hooked call adds to the shared work and is passed on. SoFar and
 * Report read those totals, so Begin has to come before them, with a graphics context that the
 * functions can be looked up for.
 */
#include "bench/DrawCounter.h"

#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"

#include <epoxy/egl.h>
#include <epoxy/gl.h>

namespace DrawCounter {
namespace {

Work work;
decltype(epoxy_glDrawElementsInstanced) drawElements;
decltype(epoxy_glDrawArraysInstanced) drawArrays;
decltype(epoxy_glDrawElements) drawElementsOnce;
decltype(epoxy_glDrawArrays) drawArraysOnce;
decltype(epoxy_glBufferData) bufferData;

void Count(GLenum mode, GLsizei corners, GLsizei copies) {
    ++work.calls;
    // A strip makes a triangle with each corner after the second, while other modes count three
    // corners for each. A strip of 4 corners drawn 10 times gives 20 triangles, a list of 36
    // corners drawn 10 times gives 120.
    work.triangles += (mode == GL_TRIANGLE_STRIP ? corners - 2.0 : corners / 3.0) * copies;
}

}   // namespace

void Begin() {
    work = {};
    auto find = [](auto& function, const char* name) {
        // Asks EGL instead of copying epoxy's pointer, which may still lead to a stub that
        // resolves through that same pointer, or to the hook of an earlier Begin, which would then
        // call itself without end.
        function = reinterpret_cast<std::remove_reference_t<decltype(function)>>(eglGetProcAddress(name));
    };
    find(drawElements, "glDrawElementsInstanced");
    find(drawArrays, "glDrawArraysInstanced");
    find(drawElementsOnce, "glDrawElements");
    find(drawArraysOnce, "glDrawArrays");
    find(bufferData, "glBufferData");
    epoxy_glDrawElementsInstanced = [](GLenum mode, GLsizei count, GLenum type, const void* indices,
                                       GLsizei copies) {
        Count(mode, count, copies);
        drawElements(mode, count, type, indices, copies);
    };
    epoxy_glDrawArraysInstanced = [](GLenum mode, GLint first, GLsizei count, GLsizei copies) {
        Count(mode, count, copies);
        drawArrays(mode, first, count, copies);
    };
    epoxy_glDrawElements = [](GLenum mode, GLsizei count, GLenum type, const void* indices) {
        Count(mode, count, 1);
        drawElementsOnce(mode, count, type, indices);
    };
    epoxy_glDrawArrays = [](GLenum mode, GLint first, GLsizei count) {
        Count(mode, count, 1);
        drawArraysOnce(mode, first, count);
    };
    epoxy_glBufferData = [](GLenum target, GLsizeiptr size, const void* data, GLenum usage) {
        work.uploaded += static_cast<double>(size);
        bufferData(target, size, data, usage);
    };
}

void Skip(int frames) {
    Graphics::SetScreenWanted(false);
    for (int i = 0; i < frames; ++i) Engine::RunFrame();
    Graphics::SetScreenWanted(true);
}

// A copy, so that a caller can keep it and subtract it from a later one to get a single frame's
// share.
Work SoFar() { return work; }

void Report(benchmark::State& state) {
    auto frames = static_cast<double>(state.iterations());
    state.counters["calls"] = work.calls / frames;
    state.counters["triangles"] = work.triangles / frames;
    // A kB is 1000 bytes here: 3,000,000 bytes over 60 iterations give 50.
    state.counters["uploaded_kB"] = work.uploaded / frames / 1000;
}

}   // namespace DrawCounter
