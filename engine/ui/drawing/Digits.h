#pragma once

#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/sprites/Sprite.h"

#include <string>

// A number written with sprites: those in a folder whose names are the characters, "0" to "9".
class Digits : public Graphic {
public:
    std::string sprites;   // the folder
    std::string text;      // other characters are left out
    float height = 60;     // of the sprites, in canvas units

    Digits() { takesPointer = false; }

    void SetNumber(int value) { text = std::to_string(value); }
    float Width() const;

    void Build(UIMesh& mesh, const Box& box, float pixels) override;
    bool HasChanged() const override;

private:
    std::vector<Sprite> Find() const;

    std::string builtSprites, builtText;
    float builtHeight = 0;
};
