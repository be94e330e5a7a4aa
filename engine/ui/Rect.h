#pragma once

#include "engine/Component.h"
#include "engine/ui/Box.h"

#include <string>

class Canvas;

// The rectangle of an object of the UI. Its place depends on the rectangle above it:
//
//     "Rect": { "at": "top right", "position": [-40, -40], "size": [400, 80] }
//
// The anchors are points of the parent's rectangle, from (0, 0) at its lower left to (1, 1) at its upper
// right corner. `position` is where the pivot lies, seen from the anchors. On an axis where the two
// anchors stand apart the rectangle grows and shrinks with its parent, and its size here says by how much
// it exceeds them.
//
// On a screen canvas world positions are screen pixels from the lower left corner. Writing the object's
// own position works too and changes the anchored one.
class Rect : public Component {
public:
    bool outsideLayout = false;   // left alone by the row, column or grid above

    // Anchors and pivot in words: "center", "left", "top right" ...; "fill" for all of the parent, "fill
    // top" for a strip along its top, "fill left" ...
    void SetAt(const std::string& words);

    Vec2 Size() const;
    void SetSize(const Vec2& value);   // whatever the anchors are
    void SetWidth(float value) { SetSize({value, Size().y}); }
    void SetHeight(float value) { SetSize({Size().x, value}); }
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(const Vec2& value);
    Vec2 Pivot() const { return pivot; }
    void SetPivot(const Vec2& value);   // the anchored position stays, so the rectangle moves
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(const Vec2& low, const Vec2& high);   // the anchored position stays as a number
    Vec2 SizeBeyondAnchors() const { return beyond; }
    void SetSizeBeyondAnchors(const Vec2& value);
    // From each anchor to its corner, lower left and upper right.
    Vec2 LowerOffset() const;
    Vec2 UpperOffset() const;
    void SetOffsets(const Vec2& lower, const Vec2& upper);
    // The room left to the anchors on filled axes.
    Edges Margins() const;
    void SetMargins(const Edges& margins);

    // --- Places. Local points are seen from the pivot, in canvas units.
    Box LocalBox() const;
    Box BoxIn(const Rect& other) const;   // around its corners, in the other's local space
    Box ScreenBox() const;                // the same in pixels
    Vec2 ToScreen(const Vec2& localPoint) const;
    Vec2 FromScreen(const Vec2& screenPoint) const;
    bool Contains(const Vec2& screenPoint) const;
    // The pivot's place, also when a canvas stands in the world.
    Vec2 ScreenPosition() const { return ToScreen({0, 0}); }
    void SetScreenPosition(const Vec2& pixels);

    // The nearest rectangle above. Objects without one only group what is below them.
    Rect* Above() const;
    Canvas* FindCanvas() const;
    // Takes over what has changed above it or was written to the object. Layout does so in every frame.
    void Refresh();

    void OnCreate() override;

    // The rest is for the toolkit and for copies.
    Vec2 placed{0};          // the local position that the object got from here
    bool hasSize = false;    // whether one was ever set
    bool isCanvas = false;   // then the canvas says how large it is, and the object stands by itself

private:
    friend class Canvas;
    friend class UITree;
    void Place(const Rect* parent);
    void PlaceBelow();
    void Changed();

    Vec2 anchorMin{0.5f}, anchorMax{0.5f};
    Vec2 pivot{0.5f};
    Vec2 position{0};
    Vec2 beyond{100};
    Vec2 size{100};
};
