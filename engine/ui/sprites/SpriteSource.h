#pragma once

#include "engine/graphics/Picture.h"
#include "engine/ui/drawing/Atlas.h"
#include "engine/ui/sprites/ShapeDrawing.h"
#include "engine/ui/sprites/Sprite.h"

#include <map>

// What all sprites of one path share: the picture or the drawing, and how it was drawn so far.
class SpriteSource {
public:
    Vec2 size{0};
    Edges border;
    Vec2 pivot{0.5f};
    std::vector<SpriteShape> shapes;
    Picture picture;   // premultiplied; empty for drawings

    // None when there is no such sprite.
    static std::shared_ptr<SpriteSource> Load(const std::string& path);
    static std::shared_ptr<SpriteSource> Of(const Picture& picture, const Vec2& pivot);
    static void ForgetFiles();
    static std::vector<std::string> PathsIn(const std::string& folder);

    bool Find(const Vec2& pixels, Sprite::Image& image);

private:
    Picture Draw(int width, int height) const;

    std::map<std::pair<int, int>, Atlas::Place> drawn;
    int generation = 0;
    std::shared_ptr<Texture> large;   // one that is too large to share a texture
};
