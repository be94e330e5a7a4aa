#pragma once

#include "engine/Color.h"
#include "engine/Math.h"
#include "engine/graphics/Context.h"

#include <string>
#include <unordered_map>

// A GLSL ES 3 program. Both sources are given without the #version line.
class Shader {
public:
    Shader(std::string name, const std::string& vertex, const std::string& fragment);
    ~Shader();
    Shader(const Shader&) = delete;

    void Use() const;
    // Joins a uniform block of that name, if there is one, with the buffer that is bound to `slot`.
    void BindBlock(const char* block, unsigned slot);
    // After Use. Uniforms that the program does not have are ignored.
    void Set(const char* uniform, int value);
    void Set(const char* uniform, float value);
    void Set(const char* uniform, const Vec2& value);
    void Set(const char* uniform, const Vec3& value);
    void Set(const char* uniform, const Vec4& value);
    void Set(const char* uniform, const Color& value);
    void Set(const char* uniform, const Mat4& value);

private:
    int Location(const char* uniform);

    std::string name;
    unsigned program = 0;
    int context = GraphicsContext::Number();
    std::unordered_map<std::string, int> locations;
};
