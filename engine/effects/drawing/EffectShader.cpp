/*
 * Builds the shader when the context number differs from the stored one, and makes it current;
 * number 0 means no context.
 */
#include "engine/effects/drawing/EffectShader.h"

#include "engine/graphics/Context.h"

Shader* EffectShader::Use() {
    if (!GraphicsContext::Number()) return nullptr;
    if (context != GraphicsContext::Number()) {
        context = GraphicsContext::Number();
        shader = std::make_unique<Shader>(name, vertex, fragment);
    }
    shader->Use();
    return shader.get();
}
