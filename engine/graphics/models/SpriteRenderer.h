#pragma once

#include "engine/graphics/Drawable.h"

class Texture;

// A flat picture in the world, in its own colours whatever the light.
//
//     "SpriteRenderer": { "picture": "icons/Heart", "height": 0.5, "pivot": [0.5, 0] }
class SpriteRenderer : public Drawable {
public:
    float height = 1;         // in units; the width follows from the picture
    Vec2 pivot{0.5f, 0.5f};   // the point of the picture that lies on the object; (0, 0) is the lower left
    Color color;
    bool facesCamera = false;   // or lies in the object's x-y plane, seen from -z
    bool flipped = false;       // left and right

    void SetPicture(const std::string& path);   // of the assets; empty shows nothing
    const std::string& PicturePath() const { return path; }
    void SetTexture(std::shared_ptr<Texture> value);
    const std::shared_ptr<Texture>& GetTexture() const { return texture; }
    void SetColor(const Color& value) { color = value; }

    Bounds WorldBounds() const override;
    void Draw(const DrawView& view) override;
    bool IsIn(Pass pass) const override { return pass == Pass::Transparent; }

private:
    // From a square around the origin to the picture's place.
    Mat4 Placing(const Mat4& object) const;

    std::string path;
    std::shared_ptr<Texture> texture;
};
