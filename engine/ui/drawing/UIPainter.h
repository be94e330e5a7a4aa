#pragma once

#include "engine/Color.h"
#include "engine/ui/Box.h"

#include <cstdint>
#include <memory>
#include <vector>

class Shader;
class Texture;
class UIMesh;

// A rectangle with round corners that may be turned; only what lies inside is drawn.
struct ClipArea {
    Vec2 center{0};
    Vec2 half{1e9f};
    Vec2 right{1, 0};   // the direction of its x axis
    float radius = 0;

    static constexpr float None = 1e8f;
    bool Contains(const Vec2& point) const;
    // What both have in common; exact while both stand upright.
    ClipArea Common(const ClipArea& inner) const;
};

// From a graphic's units to the canvas that is painted.
struct Affine {
    Vec2 right{1, 0}, up{0, 1}, origin{0};

    Vec2 operator*(const Vec2& point) const { return right * point.x + up * point.y + origin; }
    bool IsUpright() const;
    static Affine From(const Mat4& matrix);
};

// Collects the triangles of many graphics and draws them with as few calls as possible. Colours are
// premultiplied with their alpha on the way.
class UIPainter {
public:
    static UIPainter& Instance();
    static void Stop();
    ~UIPainter();

    // `toClip` turns places on the canvas into those of the graphics card.
    void Begin(const Mat4& toClip);
    void Add(const UIMesh& mesh, const Affine& transform, const Color& tint, const ClipArea& clip);
    void End();

    // Of the last frame, for measurements.
    static int DrawCalls();
    static void BeginFrame();

private:
    struct Corner {
        Vec2 place, texture;
        uint32_t color;
        uint8_t from, clip, unused[2];
    };

    UIPainter();
    void Flush();
    uint8_t ClipNumber(const ClipArea& clip);

    static constexpr size_t MostClips = 24;

    std::unique_ptr<Shader> shader;
    unsigned array = 0, cornerBuffer = 0, indexBuffer = 0;
    Mat4 toClip{1};
    std::vector<Corner> corners;
    std::vector<uint32_t> indices;
    std::vector<ClipArea> clips;
    std::shared_ptr<Texture> picture;
};
