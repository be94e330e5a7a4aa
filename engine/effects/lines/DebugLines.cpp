/*
 * Add appends to one list, and a drawer, made with the first line and kept across scene changes,
 * turns each line into a two-point ribbon. Lines are not removed while drawing, since further
 * cameras may still need them; the drawer's next OnUpdate does it.
 */
#include "engine/effects/lines/DebugLines.h"

#include "engine/effects/drawing/RibbonBatch.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawable.h"

namespace {

struct DebugLine {
    Vec3 from, to;
    Color color;
    Ref<Camera> only;
    // Told apart from `only`, which is also null once its camera is gone; such a line must not
    // appear everywhere.
    bool forAll;
    long frame;
};

std::vector<DebugLine> lines;
size_t pictured = 0;   // that many were there for the last picture

// Draws the lines in whatever each camera sees.
class DebugLineDrawer : public Drawable {
public:
    Bounds WorldBounds() const override { return lines.empty() ? Bounds() : Bounds{Zero, Vec3(1e6f)}; }
    bool IsIn(Pass pass) const override { return pass == Pass::Transparent; }

    void Draw(const DrawView& view) override {
        constexpr float pixels = 1.5f;
        // With perspective the view is 2 / projection[1][1] high at distance 1. With 1 there and
        // 1000 pixels a pixel is 0.002, so at depth 10 a line is 1.5 * 0.002 * 10 = 0.03 wide.
        float size = 2 / (view.projection[1][1] * view.size.y);   // of a pixel, at distance 1
        RibbonBatch batch(view);
        static std::vector<RibbonBatch::Point> band;
        for (const DebugLine& line : lines) {
            if (!line.forAll && line.only.Get() != view.camera) continue;
            band.clear();
            for (const Vec3& end : {line.from, line.to}) {
                float depth = std::abs(Dot(end - view.position, view.forward));
                // Without perspective a pixel is equally large at every depth.
                if (view.camera->orthographic) depth = 1;
                band.push_back({end, pixels * size * depth, line.color, Zero});
            }
            batch.Add(band, 0);
        }
        batch.Draw();
        pictured = lines.size();
    }

    // First thing in a frame. Lines that were added after the last picture still wait for theirs, but not
    // for long: not every frame is drawn.
    void OnUpdate() override {
        // New lines go to the end, so the first `pictured` ones are those that were there for the
        // picture.
        lines.erase(lines.begin(), lines.begin() + static_cast<long>(std::min(pictured, lines.size())));
        pictured = 0;
        // A line from frame 10 survives the update of frame 11 and goes in that of 12.
        std::erase_if(lines, [](const DebugLine& line) { return line.frame + 1 < Time::Frame(); });
    }
};

REGISTER_COMPONENT(DebugLineDrawer) { Order(-10000); }

}   // namespace

void DebugLines::Add(const Vec3& from, const Vec3& to, const Color& color, Ref<Camera> only) {
    static Ref<DebugLineDrawer> drawer;
    if (!drawer) {
        lines.clear();
        drawer = SceneObject::New("DebugLines")->Add<DebugLineDrawer>();
        drawer->object->SurviveSceneChange();
    }
    lines.push_back({from, to, color, only, only == nullptr, Time::Frame()});
}

void DebugLines::AddBox(const Vec3& center, const Vec3& size, const Color& color, Ref<Camera> only) {
    for (int axis = 0; axis < 3; ++axis) {
        // Four edges run along each axis. With size 2, axis 0 and corner 3 go from (-1, 1, 1) to
        // (1, 1, 1).
        for (int corner = 0; corner < 4; ++corner) {
            Vec3 from = size * -0.5f;
            if (corner & 1) from[(axis + 1) % 3] *= -1;
            if (corner & 2) from[(axis + 2) % 3] *= -1;
            Vec3 to = from;
            to[axis] *= -1;
            Add(center + from, center + to, color, only);
        }
    }
}

void DebugLines::AddCircle(const Vec3& center, float radius, const Vec3& axis, const Color& color,
                           Ref<Camera> only) {
    constexpr int sides = 32;
    // The circle is laid out in the xy plane; this turns it to stand across `axis`.
    Quat turn = LookRotation(axis);
    auto at = [&](int i) {
        float angle = TwoPi * static_cast<float>(i) / sides;
        return center + turn * (Vec3(std::cos(angle), std::sin(angle), 0) * radius);
    };
    for (int i = 0; i < sides; ++i) Add(at(i), at(i + 1), color, only);
}
