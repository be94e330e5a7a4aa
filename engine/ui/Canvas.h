#pragma once

#include "engine/graphics/Drawable.h"
#include "engine/ui/Rect.h"

#include <memory>

class UITree;

// The root of a tree of rectangles. On the screen it is 1080 units high and as wide as the screen's shape
// makes it, but never narrower than 1920: on a tablet it is higher instead. In the world it is as large as
// its rectangle, at its object's pose; its front looks toward -z, and a scale of 0.01 makes a hundred units a
// metre.
class Canvas : public Drawable {
public:
    bool world = false;
    int order = 0;              // of canvases on the screen: higher ones lie in front
    bool takesPointer = true;   // off while a scene loads, for example; submit still works

    static constexpr float ReferenceWidth = 1920;
    static constexpr float ReferenceHeight = 1080;
    // Pixels a unit.
    static float ScaleFactor();
    static Vec2 ScreenSize();

    Rect& GetRect() const { return *rect; }
    UITree& Tree() const { return *tree; }
    // All that are on, those in front last.
    static std::vector<Canvas*> All();
    // Takes over the size of the screen.
    void Fit();

    Canvas();
    ~Canvas() override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    // As a part of the world.
    Bounds WorldBounds() const override;
    void Draw(const DrawView& view) override;
    bool IsIn(Pass pass) const override { return world && pass == Pass::Transparent; }

private:
    Ref<Rect> rect;
    std::unique_ptr<UITree> tree;
};
