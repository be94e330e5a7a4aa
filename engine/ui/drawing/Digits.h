#pragma once

#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/sprites/Sprite.h"

#include <string>

// A number written with sprites: those in a folder whose names are the characters, "0" to "9".
class Digits : public Graphic {
public:
    Digits() { takesPointer = false; }

    void SetSprites(const std::string& folder);
    const std::string& SpriteFolder() const { return folder; }
    const std::string& Text() const { return text; }
    void SetText(const std::string& value);   // characters without a sprite are left out
    void SetNumber(int value) { SetText(std::to_string(value)); }
    float Height() const { return height; }
    void SetHeight(float value);   // of the sprites, in canvas units
    float Width() const;

    void Build(UIMesh& mesh, const Box& box, float pixels) override;

private:
    std::vector<Sprite> Find() const;

    std::string folder, text;
    float height = 60;
};
