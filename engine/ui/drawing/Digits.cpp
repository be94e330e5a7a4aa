#include "engine/ui/drawing/Digits.h"

REGISTER_COMPONENT(Digits) {
    Property("sprites", &Digits::SpriteFolder, &Digits::SetSprites);
    Property("text", &Digits::Text, &Digits::SetText);
    Property("height", &Digits::Height, &Digits::SetHeight);
    Operation("SetNumber", &Digits::SetNumber);
}

void Digits::SetSprites(const std::string& value) {
    folder = value;
    Rebuild();
}

void Digits::SetText(const std::string& value) {
    if (text == value) return;
    text = value;
    Rebuild();
}

void Digits::SetHeight(float value) {
    height = value;
    Rebuild();
}

std::vector<Sprite> Digits::Find() const {
    std::vector<Sprite> sprites;
    for (char character : text) {
        Sprite sprite = character >= '0' && character <= '9' ? Sprite(folder + "/" + character) : Sprite();
        if (sprite) sprites.push_back(sprite);
    }
    return sprites;
}

static float WidthAt(const Sprite& sprite, float height) {
    return sprite.Size().x * height / sprite.Size().y;
}

float Digits::Width() const {
    float width = 0;
    for (const Sprite& sprite : Find()) width += WidthAt(sprite, height);
    return width;
}

void Digits::Build(UIMesh& mesh, const Box& box, float pixels) {
    Vec2 corner = box.Center() - Vec2(Width(), height) * 0.5f;
    for (const Sprite& sprite : Find()) {
        Vec2 size{WidthAt(sprite, height), height};
        Sprite::Image image;
        if (sprite.Find(size * pixels, image))
            mesh.AddBox({corner, corner + size}, image.texture, image.from);
        corner.x += size.x;
    }
}
