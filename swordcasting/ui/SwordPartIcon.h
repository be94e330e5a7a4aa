#pragma once

#include "engine/ui/drawing/Graphic.h"

// A sword part as a flat picture of its blocks, with the tip to the right.
class SwordPartIcon : public Graphic {
public:
    SwordPartIcon() { takesPointer = false; }

    void Show(int id);   // nothing for what is no part
    void Build(UIMesh& mesh, const Box& box, float pixels) override;

private:
    int partId = 0;
};
