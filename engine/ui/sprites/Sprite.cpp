/*
 * Hands out sprites as light handles: a path and a shared pointer to the source that holds the
 * pixels or shapes. Equal paths share one source through a map, while a sprite made from a picture
 * gets a source of its own that stays outside it.
 */
#include "engine/ui/sprites/Sprite.h"

#include "engine/Log.h"
#include "engine/ui/sprites/SpriteSource.h"

static std::map<std::string, std::shared_ptr<SpriteSource>> known;

// Both caches go together, or a reload would use the old file data. Sprites that exist keep their
// old source.
void Sprites::Forget() {
    known.clear();
    SpriteSource::ForgetFiles();
}

Sprite::Sprite(const std::string& path) : path(path) {
    if (path.empty()) return;
    auto [entry, isNew] = known.try_emplace(path);
    // A failed load stays in the map as null, so it isn't searched again until Forget.
    if (isNew) entry->second = SpriteSource::Load(path);
    source = entry->second;
    if (!source) Log::ErrorOnce("there is no sprite '" + path + "'");
}

Sprite::Sprite(const Picture& picture, const Vec2& pivot) : source(SpriteSource::Of(picture, pivot)) {}

std::vector<Sprite> Sprite::AllIn(const std::string& folder) {
    std::vector<Sprite> all;
    for (const std::string& path : SpriteSource::PathsIn(folder)) all.emplace_back(path);
    return all;
}

std::string Sprite::Name() const { return path.substr(path.rfind('/') + 1); }
Vec2 Sprite::Size() const { return source ? source->size : Vec2(0); }
Vec2 Sprite::Pivot() const { return source ? source->pivot : Vec2(0.5f); }
Edges Sprite::Border() const { return source ? source->border : Edges{}; }
bool Sprite::Find(const Vec2& pixels, Image& image) const { return source && source->Find(pixels, image); }

bool Converter<Sprite>::Read(const Value& value, Sprite& out, Reader& reader) {
    if (!value.IsText()) return reader.Expected("the path of a sprite", value);
    out = Sprite(value.AsText());
    return true;
}

Value Converter<Sprite>::Write(const Sprite& from) { return from.Path(); }
