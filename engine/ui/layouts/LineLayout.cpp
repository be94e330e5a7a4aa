/*
 * Lays children out along one axis in two runs: the first stretches and measures them, the second
 * places them. Between the two the own rectangle takes its new size, since the start of the line
 * depends on it. One routine serves rows and columns because sizes are indexed with `along` and
 * `across`.
 */
#include "engine/ui/layouts/LineLayout.h"

#include "engine/ui/Rect.h"

REGISTER_COMPONENT(LineLayout) {
    Field("spacing", &LineLayout::spacing);
    Field("stretch", &LineLayout::stretch);
}
REGISTER_COMPONENT(RowLayout) {}
REGISTER_COMPONENT(ColumnLayout) {}

bool LineLayout::Arrange(Rect& rect) {
    const int along = Axis(), across = 1 - along;
    std::vector<Rect*> items = Items();
    Vec2 inner = rect.Size() - padding.Sum();
    bool changed = false;
    float length = items.empty() ? 0 : spacing * static_cast<float>(items.size() - 1), width = 0;
    for (Rect* item : items) {
        Vec2 size = item->Size();
        if (stretch && size[across] != inner[across]) {
            size[across] = inner[across];
            item->SetSize(size);
            changed = true;   // what it holds may need another height now
        }
        length += size[along];
        width = std::max(width, size[across]);
    }
    Vec2 content;
    content[along] = length;
    content[across] = width;
    Vec2 wanted = content + padding.Sum();
    // Resize stands first so that `||` can't skip it when a child has already changed.
    changed = Resize(rect, fit, wanted.x, wanted.y) || changed;
    // Read again, as Resize may have changed the size.
    inner = rect.Size() - padding.Sum();

    Vec2 start{padding.left, padding.top};
    float place = start[along] + (inner[along] - length) * Alignment()[along];
    for (Rect* item : items) {
        Vec2 size = item->Size(), corner;
        corner[along] = place;
        corner[across] = start[across] + (inner[across] - size[across]) * Alignment()[across];
        Put(*item, rect, corner);
        place += size[along] + spacing;
    }
    return changed;
}
