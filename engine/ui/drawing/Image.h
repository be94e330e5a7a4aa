#pragma once

#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/sprites/Sprite.h"

// From which side an image is filled, or about its middle. Clockwise begins at the top.
enum class FillFrom { Left, Right, Bottom, Top, Clockwise, CounterClockwise };

// A sprite, or a plain colour when none is named. Sprites with a border stretch in the middle alone.
//
//     "Image": { "sprite": "icons/sword", "color": "uiAccent", "fill": 0.7, "fillFrom": "Clockwise" }
class Image : public Graphic {
public:
    Sprite sprite;
    FillFrom fillFrom = FillFrom::Left;
    bool keepShape = false;   // as large as fits with the sprite's own proportions, in the middle

    float Fill() const { return fill; }
    void SetFill(float value);   // 0 to 1
    // Gives the rectangle the sprite's own size.
    void UseOwnSize();

    void Build(UIMesh& mesh, const Box& box, float pixels) override;
    bool HasChanged() const override;

private:
    void AddPiece(UIMesh& mesh, const Box& whole, const Box& place, const Box& texture,
                  UIMesh::From from) const;

    float fill = 1;
    Sprite builtSprite;
    FillFrom builtFrom = FillFrom::Left;
    bool builtShape = false;
    Vec2 drawnPixels{0};   // the size that the sprite was last drawn for
    long drawnFrame = -2;
};
