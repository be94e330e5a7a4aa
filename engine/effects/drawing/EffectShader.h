#pragma once

#include "engine/graphics/Shader.h"

#include <memory>

// A shader that is made on first use, and again in each new graphics context.
class EffectShader {
public:
    EffectShader(const char* name, const char* vertex, const char* fragment)
        : name(name), vertex(vertex), fragment(fragment) {}

    // None while there is nothing to draw with.
    Shader* Use();

private:
    const char *name, *vertex, *fragment;
    std::unique_ptr<Shader> shader;
    int context = 0;
};
