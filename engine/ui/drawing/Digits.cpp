/*
 * Draws the digits of a text as a centred row of sprites, all of the same height. Find looks the
 * sprites up anew for both measuring and building, and Build notes the fields it used so that
 * HasChanged can tell when they differ.
 */
#include "engine/ui/drawing/Digits.h"

REGISTER_COMPONENT(Digits) {
    Field("sprites", &Digits::sprites);
    Field("text", &Digits::text);
    Field("height", &Digits::height);
    Operation("SetNumber", &Digits::SetNumber);
}

bool Digits::HasChanged() const {
    return text != builtText || sprites != builtSprites || height != builtHeight;
}

std::vector<Sprite> Digits::Find() const {
    std::vector<Sprite> found;
    for (char character : text) {
        if (character < '0' || character > '9') continue;
        if (Sprite sprite(sprites + "/" + character); sprite) found.push_back(sprite);
    }
    return found;
}

static float WidthAt(const Sprite& sprite, float height) {
    // Keeps the sprite's proportions: one of 30 by 40 is 45 wide at height 60.
    return sprite.Size().x * height / sprite.Size().y;
}

float Digits::Width() const {
    float width = 0;
    for (const Sprite& sprite : Find()) width += WidthAt(sprite, height);
    return width;
}

void Digits::Build(UIMesh& mesh, const Box& box, float pixels) {
    builtText = text;
    builtSprites = sprites;
    builtHeight = height;
    Vec2 corner = box.Center() - Vec2(Width(), height) * 0.5f;
    for (const Sprite& sprite : Find()) {
        Vec2 size{WidthAt(sprite, height), height};
        Sprite::Image image;
        if (sprite.Find(size * pixels, image))
            mesh.AddBox({corner, corner + size}, image.texture, image.from);
        // A sprite that gives no image still takes up its width, so the row stays centred.
        corner.x += size.x;
    }
}
