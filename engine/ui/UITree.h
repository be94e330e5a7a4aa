#pragma once

#include "engine/Component.h"
#include "engine/ui/drawing/UIPainter.h"

#include <vector>

class Canvas;
class Graphic;
class Rect;

// What of a canvas shows, in drawing order: worked out once a frame, then used for drawing and for finding
// what lies under the pointer.
class UITree {
public:
    struct Element {
        Ref<Graphic> graphic;
        Box box;
        float alpha;
        bool takesPointer;
        ClipArea clip;
    };

    // Brings all rectangles, rows, columns and grids up to date.
    void Layout(Canvas& canvas);
    void Draw(Canvas& canvas, const Mat4& toClip);
    // The topmost object that takes the pointer there.
    Ref<SceneObject> Find(const Vec2& screenPoint) const;
    const std::vector<Element>& Elements() const { return elements; }

private:
    struct State {
        const Rect* rect = nullptr;   // the nearest one above
        float alpha = 1;
        bool takesPointer = true;
        ClipArea clip;
    };

    bool Arrange(SceneObject& object, Rect* above);
    void Collect(SceneObject& object, State state);

    Mat4 fromWorld{1};   // to the canvas that is painted: pixels, or units of a canvas in the world
    std::vector<Element> elements;
    std::vector<std::pair<SceneObject*, State>> inFront;   // drawn after the rest; only while collecting
};
