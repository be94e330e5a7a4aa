#include "engine/ui/Canvas.h"

#include "engine/input/Input.h"
#include "engine/ui/UITree.h"

#include <epoxy/gl.h>

REGISTER_COMPONENT(Canvas) {
    Order(-100);   // what is created on it asks for sizes
    Field("world", &Canvas::world);
    Field("order", &Canvas::order);
    Field("takesPointer", &Canvas::takesPointer);
}

static std::vector<Ref<Canvas>> canvases;   // in the order in which they came

Canvas::Canvas() : tree(std::make_unique<UITree>()) {}
Canvas::~Canvas() = default;

Vec2 Canvas::ScreenSize() { return Input::ScreenSize(); }

float Canvas::ScaleFactor() {
    Vec2 screen = glm::max(ScreenSize(), Vec2(1));
    return std::min(screen.x / ReferenceWidth, screen.y / ReferenceHeight);
}

std::vector<Canvas*> Canvas::All() {
    std::vector<Canvas*> all;
    for (const Ref<Canvas>& canvas : canvases) {
        if (canvas) all.push_back(canvas.Get());
    }
    std::stable_sort(all.begin(), all.end(), [](Canvas* a, Canvas* b) { return a->order < b->order; });
    return all;
}

void Canvas::Fit() {
    Vec2 size = rect->beyond;
    if (!world) {
        Vec2 screen = ScreenSize();
        size = screen / ScaleFactor();
        object->SetLocalPose({screen * rect->pivot, 0}, NoRotation, Vec3(ScaleFactor()));
    }
    if (rect->size == size) return;
    rect->size = size;
    rect->PlaceBelow();
}

void Canvas::OnCreate() {
    rect = object->GetOrAdd<Rect>();
    if (object->Parent() && object->Parent()->GetAbove<Canvas>()) return;   // then it is a part of that one
    rect->isCanvas = true;
    Fit();
}

void Canvas::OnEnable() {
    if (!rect->isCanvas) return;
    Drawable::OnEnable();
    canvases.push_back(this);
}

void Canvas::OnDisable() {
    Drawable::OnDisable();
    std::erase(canvases, Ref<Canvas>(this));
}

Bounds Canvas::WorldBounds() const {
    if (!world || !rect) return {};
    Box box = rect->LocalBox();
    return Bounds::FromCorners({box.low, 0}, {box.high, 0}).Transformed(object->Matrix());
}

void Canvas::Draw(const DrawView& view) {
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    tree->Draw(*this, view.projection * view.view * object->Matrix());
}
