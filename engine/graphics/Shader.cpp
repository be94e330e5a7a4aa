#include "engine/graphics/Shader.h"

#include "engine/Log.h"

#include <epoxy/gl.h>

static unsigned Compile(const std::string& name, unsigned kind, const std::string& source) {
    const std::string whole = "#version 300 es\nprecision highp float;\nprecision highp int;\n" + source;
    const char* text = whole.c_str();
    unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        char message[2048] = "";
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        Log::Error("shader ", name, kind == GL_VERTEX_SHADER ? " (vertex): " : " (fragment): ", message);
    }
    return shader;
}

Shader::Shader(std::string name, const std::string& vertex, const std::string& fragment)
    : name(std::move(name)) {
    unsigned parts[] = {Compile(this->name, GL_VERTEX_SHADER, vertex),
                        Compile(this->name, GL_FRAGMENT_SHADER, fragment)};
    program = glCreateProgram();
    for (unsigned part : parts) glAttachShader(program, part);
    glLinkProgram(program);
    int linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) {
        char message[2048] = "";
        glGetProgramInfoLog(program, sizeof message, nullptr, message);
        Log::Error("shader ", this->name, ": ", message);
    }
    for (unsigned part : parts) glDeleteShader(part);
}

// That of an old context went with it: deleting it now would hit another that has its number.
Shader::~Shader() {
    if (context == GraphicsContext::Number()) glDeleteProgram(program);
}

void Shader::Use() const { glUseProgram(program); }

void Shader::BindBlock(const char* block, unsigned slot) {
    unsigned index = glGetUniformBlockIndex(program, block);
    if (index != GL_INVALID_INDEX) glUniformBlockBinding(program, index, slot);
}

int Shader::Location(const char* uniform) {
    auto [entry, isNew] = locations.try_emplace(uniform, -1);
    if (isNew) entry->second = glGetUniformLocation(program, uniform);
    return entry->second;
}

void Shader::Set(const char* uniform, int value) { glUniform1i(Location(uniform), value); }
void Shader::Set(const char* uniform, float value) { glUniform1f(Location(uniform), value); }
void Shader::Set(const char* uniform, const Vec2& value) { glUniform2fv(Location(uniform), 1, &value.x); }
void Shader::Set(const char* uniform, const Vec3& value) { glUniform3fv(Location(uniform), 1, &value.x); }
void Shader::Set(const char* uniform, const Vec4& value) { glUniform4fv(Location(uniform), 1, &value.x); }
void Shader::Set(const char* uniform, const Color& value) { glUniform4fv(Location(uniform), 1, &value.r); }
void Shader::Set(const char* uniform, const Mat4& value) {
    glUniformMatrix4fv(Location(uniform), 1, GL_FALSE, &value[0][0]);
}
