/*
 * Reads materials from data files and hands out one shared object for each name, so a change to it
 * is seen by all who hold it. Beside each shared object the values from its file are kept, from
 * which Restore and RestoreAll undo such changes. Colours and shaders can also be reached by name,
 * through one lookup for the colours and the registered names of Shading. The converter at the end
 * lets a data file either name a shared material or describe one of its own.
 */
#include "engine/graphics/models/Material.h"

#include "engine/Log.h"
#include "engine/Type.h"
#include "engine/graphics/Texture.h"
#include "engine/runtime/DataFile.h"

#include <map>

// SetShader, ShaderName and the "shader" field all depend on these names, so renaming one changes
// what data files may say.
REGISTER_ENUM(Shading) {
    Member("Lit", Shading::Lit);
    Member("Unlit", Shading::Unlit);
    Member("EmissionBrightCycle", Shading::EmissionBrightCycle);
    Member("OcclusionTransparent", Shading::OcclusionTransparent);
    Member("Afterimage", Shading::Afterimage);
    Member("Flash", Shading::Flash);
}

REGISTER_RECORD(Material) {
    Field("shader", &Material::shading);
    Field("color", &Material::color);
    Field("emission", &Material::emission);
    Field("glow", &Material::glow);
    Field("shine", &Material::shine);
    Property(
        "texture", [](Material&) { return std::string(); },
        [](Material& material, const std::string& path) { material.texture = Texture::Find(path); });
    Field("textureScale", &Material::textureScale);
    Field("textureOffset", &Material::textureOffset);
}

namespace {

struct Shared {
    MaterialPointer material;
    Material start;   // as its file has it
};

std::map<std::string, Shared>& Known() {
    // Made on first use, so it is ready even for calls that come while other globals are being set
    // up. A map leaves its entries in place when others are added, so references to them stay
    // valid.
    static std::map<std::string, Shared> known;
    return known;
}

// HasColor, GetColor and SetColor all ask here, so a further name for a colour has to be added
// only once. The pointer leads into the material itself.
const Color* Property(const Material& material, std::string_view name) {
    if (name == "_BaseColor" || name == "_Color" || name == "_TintColor") return &material.color;
    if (name == "_EmissionColor" || name == "_EmissiveColor") return &material.emission;
    return nullptr;
}

}   // namespace

MaterialPointer Material::Find(const std::string& name) {
    Shared& shared = Known()[name];
    if (!shared.material) {
        // The name comes first because Read makes the path from it. If there is no such file, the
        // material keeps its default values and is still remembered under the name.
        shared.start.name = name;
        shared.start.Read();
        shared.material = std::make_shared<Material>(shared.start);
    }
    return shared.material;
}

void Material::Read() {
    std::string file = "materials/" + name + ".json";
    if (!AssetExists(file)) {
        Log::ErrorOnce("there is no material '" + name + "'");
        return;
    }
    Reader reader;
    reader.source = file;
    Converter<Material>::Read(LoadData(file), *this, reader);
}

void Material::Restore() {
    // A material that was described in place has no name and no stored values, so it stays as it
    // is.
    if (!name.empty()) *this = Known()[name].start;
}

void Material::RestoreAll() {
    // Writes into the shared objects instead of replacing them, so pointers that were handed out
    // see the old values again.
    for (auto& [name, shared] : Known()) *shared.material = shared.start;
}

bool Material::HasColor(std::string_view property) const { return Property(*this, property) != nullptr; }

Color Material::GetColor(std::string_view property) const {
    const Color* color = Property(*this, property);
    // An unknown name gives white without a log line, unlike SetColor.
    return color ? *color : White;
}

void Material::SetColor(std::string_view property, const Color& value) {
    if (const Color* color = Property(*this, property)) {
        *const_cast<Color*>(color) = value;
    } else {
        Log::ErrorOnce("materials have no colour '" + std::string(property) + "'");
    }
}

bool Material::SetShader(std::string_view shader) {
    int64_t value = 0;
    // An unknown name leaves the shading as it was.
    if (!Type::Of<Shading>().EnumValue(std::string(shader), value)) {
        Log::ErrorOnce("there is no shader '" + std::string(shader) + "'");
        return false;
    }
    shading = static_cast<Shading>(value);
    return true;
}

std::string Material::ShaderName() const {
    return Type::Of<Shading>().EnumName(static_cast<int64_t>(shading));
}

bool Converter<MaterialPointer>::Read(const Value& value, MaterialPointer& out, Reader& reader) {
    if (value.IsText()) {
        out = Material::Find(value.AsText());
        return true;
    }
    // Belongs to this one place in the data: it has no name, is not shared, and RestoreAll does
    // not reach it.
    out = std::make_shared<Material>();
    return Converter<Material>::Read(value, *out, reader);
}

Value Converter<MaterialPointer>::Write(const MaterialPointer& from) {
    if (!from) return {};
    // A shared material is written as its name alone, so changes made to it since it was read are
    // not saved.
    return from->Name().empty() ? Converter<Material>::Write(*from) : Value(from->Name());
}
