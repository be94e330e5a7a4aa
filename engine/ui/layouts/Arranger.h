#pragma once

class Rect;

// Which sides of its rectangle something sets by what it holds.
enum class Fit { None, Width, Height, Both };

// A component that sets sizes and places when the UI is laid out, before the objects above it do the same.
class Arranger {
public:
    virtual ~Arranger() = default;
    virtual bool IsArranging() const = 0;
    // True when the size of its rectangle has changed.
    virtual bool Arrange(Rect& rect) = 0;

protected:
    // Applies the sides that `fit` names.
    static bool Resize(Rect& rect, Fit fit, float width, float height);
};
