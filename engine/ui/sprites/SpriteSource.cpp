/*
 * Turns a path into a source of pixels or shapes, and later that source into a place in a texture
 * for a wanted size. Load tries picture files first and then looks for a description in the JSON
 * files, which Read turns into shapes, those of used sprites copied in. Find draws the source when
 * a size is first asked for, into the shared atlas or, if it is large, into a texture of its own.
 * File data is kept until ForgetFiles, and places in the atlas hold only for one generation of it.
 */
#include "engine/ui/sprites/SpriteSource.h"

#include "engine/Log.h"
#include "engine/Type.h"
#include "engine/graphics/Texture.h"
#include "engine/runtime/DataFile.h"
#include "engine/ui/sprites/SpriteAtlas.h"

namespace {

const std::string folder = "sprites/";

struct DrawnSprite {
    Vec2 size{64, 64};
    Edges border;
    Vec2 pivot{0.5f};
    std::vector<SpriteShape> shapes;
    std::string characters;
};
REGISTER_RECORD(DrawnSprite) {
    Field("size", &DrawnSprite::size);
    Field("border", &DrawnSprite::border);
    Field("pivot", &DrawnSprite::pivot);
    Field("shapes", &DrawnSprite::shapes);
    Field("characters", &DrawnSprite::characters);
}

// Files are read once; a sprite of its own has "shapes", others are groups of named ones.
std::map<std::string, Value> files;

const Value& FileData(const std::string& path) {
    auto [entry, isNew] = files.try_emplace(path);
    // A file that doesn't exist leaves an empty value behind, so its absence is remembered too.
    // The reference stays good while other files are added, but not past ForgetFiles.
    if (isNew && AssetExists(path)) entry->second = LoadData(path);
    return entry->second;
}

// One description for several characters: the text "*" stands for each.
Value ForCharacter(const Value& file, const std::string& character) {
    const std::string& all = file["characters"].AsText();
    if (character.empty() || all.find(character) == std::string::npos) return {};
    Value::List shapes = file["shapes"].AsList();
    for (Value& shape : shapes) {
        // Only a text that is exactly "*" is replaced; one that merely contains it stays as it is.
        if (shape["text"].AsText() == "*") shape.Set("text", character);
    }
    Value description = file;
    description.Set("shapes", Value(std::move(shapes)));
    return description;
}

// The description of "a/b/c" stands in a/b/c.json, or in a/b.json as "c", or in a.json as "b/c".
Value FindDescription(const std::string& path, std::string& file) {
    file = folder + path + ".json";
    const Value& own = FileData(file);
    // A file with "characters" is a group even though it has "shapes", so it is no sprite under
    // its own path.
    if (own.Has("shapes") && !own.Has("characters")) return own;
    // The slash moves left, so the file nearest to the full path wins. A slash at 0 must end the
    // loop: slash - 1 would wrap around and rfind would find the last slash again, without end.
    for (size_t slash = path.rfind('/'); slash != std::string::npos && slash > 0;
         slash = path.rfind('/', slash - 1)) {
        file = folder + path.substr(0, slash) + ".json";
        const Value& group = FileData(file);
        std::string name = path.substr(slash + 1);
        Value member = group.Has("characters") ? ForCharacter(group, name) : group[name];
        if (!member.IsNone()) return member;
    }
    return {};
}

std::shared_ptr<SpriteSource> Read(const Value& description, const std::string& file) {
    DrawnSprite drawn;
    Reader reader;
    reader.source = file;
    Converter<DrawnSprite>::Read(description, drawn, reader);
    auto source = std::make_shared<SpriteSource>();
    source->size = glm::max(drawn.size, Vec2(1));
    source->border = drawn.border;
    source->pivot = drawn.pivot;
    for (SpriteShape& shape : drawn.shapes) {
        if (shape.use.empty()) {
            source->shapes.push_back(std::move(shape));
            continue;
        }
        constexpr int deepest = 8;
        // Load calls Read again for a used sprite, so the count is static to span the nested
        // calls. Loads run at depths 1 to 7 and the eighth gives null, which ends a sprite that
        // uses itself.
        static int depth = 0;
        ++depth;
        std::shared_ptr<SpriteSource> used = depth < deepest ? SpriteSource::Load(shape.use) : nullptr;
        --depth;
        if (!used) {
            reader.Mistake(description, "there is no sprite '" + shape.use + "', or it uses itself");
            continue;
        }
        // Parts keep the coordinates of the used sprite and are only shifted; its size, border and
        // pivot are not taken over. Opacities multiply: 0.5 within 0.5 gives 0.25.
        for (SpriteShape part : used->shapes) {
            part.opacity *= shape.opacity;
            part.move += shape.move;
            bool isWhite = part.fill.colors == std::vector{White};
            // Only a fill of plain white takes the new colour; gradients and other colours keep
            // theirs.
            if (isWhite && !shape.fill.colors.empty()) part.fill = shape.fill;
            source->shapes.push_back(std::move(part));
        }
    }
    return source;
}

// Averages the pixels that fall together; a larger picture is only stretched when it is drawn.
Picture Shrink(const Picture& picture, int width, int height) {
    Picture small{width, height, std::vector<uint8_t>(size_t(4) * width * height)};
    for (int y = 0; y < height; ++y) {
        // Each target row covers a run of source rows without gaps or overlap: 5 rows shrunk to 2
        // give rows 0 to 1 and 2 to 4. The max keeps at least one row, so count can't be 0.
        int fromY = y * picture.height / height, toY = std::max((y + 1) * picture.height / height, fromY + 1);
        for (int x = 0; x < width; ++x) {
            int fromX = x * picture.width / width, toX = std::max((x + 1) * picture.width / width, fromX + 1);
            int sums[4] = {0, 0, 0, 0}, count = (toX - fromX) * (toY - fromY);
            for (int row = fromY; row < toY; ++row) {
                const uint8_t* pixel = &picture.pixels[size_t(4) * (row * picture.width + fromX)];
                // The remainder picks the channel. Since colours are already multiplied by alpha,
                // transparent pixels add no colour of their own to the average.
                for (int i = 0; i < (toX - fromX) * 4; ++i) sums[i % 4] += pixel[i];
            }
            for (int part = 0; part < 4; ++part) {
                small.pixels[size_t(4) * (y * width + x) + part] = static_cast<uint8_t>(sums[part] / count);
            }
        }
    }
    return small;
}

}   // namespace

Atlas& SpriteAtlas() {
    static Atlas atlas(4);
    return atlas;
}

std::shared_ptr<SpriteSource> SpriteSource::Of(const Picture& picture, const Vec2& pivot) {
    auto source = std::make_shared<SpriteSource>();
    source->size = {picture.width, picture.height};
    source->pivot = pivot;
    source->picture = picture;
    std::vector<uint8_t>& pixels = source->picture.pixels;
    for (size_t i = 0; i + 3 < pixels.size(); i += 4) {
        for (size_t part = 0; part < 3; ++part) {
            // Adding 127 rounds to the nearest value: 201 at alpha 128 gives 25855 / 255 = 101,
            // where plain division would give 100. Alpha itself stays unchanged.
            pixels[i + part] = static_cast<uint8_t>((pixels[i + part] * pixels[i + 3] + 127) / 255);
        }
    }
    return source;
}

std::shared_ptr<SpriteSource> SpriteSource::Load(const std::string& path) {
    // A PNG file comes before a JPEG one, and both come before a description of the same path.
    for (const char* ending : {".png", ".jpg"}) {
        std::string file = folder + path + ending;
        if (AssetExists(file)) return Of(Picture::Load(AssetFolder() + "/" + file), Vec2(0.5f));
    }
    std::string file;
    Value description = FindDescription(path, file);
    return description.IsNone() ? nullptr : Read(description, file);
}

void SpriteSource::ForgetFiles() { files.clear(); }

std::vector<std::string> SpriteSource::PathsIn(const std::string& within) {
    std::vector<std::string> paths;
    const Value& group = FileData(folder + within + ".json");
    if (group.Has("characters")) {
        for (char name : group["characters"].AsText()) paths.push_back(within + "/" + name);
    } else {
        for (auto& [name, member] : group.AsMap()) paths.push_back(within + "/" + name);
    }
    for (const char* ending : {".png", ".jpg", ".json"}) {
        for (const std::string& file : ListAssets(folder + within, ending)) {
            // Cuts the folder and the ending off: "sprites/icons/sword.png" becomes "icons/sword".
            std::string path =
                file.substr(folder.size(), file.size() - folder.size() - std::string(ending).size());
            // Another slash behind the folder's own means a deeper folder, whose files are left
            // out.
            if (path.find('/', within.size() + 1) == std::string::npos) paths.push_back(path);
        }
    }
    return paths;
}

Picture SpriteSource::Draw(int width, int height) const {
    return picture.IsEmpty() ? DrawShapes(shapes, size, width, height) : Shrink(picture, width, height);
}

bool SpriteSource::Find(const Vec2& pixels, Sprite::Image& image) {
    constexpr int largestDrawing = 1024, largestShared = 640;
    int width = std::max(static_cast<int>(std::lround(pixels.x)), 1);
    int height = std::max(static_cast<int>(std::lround(pixels.y)), 1);
    // A picture is never drawn with more pixels than it has, and a drawing stops at 1024 on each
    // side. The sides are capped separately.
    int mostWide = picture.IsEmpty() ? largestDrawing : picture.width;
    int mostHigh = picture.IsEmpty() ? largestDrawing : picture.height;
    width = std::min(width, mostWide);
    height = std::min(height, mostHigh);
    if (width > largestShared || height > largestShared) {
        // Only the last large size is kept, so two sizes in turn draw anew each time. Images
        // handed out before hold their texture through the shared pointer.
        if (!large || large->Width() != width || large->Height() != height) {
            large = std::make_shared<Texture>(Draw(width, height));
        }
        image = {UIMesh::From::Picture, {{0, 1}, {1, 0}}, large};
        return true;
    }
    // A new generation makes the remembered places worthless, so all sizes are drawn again when
    // asked for.
    if (generation != SpriteAtlas().Generation()) {
        generation = SpriteAtlas().Generation();
        drawn.clear();
    }
    auto found = drawn.find({width, height});
    if (found == drawn.end()) {
        Atlas::Place place;
        // Nothing is stored on failure, so the next call tries again.
        if (!SpriteAtlas().Add(width, height, Draw(width, height).pixels.data(), place)) return false;
        found = drawn.emplace(std::pair(width, height), place).first;
    }
    const Atlas::Place& place = found->second;
    // Texture rows run downward, so the lower left corner takes the larger y.
    image = {UIMesh::From::Sprites,
             {{place.x, place.y + place.height}, {place.x + place.width, place.y}},
             nullptr};
    return true;
}
