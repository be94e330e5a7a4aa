/*
 * Turns descriptions of shapes into a picture of premultiplied RGBA bytes. Each shape becomes an
 * outline in pixels, which yields one byte of coverage per pixel, first for the fill and then for
 * the stroke. Lay softens that coverage, picks the colour for each covered pixel and blends it
 * over what earlier shapes left, so the order of the shapes decides what is on top. The sums stay
 * in floats until Result rounds them once, which keeps many faint layers from losing precision.
 */
#include "engine/ui/sprites/ShapeDrawing.h"

#include "engine/Type.h"
#include "engine/ui/sprites/ShapeOutline.h"

#include <glm/geometric.hpp>

REGISTER_RECORD(SpriteShape) {
    Field("box", &SpriteShape::box);
    Field("circle", &SpriteShape::circle);
    Field("arc", &SpriteShape::arc);
    Field("line", &SpriteShape::line);
    Field("polygon", &SpriteShape::polygon);
    Field("path", &SpriteShape::path);
    Field("text", &SpriteShape::text);
    Field("use", &SpriteShape::use);
    Field("radius", &SpriteShape::radius);
    Field("cut", &SpriteShape::cut);
    Field("at", &SpriteShape::at);
    Field("size", &SpriteShape::size);
    Field("fill", &SpriteShape::fill);
    Field("stroke", &SpriteShape::stroke);
    Field("width", &SpriteShape::width);
    Field("angle", &SpriteShape::angle);
    Field("blur", &SpriteShape::blur);
    Field("opacity", &SpriteShape::opacity);
    Field("move", &SpriteShape::move);
    Field("turn", &SpriteShape::turn);
}

bool Converter<ShapePaint>::Read(const Value& value, ShapePaint& out, Reader& reader) {
    // A list that starts with a number goes to the Color converter as one colour, so [1, 0.5, 0]
    // isn't taken for three colours. An empty list goes the same way.
    bool isSeveral = value.IsList() && !value.AsList().empty() && !value.AsList()[0].IsNumber();
    if (isSeveral) return Converter<std::vector<Color>>::Read(value, out.colors, reader);
    Color color;
    if (!Converter<Color>::Read(value, color, reader)) return false;
    out.colors = {color};
    return true;
}

Value Converter<ShapePaint>::Write(const ShapePaint& from) {
    return Converter<std::vector<Color>>::Write(from.colors);
}

bool Converter<CornerSizes>::Read(const Value& value, CornerSizes& out, Reader& reader) {
    const Value::List& list = value.AsList();
    if (!value.IsNumber() && list.size() != 4)
        return reader.Expected("one number for all corners, or four", value);
    for (size_t i = 0; i < 4; ++i) {
        out.sizes[i] = static_cast<float>((value.IsNumber() ? value : list[i]).AsNumber());
    }
    return true;
}

Value Converter<CornerSizes>::Write(const CornerSizes& from) {
    return Value::List{from.sizes[0], from.sizes[1], from.sizes[2], from.sizes[3]};
}

namespace {

class Drawing {
public:
    Drawing(const Vec2& size, int width, int height)
        : size(size), width(width), height(height), pixels(static_cast<size_t>(width * height), Vec4(0)) {}

    void Add(const SpriteShape& shape) {
        ShapeOutline outline = OutlineOf(shape);
        // A stroke has one width even where x and y are scaled differently, so it takes the
        // geometric mean: scales of 2 and 8 give 4.
        float scale = std::sqrt(Scale().x * Scale().y);
        if (!shape.fill.colors.empty()) {
            Lay(outline.Fill(width, height), shape, shape.fill, outline);
        }
        // The stroke comes after the fill, or the fill would hide the inner half of the line.
        if (!shape.stroke.colors.empty()) {
            Lay(outline.Stroke(width, height, shape.width * scale), shape, shape.stroke, outline);
        }
    }

    Picture Result() const {
        Picture picture{width, height, {}};
        picture.pixels.reserve(pixels.size() * 4);
        for (const Vec4& pixel : pixels) {
            for (int part = 0; part < 4; ++part) {
                // Adding 0.5 before the cast rounds to the nearest step instead of down.
                picture.pixels.push_back(static_cast<uint8_t>(Clamp01(pixel[part]) * 255.0f + 0.5f));
            }
        }
        return picture;
    }

private:
    Vec2 Scale() const { return Vec2(width, height) / size; }

    ShapeOutline OutlineOf(const SpriteShape& shape) const {
        ShapeOutline outline;
        // Turned about the middle, moved, then brought to pixels.
        float sine = std::sin(shape.turn * DegToRad), cosine = std::cos(shape.turn * DegToRad);
        Vec2 right{cosine, sine}, down{-sine, cosine}, middle = size * 0.5f;
        // Chosen so that the middle lands on middle + move whatever the turn is. The scale is
        // applied last, so the turn happens in the sprite's own units and isn't skewed by uneven
        // scales.
        Vec2 origin = middle - right * middle.x - down * middle.y + shape.move;
        outline.SetTransform(right * Scale(), down * Scale(), origin * Scale());
        if (shape.box.z > 0) {
            outline.AddBox(Vec2(shape.box), {shape.box.z, shape.box.w}, shape.radius.sizes, shape.cut.sizes);
        }
        if (shape.circle.z > 0) outline.AddArc(Vec2(shape.circle), shape.circle.z, 0, 360);
        if (shape.arc.size() == 5) {
            outline.AddArc({shape.arc[0], shape.arc[1]}, shape.arc[2], shape.arc[3], shape.arc[4]);
            // A filled arc runs on to its centre, which makes it a slice instead of the piece cut
            // off by a chord.
            if (!shape.fill.colors.empty()) outline.LineTo({shape.arc[0], shape.arc[1]});
        }
        for (const auto* points : {&shape.line, &shape.polygon}) {
            for (size_t i = 0; i < points->size(); ++i) {
                i == 0 ? outline.MoveTo((*points)[i]) : outline.LineTo((*points)[i]);
            }
        }
        // Close acts on the newest contour. The polygon was added after the line, so the line
        // stays open.
        if (!shape.polygon.empty()) outline.Close();
        if (!shape.path.empty()) outline.AddPath(shape.path);
        if (!shape.text.empty()) outline.AddText(shape.text, shape.at, shape.size);
        return outline;
    }

    // Three runs of averages along each axis come close to a soft blur.
    void Blur(std::vector<uint8_t>& coverage, float amount) const {
        // Half the width of the averaged window, in pixels: an amount of 8 at scale 1 gives 4, so
        // 9 pixels are averaged. Amounts below one pixel change nothing.
        int reach = static_cast<int>(std::lround(amount * std::sqrt(Scale().x * Scale().y) / 2));
        if (reach < 1) return;
        std::vector<uint8_t> line;
        // Averages one row (step 1) or one column (step `width`). It reads from a copy, because
        // results are written back while later pixels still need the old values.
        auto run = [&](size_t start, size_t step, int count) {
            line.resize(static_cast<size_t>(count));
            for (int i = 0; i < count; ++i)
                line[static_cast<size_t>(i)] = coverage[start + step * static_cast<size_t>(i)];
            int sum = 0;
            auto at = [&](int i) { return i >= 0 && i < count ? line[static_cast<size_t>(i)] : 0; };
            for (int i = -reach; i < reach; ++i) sum += at(i);
            for (int i = 0; i < count; ++i) {
                sum += at(i + reach);
                coverage[start + step * static_cast<size_t>(i)] = static_cast<uint8_t>(sum / (2 * reach + 1));
                sum -= at(i - reach);
            }
        };
        for (int pass = 0; pass < 3; ++pass) {
            for (int y = 0; y < height; ++y) run(static_cast<size_t>(y * width), 1, width);
            for (int x = 0; x < width; ++x) run(static_cast<size_t>(x), static_cast<size_t>(width), height);
        }
    }

    void Lay(std::vector<uint8_t> coverage, const SpriteShape& shape, const ShapePaint& paint,
             const ShapeOutline& outline) {
        Blur(coverage, shape.blur);
        Vec2 low, high;
        if (!outline.Bounds(low, high)) return;
        // y runs downward here: angle 0 gives (0, 1), top to bottom, and 90 gives (-1, 0), right
        // to left.
        Vec2 way{-std::sin(shape.angle * DegToRad), std::cos(shape.angle * DegToRad)};
        Vec2 middle = (low + high) * 0.5f;
        // The extent of the bounds along `way`, so the colours span the shape: 200 by 100 gives
        // 100 at angle 0 and 200 at 90. The minimum of 1 keeps a flat shape from dividing by zero.
        float length = std::max(glm::dot(glm::abs(way), high - low), 1.0f);
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) {
                size_t index = static_cast<size_t>(y * width + x);
                if (coverage[index] == 0) continue;
                float part = glm::dot(Vec2(x + 0.5f, y + 0.5f) - middle, way) / length + 0.5f;
                Color color = ColorAt(paint, part);
                float alpha = color.a * shape.opacity * static_cast<float>(coverage[index]) / 255.0f;
                // The factor `alpha` premultiplies the new colour, and the 1 in the fourth place
                // turns into its alpha.
                pixels[index] = pixels[index] * (1 - alpha) + Vec4(color.r, color.g, color.b, 1) * alpha;
            }
        }
    }

    static Color ColorAt(const ShapePaint& paint, float part) {
        // Needed before the lookup below, where size() - 2 would wrap around for a single colour.
        if (paint.colors.size() == 1) return paint.colors[0];
        float place = Clamp01(part) * static_cast<float>(paint.colors.size() - 1);
        // With three colours, a part of 0.75 gives place 1.5: halfway between the second and
        // third. The limit lets part 1 end on the last colour without reading past it.
        size_t index = std::min(static_cast<size_t>(place), paint.colors.size() - 2);
        return Color::Lerp(paint.colors[index], paint.colors[index + 1], place - static_cast<float>(index));
    }

    Vec2 size;
    int width, height;
    std::vector<Vec4> pixels;
};

}   // namespace

Picture DrawShapes(const std::vector<SpriteShape>& shapes, const Vec2& size, int width, int height) {
    Drawing drawing(size, width, height);
    for (const SpriteShape& shape : shapes) drawing.Add(shape);
    return drawing.Result();
}
