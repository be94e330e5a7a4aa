/*
 * Turns a sprite or a plain colour into boxes, of which only the filled part is kept. Build notes
 * the fields it used, for HasChanged, then lays the sprite out as one box or, when it has a
 * border, as nine. Each box goes through AddPiece, which cuts it along lines that belong to the
 * whole rectangle, so that nine pieces fill up like one.
 */
#include "engine/ui/drawing/Image.h"

#include "engine/Engine.h"

REGISTER_ENUM(FillFrom) {
    Member("Left", FillFrom::Left);
    Member("Right", FillFrom::Right);
    Member("Bottom", FillFrom::Bottom);
    Member("Top", FillFrom::Top);
    Member("Clockwise", FillFrom::Clockwise);
    Member("CounterClockwise", FillFrom::CounterClockwise);
}

REGISTER_COMPONENT(Image) {
    Field("sprite", &Image::sprite);
    Field("fillFrom", &Image::fillFrom);
    Field("keepShape", &Image::keepShape);
    Property("fill", &Image::Fill, &Image::SetFill);
    Operation("UseOwnSize", &Image::UseOwnSize);
}

bool Image::HasChanged() const {
    return !(sprite == builtSprite) || fillFrom != builtFrom || keepShape != builtShape;
}

void Image::SetFill(float value) {
    value = Clamp01(value);
    // Compared after clamping, so that 1.2 on a full image causes no rebuild.
    if (fill == value) return;
    fill = value;
    Rebuild();
}

void Image::UseOwnSize() {
    if (sprite) GetRect().SetSize(sprite.Size());
}

void Image::Build(UIMesh& mesh, const Box& box, float pixels) {
    // A new sprite counts as never drawn, so it is asked for at the size wanted now and not at the
    // one kept from the sprite before.
    if (!(sprite == builtSprite)) drawnFrame = -2;
    builtSprite = sprite;
    builtFrom = fillFrom;
    builtShape = keepShape;
    if (!sprite) {
        // A missing sprite shows nothing.
        if (sprite.Path().empty()) AddPiece(mesh, box, box, {}, UIMesh::From::Color);
        return;
    }
    Sprite::Image image;
    Edges border = sprite.Border();
    if (border == Edges{}) {
        Box place = box;
        if (keepShape) {
            // The smaller ratio decides: in a box of 200 by 100, a sprite of 50 by 50 has room for
            // 4 and 2 times its size, so it becomes 100 by 100 and begins 50 from the left. Size
            // and offset are rounded to whole pixels.
            Vec2 room = box.Size() / sprite.Size();
            Vec2 size = glm::round(sprite.Size() * std::min(room.x, room.y) * pixels) / pixels;
            place.low = box.low + glm::round((box.Size() - size) * 0.5f * pixels) / pixels;
            place.high = place.low + size;
        }
        // While the size changes in every frame, the last drawing is stretched.
        Vec2 wanted = place.Size() * pixels;
        bool wasDrawn = drawnFrame >= 0 && Time::Frame() - drawnFrame <= Engine::MostBeats;
        bool isMoving = wanted != drawnPixels && wasDrawn;
        if (!sprite.Find(isMoving ? drawnPixels : wanted, image)) return;
        if (!isMoving) drawnPixels = wanted;
        drawnFrame = Time::Frame();
        mesh.picture = image.picture;
        AddPiece(mesh, box, place, image.texture, image.from);
        if (isMoving) Rebuild();
        return;
    }
    // Nine pieces: corners as they are, sides stretched one way, the middle both ways.
    Vec2 own = glm::round(sprite.Size() * pixels);
    // Asked for at its own size, whatever the box measures, because only the pieces are stretched.
    if (!sprite.Find(own, image)) return;
    mesh.picture = image.picture;
    Vec2 low = glm::round(Vec2(border.left, border.bottom) * pixels);
    Vec2 high = glm::round(Vec2(border.right, border.top) * pixels);
    // Too small for its corners, the box squeezes them.
    Vec2 squeeze = glm::min(box.Size() * pixels / glm::max(low + high, Vec2(1)), Vec2(1));
    // Four lines each way bound the three pieces. With borders of 20 pixels on both sides and a
    // box of 30, the squeeze is 0.75 and each corner gets 15. The lower bound of 1 on the sum
    // avoids dividing by zero where there is no border.
    Vec2 places[4] = {box.low, box.low + low * squeeze / pixels, box.high - high * squeeze / pixels,
                      box.high};
    // Texture places for one pixel of the sprite. The squeeze is left out here, so a squeezed
    // corner still shows its whole picture.
    Vec2 texel = (image.texture.high - image.texture.low) / own;
    Vec2 textures[4] = {image.texture.low, image.texture.low + low * texel, image.texture.high - high * texel,
                        image.texture.high};
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 3; ++x) {
            Box place{{places[x].x, places[y].y}, {places[x + 1].x, places[y + 1].y}};
            Box texture{{textures[x].x, textures[y].y}, {textures[x + 1].x, textures[y + 1].y}};
            if (!place.IsEmpty()) AddPiece(mesh, box, place, texture, image.from);
        }
    }
}

// The part of the piece that the fill reaches.
void Image::AddPiece(UIMesh& mesh, const Box& whole, const Box& place, const Box& texture,
                     UIMesh::From from) const {
    if (fill >= 1) {
        mesh.AddBox(place, texture, from);
        return;
    }
    if (fill <= 0) return;
    // The corners go round the box in order, as Cut and AddShape need them.
    std::vector<UIMesh::Corner> piece = {
        {place.low, White, texture.low, from},
        {{place.high.x, place.low.y}, White, {texture.high.x, texture.low.y}, from},
        {place.high, White, texture.high, from},
        {{place.low.x, place.high.y}, White, {texture.low.x, texture.high.y}, from}};
    // Each line keeps the side its direction points to: a fill of 0.7 from the left keeps what
    // lies left of 70 percent of the whole width.
    switch (fillFrom) {
        case FillFrom::Left: UIMesh::Cut(piece, whole.At({fill, 0}), {-1, 0}); break;
        case FillFrom::Right: UIMesh::Cut(piece, whole.At({1 - fill, 0}), {1, 0}); break;
        case FillFrom::Bottom: UIMesh::Cut(piece, whole.At({0, fill}), {0, -1}); break;
        case FillFrom::Top: UIMesh::Cut(piece, whole.At({0, 1 - fill}), {0, 1}); break;
        default: {
            // A wedge of at most half a turn is what two half planes share; a larger one is two wedges.
            float side = fillFrom == FillFrom::Clockwise ? 1.0f : -1.0f, angle = fill * TwoPi;
            Vec2 middle = whole.Center();
            auto wedge = [&](float start, float end) {
                std::vector<UIMesh::Corner> part = piece;
                // Angles count from the top. The first cut keeps what lies past the start, the
                // second what lies before the end: clockwise, a fill of 0.25 leaves the upper
                // right quarter. At 0.75 the first wedge is the right half and the second the
                // lower left quarter.
                UIMesh::Cut(part, middle, {side * std::cos(start), -std::sin(start)});
                UIMesh::Cut(part, middle, {-side * std::cos(end), std::sin(end)});
                mesh.AddShape(part);
            };
            wedge(0, std::min(angle, Pi));
            if (angle > Pi) wedge(Pi, angle);
            return;
        }
    }
    mesh.AddShape(piece);
}
