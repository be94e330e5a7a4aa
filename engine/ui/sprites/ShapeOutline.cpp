/*
 * Collects contours of lines and curves and has FreeType turn them into one byte of coverage per
 * pixel. The drawing methods end in Add, which applies the transform at once, so SetTransform has
 * to come before the points it should affect. Points are kept in pixels with y downward and are
 * converted to FreeType's form when Fill or Stroke runs. Those two leave the contours as they are,
 * so one outline can serve for both.
 */
#include "engine/ui/sprites/ShapeOutline.h"

#include "engine/data/Text.h"
#include "engine/ui/text/Font.h"
#include "engine/ui/text/FreeType.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <cctype>
#include <cstdlib>

namespace {

// FreeType's own form of an outline: 64ths of a pixel, y upward.
class NativeOutline {
public:
    explicit NativeOutline(int height) : height(static_cast<float>(height)) {}

    void Add(const Vec2& place, char tag) {
        // Flips y and rounds to 64ths: with a height of 100, y 10 becomes 90 * 64 = 5760.
        points.push_back({std::lround(place.x * 64), std::lround((height - place.y) * 64)});
        tags.push_back(tag);
    }
    // FreeType wants the index of a contour's last point, so its points must be added first.
    void EndContour() { ends.push_back(static_cast<short>(points.size() - 1)); }
    // The result points into the vectors of this object. It holds only while the object lives and
    // gets no further points.
    FT_Outline Get() {
        FT_Outline outline{};
        outline.n_contours = static_cast<short>(ends.size());
        outline.n_points = static_cast<short>(points.size());
        outline.points = points.data();
        outline.tags = tags.data();
        outline.contours = ends.data();
        return outline;
    }
    void Reserve(size_t pointCount, size_t contourCount) {
        points.resize(pointCount);
        tags.resize(pointCount);
        ends.resize(contourCount);
    }

private:
    float height;
    std::vector<FT_Vector> points;
    std::vector<char> tags;
    std::vector<short> ends;
};

std::vector<uint8_t> Cover(FT_Outline& outline, int width, int height) {
    std::vector<uint8_t> coverage(static_cast<size_t>(width * height));
    FT_Bitmap bitmap{};
    bitmap.width = static_cast<unsigned>(width);
    bitmap.rows = static_cast<unsigned>(height);
    // Rows lie without gaps, the top one first, so a pixel is found at y * width + x.
    bitmap.pitch = width;
    bitmap.buffer = coverage.data();
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    bitmap.num_grays = 256;
    FT_Outline_Get_Bitmap(FreeType(), &outline, &bitmap);
    return coverage;
}

}   // namespace

void ShapeOutline::SetTransform(const Vec2& newRight, const Vec2& newDown, const Vec2& newOrigin) {
    right = newRight;
    down = newDown;
    origin = newOrigin;
}

// Stores the transformed point but keeps `pen` untransformed, because relative path commands count
// from it in the shape's own units. Without a MoveTo before it, the first point opens a contour.
void ShapeOutline::Add(const Vec2& point, Kind kind) {
    if (contours.empty()) contours.push_back({});
    contours.back().points.push_back({right * point.x + down * point.y + origin, kind});
    pen = point;
}

void ShapeOutline::MoveTo(const Vec2& point) {
    contours.push_back({});
    Add(point, Kind::On);
}

void ShapeOutline::LineTo(const Vec2& point) { Add(point, Kind::On); }

void ShapeOutline::CurveTo(const Vec2& control, const Vec2& end) {
    Add(control, Kind::Conic);
    Add(end, Kind::On);
}

void ShapeOutline::CurveTo(const Vec2& first, const Vec2& second, const Vec2& end) {
    Add(first, Kind::Cubic);
    Add(second, Kind::Cubic);
    Add(end, Kind::On);
}

// Sets a mark that matters to Stroke alone; a fill treats each contour as closed anyway.
void ShapeOutline::Close() {
    if (!contours.empty()) contours.back().isClosed = true;
}

// --- Ready-made shapes

// A quarter circle as a cubic curve: its control points lie this far along the tangents.
constexpr float QuarterCurve = 0.5522847f;

void ShapeOutline::AddBox(const Vec2& corner, const Vec2& size, const float (&radius)[4],
                          const float (&cut)[4]) {
    const Vec2 corners[4] = {corner, corner + Vec2(size.x, 0), corner + size, corner + Vec2(0, size.y)};
    const Vec2 along[4] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};   // the side that leaves each corner
    // Corners may take half the shorter side at most, or neighbours would overlap: a radius of 50
    // on 100 by 40 becomes 20.
    float most = std::min(size.x, size.y) / 2;
    for (int i = 0; i < 4; ++i) {
        // The corners run clockwise from the upper left. For the first one this is along[3], up
        // the left side: with a reach of 10 at (0, 0), the curve goes from (0, 10) to (10, 0).
        Vec2 in = along[(i + 3) % 4];   // the way on which the corner is reached
        float reach = std::min(std::max(radius[i], cut[i]), most);
        Vec2 start = corners[i] - in * reach, end = corners[i] + along[i] * reach;
        i == 0 ? MoveTo(start) : LineTo(start);
        if (reach <= 0) continue;
        // A cut wins over a radius at the same corner, though `reach` takes the larger of the two.
        if (cut[i] > 0) {
            LineTo(end);
        } else {
            CurveTo(start + in * reach * QuarterCurve, end - along[i] * reach * QuarterCurve, end);
        }
    }
    Close();
}

void ShapeOutline::AddArc(const Vec2& center, float radius, float from, float to) {
    auto direction = [](float degrees) {
        return Vec2(std::sin(degrees * DegToRad), -std::cos(degrees * DegToRad));
    };
    // One cubic follows a circle closely up to about a quarter, so 100 degrees become two pieces
    // of 50. At least one piece avoids a division by zero when both ends are equal.
    int pieces = std::max(static_cast<int>(std::ceil(std::abs(to - from) / 90)), 1);
    float step = (to - from) / static_cast<float>(pieces);
    // The distance of the control points along the tangents; for 90 degrees it gives 0.5523 *
    // radius, as in QuarterCurve. A negative step makes it negative too, so arcs can run
    // anticlockwise.
    float reach = 4.0f / 3.0f * std::tan(step * DegToRad / 4) * radius;
    MoveTo(center + direction(from) * radius);
    for (int i = 0; i < pieces; ++i) {
        float a = from + step * static_cast<float>(i), b = a + step;
        Vec2 start = center + direction(a) * radius, end = center + direction(b) * radius;
        CurveTo(start + direction(a + 90) * reach, end - direction(b + 90) * reach, end);
    }
    // A closed circle is stroked as a ring, without line ends where it meets itself.
    if (std::abs(to - from) >= 360) Close();
}

// Reads commands until the text ends, a number is missing or a letter is unknown; the last two
// return false. Contours added up to then stay in the outline.
bool ShapeOutline::AddPath(const std::string& path) {
    const char* at = path.c_str();
    auto skip = [&] {
        while (std::isspace(static_cast<unsigned char>(*at)) || *at == ',') ++at;
    };
    bool broken = false;
    auto number = [&] {
        skip();
        char* end = nullptr;
        float value = std::strtof(at, &end);
        broken = broken || end == at;
        at = end;
        return value;
    };
    char command = 0;
    for (skip(); *at && !broken; skip()) {
        // Without a new letter the previous command repeats, so "L 1 2 3 4" draws two lines.
        if (std::isalpha(static_cast<unsigned char>(*at))) command = *at++;
        bool relative = std::islower(static_cast<unsigned char>(command));
        // Taken once per command, so control points and end of a relative curve all count from
        // where the command began.
        Vec2 base = relative ? pen : Vec2(0);
        auto point = [&] {
            // Read into a variable first, since the order in which arguments are evaluated isn't
            // fixed.
            float x = number();
            return base + Vec2(x, number());
        };
        switch (std::toupper(command)) {
            case 'M':
                MoveTo(point());
                // Further pairs after a move are lines.
                command = relative ? 'l' : 'L';
                break;
            case 'L': LineTo(point()); break;
            // The other coordinate comes from `pen`, because `base` is 0 for absolute commands.
            case 'H': LineTo({base.x + number(), pen.y}); break;
            case 'V': LineTo({pen.x, base.y + number()}); break;
            case 'Q': {
                Vec2 control = point();
                CurveTo(control, point());
                break;
            }
            case 'C': {
                Vec2 first = point(), second = point();
                CurveTo(first, second, point());
                break;
            }
            case 'Z':
                Close();
                // A number directly after Z has no command to repeat and ends in the default case.
                command = 0;
                break;
            default: return false;
        }
    }
    return !broken;
}

void ShapeOutline::AddText(const std::string& text, const Vec2& center, float size) {
    const Font& font = Font::Bold();
    FT_Face face = font.Face();
    if (!face) return;
    std::u32string characters = Text::Characters(text);
    float width = 0;
    // The whole width is needed before the first letter can be placed, as the text is centred.
    for (char32_t character : characters) width += font.Advance(character) * size;
    Vec2 start = center + Vec2(-width / 2, Font::Middle * size);
    // Glyphs are loaded unscaled, in font units: with 2048 units per em and size 32, 1024 units
    // become 16.
    float scale = size / static_cast<float>(face->units_per_EM);
    for (char32_t character : characters) {
        if (FT_Load_Char(face, character, FT_LOAD_NO_SCALE) != 0) continue;
        const FT_Outline& outline = face->glyph->outline;
        int first = 0;
        for (int contour = 0; contour < outline.n_contours; ++contour) {
            contours.push_back({});
            for (int i = first; i <= outline.contours[contour]; ++i) {
                // Font units count upward, so y is negated.
                Vec2 place{static_cast<float>(outline.points[i].x), -static_cast<float>(outline.points[i].y)};
                int tag = FT_CURVE_TAG(outline.tags[i]);
                Add(start + place * scale, tag == FT_CURVE_TAG_ON      ? Kind::On
                                           : tag == FT_CURVE_TAG_CONIC ? Kind::Conic
                                                                       : Kind::Cubic);
            }
            Close();
            first = outline.contours[contour] + 1;
        }
        start.x += font.Advance(character) * size;
    }
}

// --- Pictures

static char TagOf(int kind) {
    // Indexed by the number of the kind, so the order must stay On, Conic, Cubic as in Kind.
    constexpr char tags[] = {FT_CURVE_TAG_ON, FT_CURVE_TAG_CONIC, FT_CURVE_TAG_CUBIC};
    return tags[kind];
}

std::vector<uint8_t> ShapeOutline::Fill(int width, int height) const {
    NativeOutline native(height);
    for (const Contour& contour : contours) {
        if (contour.points.size() < 2) continue;
        for (const Point& point : contour.points)
            native.Add(point.place, TagOf(static_cast<int>(point.kind)));
        native.EndContour();
    }
    FT_Outline outline = native.Get();
    outline.flags = FT_OUTLINE_EVEN_ODD_FILL;   // a contour inside another is a hole, whichever way it runs
    return Cover(outline, width, height);
}

std::vector<uint8_t> ShapeOutline::Stroke(int width, int height, float pixels) const {
    FT_Stroker stroker = nullptr;
    // Without a stroker the coverage is all zero, so nothing is drawn.
    if (FT_Stroker_New(FreeType(), &stroker) != 0)
        return std::vector<uint8_t>(static_cast<size_t>(width * height));
    // The stroker takes a radius in 64ths of a pixel, hence half of 64: a line of 3 pixels gives
    // 96, or 1.5 pixels to each side.
    FT_Stroker_Set(stroker, std::lround(pixels * 32), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    std::vector<uint8_t> coverage(static_cast<size_t>(width * height));
    // Each line by itself: where two cross, their areas must not cancel out.
    for (const Contour& contour : contours) {
        if (contour.points.size() < 2) continue;
        NativeOutline native(height);
        for (const Point& point : contour.points)
            native.Add(point.place, TagOf(static_cast<int>(point.kind)));
        native.EndContour();
        FT_Outline outline = native.Get();
        // An open contour gets round ends, a closed one a border on both sides. Parsing starts the
        // stroker afresh, so one serves all contours.
        if (FT_Stroker_ParseOutline(stroker, &outline, !contour.isClosed) != 0) continue;
        FT_UInt points = 0, ends = 0;
        FT_Stroker_GetCounts(stroker, &points, &ends);
        NativeOutline border(height);
        border.Reserve(points, ends);
        FT_Outline stroked = border.Get();
        // Export appends behind the counts it finds, so they go back to zero while the reserved
        // room stays.
        stroked.n_points = stroked.n_contours = 0;
        FT_Stroker_Export(stroker, &stroked);
        std::vector<uint8_t> part = Cover(stroked, width, height);
        // The larger value wins, so a crossing is no denser than the denser of its lines.
        for (size_t i = 0; i < part.size(); ++i) coverage[i] = std::max(coverage[i], part[i]);
    }
    FT_Stroker_Done(stroker);
    return coverage;
}

// Control points count as well, so the bounds can be larger than the curve, and the stroke's width
// isn't included. The inverted start values make an outline without points return false.
bool ShapeOutline::Bounds(Vec2& low, Vec2& high) const {
    low = Vec2(1e9f);
    high = Vec2(-1e9f);
    for (const Contour& contour : contours) {
        for (const Point& point : contour.points) {
            low = glm::min(low, point.place);
            high = glm::max(high, point.place);
        }
    }
    return high.x >= low.x;
}
