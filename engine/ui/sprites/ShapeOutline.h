#pragma once

#include "engine/Math.h"

#include <cstdint>
#include <string>
#include <vector>

class Font;

// Lines and curves that enclose an area, and how much of each pixel that area covers. Places are pixels from
// the upper left corner.
class ShapeOutline {
public:
    // Applied to all points that follow.
    void SetTransform(const Vec2& right, const Vec2& down, const Vec2& origin);

    void MoveTo(const Vec2& point);
    void LineTo(const Vec2& point);
    void CurveTo(const Vec2& control, const Vec2& end);
    void CurveTo(const Vec2& first, const Vec2& second, const Vec2& end);
    void Close();

    void AddBox(const Vec2& corner, const Vec2& size, const float (&radius)[4], const float (&cut)[4]);
    // Degrees, clockwise from the top.
    void AddArc(const Vec2& center, float radius, float from, float to);
    // The letters of SVG paths, without arcs. False when something else stands there.
    bool AddPath(const std::string& path);
    void AddText(const std::string& text, const Vec2& center, float size);

    // One byte a pixel, the top row first.
    std::vector<uint8_t> Fill(int width, int height) const;
    std::vector<uint8_t> Stroke(int width, int height, float pixels) const;
    bool Bounds(Vec2& low, Vec2& high) const;

private:
    enum class Kind : uint8_t { On, Conic, Cubic };
    struct Point {
        Vec2 place;
        Kind kind;
    };
    struct Contour {
        std::vector<Point> points;
        bool isClosed = false;
    };
    void Add(const Vec2& point, Kind kind);

    std::vector<Contour> contours;
    Vec2 right{1, 0}, down{0, 1}, origin{0};
    Vec2 pen{0};
};
