/*
 * Computes the size of a UI rectangle and the local position of its object from anchors, pivot and
 * the rectangle above, and converts points between rectangles, world and screen. Place does the
 * arithmetic; Refresh runs it from the top down to this rectangle, and PlaceBelow hands a new size
 * on to the children. `placed` keeps the local position last written here, so a different one on
 * the object means that other code has moved it. The setters of position, pivot and anchors
 * therefore call Refresh first, then change their fields and call Changed.
 */
#include "engine/ui/Rect.h"

#include "engine/Log.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/Canvas.h"

#include <sstream>

// Reading "at" gives an empty string, which SetAt ignores, so writing it back leaves the anchors
// alone.
REGISTER_COMPONENT(Rect) {
    // What comes later changes details of `at`.
    Property(
        "at", [](Rect&) { return std::string(); }, &Rect::SetAt);
    Property(
        "anchors", [](Rect& rect) { return Vec4(rect.AnchorMin(), rect.AnchorMax()); },
        [](Rect& rect, const Vec4& both) {
            rect.SetAnchors({both.x, both.y}, {both.z, both.w});
        });
    Property("pivot", &Rect::Pivot, &Rect::SetPivot);
    Property("size", &Rect::SizeBeyondAnchors, &Rect::SetSizeBeyondAnchors);
    Property(
        "width", [](Rect& rect) { return rect.SizeBeyondAnchors().x; },
        [](Rect& rect, float value) {
            rect.SetSizeBeyondAnchors({value, rect.SizeBeyondAnchors().y});
        });
    Property(
        "height", [](Rect& rect) { return rect.SizeBeyondAnchors().y; },
        [](Rect& rect, float value) {
            rect.SetSizeBeyondAnchors({rect.SizeBeyondAnchors().x, value});
        });
    Property("margins", &Rect::Margins, &Rect::SetMargins);
    // Place compares this with the object's position; a copy without it would look as if somebody
    // had moved it.
    Field("placed", &Rect::placed);
    Property("position", &Rect::AnchoredPosition, &Rect::SetAnchoredPosition);
    // Listed after the sizes and margins, whose setters turn it on, so that the stored value has
    // the last word.
    Field("hasSize", &Rect::hasSize);
    Field("outsideLayout", &Rect::outsideLayout);
}

void Rect::OnCreate() { Refresh(); }

// --- Above and below

Rect* Rect::Above() const {
    // A canvas ends the climb, so nothing above it affects the places below.
    if (isCanvas) return nullptr;
    for (SceneObject* at = object->Parent(); at; at = at->Parent()) {
        if (Rect* found = at->Get<Rect>().Get()) return found;
    }
    return nullptr;
}

Canvas* Rect::FindCanvas() const {
    for (const Rect* at = this; at; at = at->Above()) {
        if (at->isCanvas) return at->Get<Canvas>().Get();
    }
    return nullptr;
}

void Rect::Refresh() {
    Rect* parent = Above();
    if (parent) parent->Refresh();
    Place(parent);
}

// `reference` is the anchor point seen from the parent's pivot. With a parent of 800 x 600 and
// pivot (0.5, 0.5), "top right" gives (1 - 0.5) * (800, 600) = (400, 300), and a position of (-40,
// -40) puts the object at (360, 260).
void Rect::Place(const Rect* parent) {
    if (isCanvas) return;
    Vec2 reference{0}, newSize = beyond;
    if (parent) {
        newSize += (anchorMax - anchorMin) * parent->size;
        reference = (glm::mix(anchorMin, anchorMax, pivot) - parent->pivot) * parent->size;
    }
    const Vec3& local = object->LocalPosition();
    if (Vec2(local) != placed) position = Vec2(local) - reference;   // somebody moved the object
    placed = reference + position;
    if (Vec2(local) != placed) object->SetLocalPosition({placed, local.z});
    // Children depend on this size and pivot but not on the position, so a mere move stops here.
    if (newSize == size) return;
    size = newSize;
    PlaceBelow();
}

// Rectangles below a child without one are not reached; they catch up in their own Refresh, which
// climbs past such objects.
void Rect::PlaceBelow() {
    for (SceneObject* child : object->ChildList()) {
        if (Rect* rect = child->Get<Rect>().Get()) rect->Place(this);
    }
}

void Rect::Changed() {
    if (isCanvas) {
        Get<Canvas>()->Fit();
    } else {
        Place(Above());
    }
}

// --- Anchors, size and position

void Rect::SetAt(const std::string& words) {
    if (words.empty()) return;
    std::istringstream stream(words);
    bool fill = false, known = true;
    float x = -1, y = -1;   // unnamed
    for (std::string word; stream >> word;) {
        if (word == "fill") {
            fill = true;
        } else if (word == "left" || word == "right") {
            x = word == "right";
        } else if (word == "top" || word == "bottom") {
            y = word == "top";
        } else {
            known = known && word == "center";
        }
    }
    // One unknown word rejects the whole text before any field has changed.
    if (!known) {
        Log::Error(Describe(), ": '", words,
                   "' is no place; expected center, left, right, top, bottom, fill");
        return;
    }
    Refresh();
    // A negative `named` means that no word chose this axis. "fill top" thus gives x anchors 0 and
    // 1 with pivot 0.5 and no extra size, while both y anchors and the y pivot become 1 and the
    // height stays.
    auto setAxis = [&](int axis, float named) {
        bool filled = fill && named < 0;
        anchorMin[axis] = filled ? 0 : named < 0 ? 0.5f : named;
        anchorMax[axis] = filled ? 1 : anchorMin[axis];
        pivot[axis] = named < 0 ? 0.5f : named;
        if (!filled) return;
        beyond[axis] = 0;
        hasSize = true;
    };
    setAxis(0, x);
    setAxis(1, y);
    position = {0, 0};
    Changed();
    // Place stops early when the size is the same, but the children's places also depend on the
    // pivot set above.
    PlaceBelow();
}

Vec2 Rect::Size() const {
    const_cast<Rect*>(this)->Refresh();
    return size;
}

void Rect::SetSize(const Vec2& value) {
    Refresh();
    // `size - beyond` is the share that comes from the anchors. Filling a parent 800 wide with -40
    // beyond makes 760; asking for 700 stores 700 - 800 = -100.
    SetSizeBeyondAnchors(value - (size - beyond));
}

void Rect::SetSizeBeyondAnchors(const Vec2& value) {
    hasSize = true;
    if (beyond == value) return;
    // No Refresh is needed before this: `reference` does not depend on `beyond`, so Place still
    // recognizes a moved object correctly.
    beyond = value;
    Changed();
}

Vec2 Rect::AnchoredPosition() const {
    const_cast<Rect*>(this)->Refresh();
    return position;
}

void Rect::SetAnchoredPosition(const Vec2& value) {
    // Without this, Place would find a moved object later and overwrite the new value with the
    // object's own position.
    Refresh();
    if (position == value) return;
    position = value;
    Changed();
}

void Rect::SetPivot(const Vec2& value) {
    if (pivot == value) return;
    Refresh();
    pivot = value;
    Changed();
    PlaceBelow();
}

void Rect::SetAnchors(const Vec2& low, const Vec2& high) {
    if (anchorMin == low && anchorMax == high) return;
    Refresh();
    anchorMin = low;
    anchorMax = high;
    Changed();
}

Vec2 Rect::LowerOffset() const { return AnchoredPosition() - beyond * pivot; }
Vec2 Rect::UpperOffset() const { return AnchoredPosition() + beyond * (1.0f - pivot); }

// The inverse of LowerOffset and UpperOffset. Offsets of 20 and -20 with pivot 0.5 give -40 beyond
// the anchors and position 20 - 20 = 0.
void Rect::SetOffsets(const Vec2& lower, const Vec2& upper) {
    Refresh();
    hasSize = true;
    beyond = upper - lower;
    position = lower + beyond * pivot;
    Changed();
}

Edges Rect::Margins() const {
    Vec2 lower = LowerOffset(), upper = -UpperOffset();
    return {lower.x, upper.y, upper.x, lower.y};
}

void Rect::SetMargins(const Edges& margins) {
    Vec2 lower = LowerOffset(), upper = UpperOffset();
    // Where the anchors coincide, the offsets go back unchanged, so size and position on that axis
    // survive.
    if (anchorMin.x != anchorMax.x) {
        lower.x = margins.left;
        upper.x = -margins.right;
    }
    if (anchorMin.y != anchorMax.y) {
        lower.y = margins.bottom;
        upper.y = -margins.top;
    }
    SetOffsets(lower, upper);
}

// --- Places

Box Rect::LocalBox() const {
    Vec2 now = Size();
    return {-pivot * now, (1.0f - pivot) * now};
}

// All four corners are needed, since a turned rectangle may have its extremes at any of them.
static Box Around(const Box& local, const std::function<Vec2(const Vec2&)>& place) {
    Vec2 first = place(local.low);
    Box around{first, first};
    for (const Vec2& corner : {Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) around.Include(place(local.At(corner)));
    return around;
}

Box Rect::BoxIn(const Rect& other) const {
    const_cast<Rect&>(other).Refresh();
    return Around(LocalBox(), [&](const Vec2& corner) {
        return Vec2(other.object->ToLocal(object->ToWorld({corner, 0})));
    });
}

Box Rect::ScreenBox() const {
    return Around(LocalBox(), [&](const Vec2& corner) { return ToScreen(corner); });
}

static const Camera* CameraFor(const Rect& rect) {
    Canvas* canvas = rect.FindCanvas();
    return canvas && canvas->world ? Camera::Main().Get() : nullptr;
}

Vec2 Rect::ToScreen(const Vec2& localPoint) const {
    const_cast<Rect*>(this)->Refresh();
    Vec3 world = object->ToWorld({localPoint, 0});
    const Camera* camera = CameraFor(*this);
    return Vec2(camera ? camera->ToScreen(world) : world);
}

// On a canvas in the world, the point where the view through the screen point meets the rectangle.
Vec2 Rect::FromScreen(const Vec2& screenPoint) const {
    const_cast<Rect*>(this)->Refresh();
    const Camera* camera = CameraFor(*this);
    // Screen canvases use pixels as world units; the object's own depth keeps the point level with
    // its pivot.
    if (!camera) return Vec2(object->ToLocal({screenPoint, object->Position().z}));
    ViewRay ray = camera->RayThrough(screenPoint);
    Vec3 normal = object->Forward();
    // The distance along the ray is the pivot's distance along the normal divided by this slope.
    // Seen edge-on, the slope nears zero and the division has no usable result.
    float slope = Dot(ray.direction, normal);
    if (std::abs(slope) < 1e-6f) return {0, 0};
    return Vec2(object->ToLocal(ray.origin + ray.direction * (Dot(Position() - ray.origin, normal) / slope)));
}

bool Rect::Contains(const Vec2& screenPoint) const { return LocalBox().Contains(FromScreen(screenPoint)); }

void Rect::SetScreenPosition(const Vec2& pixels) {
    // Settles the rectangles above first; the second Refresh then turns the written position into
    // an anchored one.
    Refresh();
    object->SetPosition({pixels, object->Position().z});
    Refresh();
}
