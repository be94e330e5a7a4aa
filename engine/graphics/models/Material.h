#pragma once

#include "engine/Convert.h"

#include <memory>
#include <string>
#include <string_view>

class Texture;

// The ways in which a surface is drawn. In code and data they go by name, in any letter case.
enum class Shading {
    Lit,
    Unlit,
    EmissionBrightCycle,    // lit, its own light swells and fades
    OcclusionTransparent,   // lit and see-through, for what hides the player
    Afterimage,             // a ghost: strongest at its outline
    Flash,                  // light over whatever the surface looked like before
};

// How a surface looks. Shared ones are files assets/materials/<name>.json and change for all that use them;
// a renderer can have its own copy.
class Material {
public:
    Shading shading = Shading::Lit;
    Color color;              // transparent when its alpha is below 1
    Color emission = Black;   // light of its own, may be above 1
    float glow = 0;           // how much of its own colour shines in addition
    float shine = 0;          // 0 dull, 1 polished metal
    std::shared_ptr<Texture> texture;
    Vec2 textureScale{1, 1};
    Vec2 textureOffset{0, 0};

    // The shared one of that name; an unknown name gives a white one and a log line.
    static std::shared_ptr<Material> Find(const std::string& name);

    // Colours by the names that effects and data use: _BaseColor, _Color and _TintColor; _EmissionColor and
    // _EmissiveColor.
    bool HasColor(std::string_view property) const;
    Color GetColor(std::string_view property) const;
    void SetColor(std::string_view property, const Color& value);
    // False and a log line when there is none of that name.
    bool SetShader(std::string_view name);
    std::string ShaderName() const;

    // Shared ones go back to what their files say, for the end of a scene that has changed them.
    void Restore();
    static void RestoreAll();

    bool IsTransparent() const {
        return color.a < 1 || shading == Shading::OcclusionTransparent || shading == Shading::Afterimage;
    }
    const std::string& Name() const { return name; }   // empty for those made in code

private:
    friend class MeshRenderer;
    void Read();

    Ref<Referable> owner;   // the renderer whose own it is

    std::string name;
};

using MaterialPointer = std::shared_ptr<Material>;

// In data files the name of a shared one, or its fields in place: { "color": "steel", "shine": 0.5 }.
template <>
struct Converter<MaterialPointer> : NoReferences {
    static bool Read(const Value& value, MaterialPointer& out, Reader& reader);
    static Value Write(const MaterialPointer& from);
};
