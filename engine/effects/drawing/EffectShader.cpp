#include "engine/effects/drawing/EffectShader.h"

#include "engine/graphics/Context.h"

Shader* EffectShader::Use() {
    if (!GraphicsContext::Number()) return nullptr;
    if (context != GraphicsContext::Number()) {
        // The old one went with its context: deleting it now would hit another that has its number.
        context = GraphicsContext::Number();
        shader = new Shader(name, vertex, fragment);
    }
    shader->Use();
    return shader;
}
