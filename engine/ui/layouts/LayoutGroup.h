#pragma once

#include "engine/Component.h"
#include "engine/ui/Box.h"
#include "engine/ui/layouts/Arranger.h"

#include <string>

// Base of what places its active children one after the other. Those whose rectangle says
// `outsideLayout` stay where they are.
class LayoutGroup : public Component, public Arranger {
public:
    Edges padding;
    Fit fit = Fit::None;   // sides of the own rectangle that follow the children
    // Where the children stand when there is room left: "top left", "center", "right" ...
    std::string align = "top left";

    // Places the children now instead of before the next drawing.
    void RebuildNow();
    bool IsArranging() const override { return IsRunning(); }

protected:
    std::vector<Rect*> Items() const;
    // The part of free room before the first item: 0, 0.5 or 1; from the left and from the top.
    Vec2 Alignment() const;
    // Puts the item's upper left corner there, seen from the upper left corner of `rect`.
    static void Put(Rect& item, const Rect& rect, const Vec2& corner);
};
