/*
 * Sizes the own rectangle to the grid first and places the cells afterwards, because their start
 * depends on the room left over in the final size.
 */
#include "engine/ui/layouts/GridLayout.h"

#include "engine/ui/Rect.h"

REGISTER_COMPONENT(GridLayout) {
    Field("cell", &GridLayout::cell);
    Field("spacing", &GridLayout::spacing);
    Field("columns", &GridLayout::columns);
}

bool GridLayout::Arrange(Rect& rect) {
    std::vector<Rect*> items = Items();
    const int count = static_cast<int>(items.size());
    Vec2 step = glm::max(cell + spacing, Vec2(1));
    float room = rect.Size().x - padding.Sum().x;
    // n columns need n * step - spacing, hence the added spacing: a room of 320 with cells of 100
    // and spacing 10 gives 330.01 / 110, so 3 columns.
    int wide = columns > 0 ? columns : std::max(static_cast<int>((room + spacing.x + 0.01f) / step.x), 1);
    int used = std::min(wide, count), rows = (count + wide - 1) / wide;
    Vec2 content = glm::max(step * Vec2(used, rows) - spacing, Vec2(0));
    Vec2 wanted = content + padding.Sum();
    bool changed = Resize(rect, fit, wanted.x, wanted.y);
    Vec2 start = Vec2(padding.left, padding.top) + (rect.Size() - wanted) * Alignment();
    for (int i = 0; i < count; ++i) {
        Rect& item = *items[static_cast<size_t>(i)];
        if (item.Size() != cell) item.SetSize(cell);
        Put(item, rect, start + step * Vec2(i % wide, i / wide));
    }
    return changed;
}
