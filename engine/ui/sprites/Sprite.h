#pragma once

#include "engine/Convert.h"
#include "engine/ui/Box.h"
#include "engine/ui/drawing/UIMesh.h"

#include <memory>
#include <string>
#include <vector>

struct Picture;
class SpriteSource;

// A picture for the UI, named by its path below assets/sprites without an ending: a PNG or JPEG file, or a
// drawing of simple shapes that is sharp at every size. Drawings stand in a file of their own
// (icons/sword.json) or several in one (icons.json with a member "sword"):
//
//     { "size": [64, 64], "border": 20, "shapes": [
//         { "box": [2, 2, 60, 60], "radius": 12, "fill": ["uiRaised", "uiPanel"] },
//         { "circle": [32, 32, 10], "stroke": "uiAccent", "width": 3 } ] }
//
// ShapeDrawing.h lists what a shape may say. A file with "characters": "0123456789" holds one sprite for
// each of them, drawn by the same shapes with the character in place of the text "*".
class Sprite {
public:
    Sprite() = default;
    // A missing one is empty and logged once.
    explicit Sprite(const std::string& path);
    // From a picture made while the game runs.
    explicit Sprite(const Picture& picture, const Vec2& pivot = {0.5f, 0.5f});
    // All below a folder, in the order of their names; those that share a file in the order there.
    static std::vector<Sprite> AllIn(const std::string& folder);

    explicit operator bool() const { return source != nullptr; }
    bool operator==(const Sprite& other) const { return source == other.source && path == other.path; }
    const std::string& Path() const { return path; }
    std::string Name() const;   // the last part of the path
    Vec2 Size() const;          // its own, in canvas units
    Vec2 Pivot() const;
    // The parts at its sides that keep their size while the middle is stretched.
    Edges Border() const;

    // Where its picture for a size in pixels lies. False when there is none.
    struct Image {
        UIMesh::From from = UIMesh::From::Sprites;
        Box texture;   // the lower left corner's place and the upper right one's
        std::shared_ptr<Texture> picture;
    };
    bool Find(const Vec2& pixels, Image& image) const;

private:
    std::string path;
    std::shared_ptr<SpriteSource> source;
};
DECLARE_CONVERTER(Sprite);

namespace Sprites {
void Forget();   // reads all files anew on their next use
}
