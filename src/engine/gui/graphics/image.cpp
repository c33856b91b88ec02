/*
 * Builds the mesh of a picture or a plain shape in layers: shadow, body, then border. BuildMesh
 * first fits the rectangle to the picture's aspect if asked, and AddWhole makes the layers in it.
 * A partial fill either makes the whole in a smaller rectangle or clips a finished one. Round
 * corners are not cut into triangles: the vertices carry distances from which the shader finds the
 * edge.
 */
#include "engine/gui/graphics/image.h"

#include <algorithm>
#include <array>
#include <cmath>

#include <glm/common.hpp>

#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace engine {

DESCRIBE_ENUM(FillDirection, Right, Left, Up, Down, Clockwise, CounterClockwise);
DESCRIBE(Image, FIELD(_sprite).Optional(), FIELD(_texture).Optional(), FIELD(_uvRect), FIELD(_keepAspect), FIELD(_crop),
         FIELD(_radius), FIELD(_border), FIELD(_borderColor), FIELD(_hollow), FIELD(_gradient), FIELD(_shadowBlur),
         FIELD(_shadowColor), FIELD(_shadowOffset), FIELD(_fillAmount), FIELD(_fillDirection), FIELD(_fillOrigin),
         METHOD(SetSprite), METHOD(SetFillAmount));

namespace {

/// Room around a shape for its soft edge: a pixel of the smallest window.
constexpr float EdgeMargin = 2.0f;
// A sprite with this many pixels per unit is shown at one pixel to one unit of the rectangle.
constexpr float PlainPixelsPerUnit = 100.0f;

// What AddRoundedBox draws. Without `Uv` the vertices' uv carries `Ring` and `Blur` instead, so
// those two have no effect on a textured box. `Inset` moves the edge inward on each side.
struct RoundedBox {
    Rect Area;
    float Radius = 0;
    CornerColors Gradient;
    Color Tint = Colors::White;
    float Inset = 0;
    float Ring = 0;
    float Blur = 0;
    std::optional<Rect> Uv;
};

// Joins a square grid of vertices, given row by row from the bottom, with two triangles per cell.
// For a count of 3 there are 4 cells and 24 indices, and the first cell gives 0 3 4 and 0 4 1.
template <std::size_t count>
void AddVertexGrid(GuiMesh& mesh, const std::array<DrawVertex, count * count>& vertices) {
    std::array<std::uint32_t, (count - 1) * (count - 1) * 6> indices{};
    auto next = indices.begin();
    for (std::uint32_t row = 0; row + 1 < count; ++row) {
        for (std::uint32_t column = 0; column + 1 < count; ++column) {
            const auto low = static_cast<std::uint32_t>(row * count + column);
            const auto high = static_cast<std::uint32_t>(low + count);
            next = std::ranges::copy(std::array{low, high, high + 1, low, high + 1, low + 1}, next).out;
        }
    }
    mesh.Add(vertices, indices);
}

/// Four quarters, because within one the way to its corner changes linearly, so the shader can work out the edge.
void AddRoundedBox(GuiMesh& mesh, const RoundedBox& box) {
    const Vector2 half = box.Area.Size() / 2.0f - box.Inset;
    if (half.x <= 0 || half.y <= 0) return;

    // The radius shrinks with the inset, so the inner curve keeps the centre of the outer one. It
    // is at most half the shorter side: a box of 100 by 20 with radius 50 gets 10.
    const float radius = Math::Clamp(box.Radius - box.Inset, 0, std::min(half.x, half.y));
    // A plain shape reaches beyond its rectangle, so that its soft edge is not cut off. A picture
    // does not, which keeps its uv within the given part.
    const Vector2 reach = box.Area.Size() / 2.0f + (box.Uv ? 0.0f : EdgeMargin + box.Blur);
    const float kind = box.Uv ? VertexKind::RoundedPicture : VertexKind::RoundedShape;

    std::array<DrawVertex, 9> vertices;
    for (int index = 0; index < 9; ++index) {
        // Columns and rows count from -1 to 1, so index 5 is the middle of the right side.
        const Vector2 offset = Vector2(index % 3 - 1, index / 3 - 1) * reach;
        const Vector2 fraction = offset / box.Area.Size() + 0.5f;
        // With half size (50, 10), radius 10 and reach (52, 12), a corner vertex gets (12, 12):
        // its distance from the arc's centre at (40, 0). On the centre lines the absolute value
        // has its kink, which is why vertices lie there.
        vertices[index] = {.Position = Vector3(box.Area.Center() + offset, 0),
                           .Uv = box.Uv ? box.Uv->PointAt(fraction) : Vector2(box.Ring, box.Blur),
                           .Tint = box.Gradient.At(fraction) * box.Tint,
                           .Extra = Vector4(kind, glm::abs(offset) - half + radius, radius)};
    }
    AddVertexGrid<3>(mesh, vertices);
}

void AddSlicedSprite(GuiMesh& mesh, const Sprite& sprite, const Rect& area, const CornerColors& gradient, Color tint) {
    const Vector2 low(sprite.Border.x, sprite.Border.y);
    const Vector2 high(sprite.Border.z, sprite.Border.w);
    // The corners shrink when the rectangle cannot hold them.
    const Vector2 unit = glm::min(Vector2(PlainPixelsPerUnit / sprite.PixelsPerUnit),
                                  area.Size() / glm::max(low + high, Vectors::Tolerance));
    // Where the border's lines fall in the rectangle. Borders of 10 at scale 1 in a width of 200
    // give 0, 0.05, 0.95 and 1; in a width of 10 the scale drops to 0.5 and both inner lines meet
    // at 0.5. The tolerance avoids a division by zero for a sprite without borders.
    const std::array<Vector2, 4> places{Vector2(0), low * unit / area.Size(), 1.0f - high * unit / area.Size(),
                                        Vector2(1)};
    // The same lines in the sprite, unscaled: borders of 10 in a width of 40 give 0.25 and 0.75.
    const std::array<Vector2, 4> cuts{Vector2(0), low / sprite.Area.Size(), 1.0f - high / sprite.Area.Size(),
                                      Vector2(1)};

    std::array<DrawVertex, 16> vertices;
    for (std::size_t index = 0; index < vertices.size(); ++index) {
        const Vector2 place(places[index % 4].x, places[index / 4].y);
        vertices[index] = {.Position = Vector3(area.PointAt(place), 0),
                           .Uv = sprite.Uv().PointAt({cuts[index % 4].x, cuts[index / 4].y}),
                           .Tint = gradient.At(place) * tint};
    }
    AddVertexGrid<4>(mesh, vertices);
}

/// The edge through `point` whose inner side `normal` points to.
Vector3 EdgeThrough(Vector2 point, Vector2 normal) {
    // Through (5, 0) with normal (1, 0) this gives (1, 0, -5), so x - 5 is zero on the edge and
    // positive inside.
    return {normal, -Dot(normal, point)};
}

/// Nothing for the round directions.
std::optional<Rect> StraightFill(const Rect& area, FillDirection direction, float amount) {
    switch (direction) {
        case FillDirection::Right: return Rect::FromMinMax(area.Min(), area.PointAt({amount, 1}));
        // An amount of 0.3 keeps the part from 0.7 to 1, so the fill grows from the right side.
        case FillDirection::Left: return Rect::FromMinMax(area.PointAt({1 - amount, 0}), area.Max());
        case FillDirection::Up: return Rect::FromMinMax(area.Min(), area.PointAt({1, amount}));
        case FillDirection::Down: return Rect::FromMinMax(area.PointAt({0, 1 - amount}), area.Max());
        default: return std::nullopt;
    }
}

/// At right angles to the clock hand that stands at `degrees`, in the way that the hand moves.
Vector2 ClockwiseNormal(float degrees) {
    // At 0 degrees the hand points up and this is (1, 0); at 90 it points right and this is (0,
    // -1).
    return {std::cos(degrees * Math::Deg2Rad), -std::sin(degrees * Math::Deg2Rad)};
}

}  // namespace

void Image::SetSprite(Weak<Sprite> sprite) {
    // Compared before SetMeshValue, which stores the new sprite and would make the two equal.
    if (_sprite != sprite) MarkLayoutDirty();
    SetMeshValue(_sprite, sprite);
}

void Image::SetTexture(Weak<Texture> texture) {
    if (_texture != texture) MarkLayoutDirty();
    SetMeshValue(_texture, texture);
}

Vector2 Image::NativeSize() const {
    // A sprite 50 pixels wide with 200 pixels per unit is 25 wide.
    if (_sprite) return _sprite->Area.Size() * PlainPixelsPerUnit / _sprite->PixelsPerUnit;
    // A mirrored uv rectangle has a negative size, hence the absolute value. One that is 2 wide
    // repeats the texture and doubles the width.
    return _texture ? _texture->Size() * glm::abs(_uvRect.Size()) : Vector2();
}

void Image::SetNativeSize() {
    if (_sprite || _texture) GetRectTransform()->SetSize(NativeSize());
}

float Image::ContentSize(Axis axis) {
    // A sliced sprite stretches to any size, so it asks for no room.
    return IsSliced() ? 0.0f : NativeSize()[axis];
}

void Image::BuildMesh(GuiMesh& mesh, const Rect& area) {
    if (area.IsEmpty() || _fillAmount <= 0 || Alpha() <= 0) return;

    const Rect drawn = DrawnArea(area);
    if (_fillAmount >= 1) return AddWhole(mesh, drawn);

    // A plain rounded bar keeps its round end. A disc fills like a glass.
    const bool isDisc = 2 * _radius >= drawn.width && std::abs(drawn.width - drawn.height) < EdgeMargin;
    const bool isBar = _radius > 0 && !isDisc && !_sprite && !_texture;
    // A bar is made anew in the shorter rectangle, shadow and border included, so both its ends
    // are round. A picture would be squashed by that, so it is clipped below, as are the round
    // directions, which have no rectangle.
    if (const auto part = StraightFill(drawn, _fillDirection, _fillAmount); part && isBar) return AddWhole(mesh, *part);

    auto& whole = Global<GuiMesh>();  // Kept for its memory.
    // The mesh is shared by all images and still holds the triangles of the last one.
    whole.Clear();
    AddWhole(whole, drawn);
    AddFilledPart(mesh, whole, drawn);
}

Rect Image::DrawnArea(const Rect& area) const {
    const Vector2 native = NativeSize();
    if (!_keepAspect || IsSliced() || native.x <= 0 || native.y <= 0) return area;

    // The smaller scale makes it fit: a picture of 200 by 100 in a square of 100 is scaled by 0.5
    // and drawn 100 by 50, centred.
    const Vector2 half = native * std::min(area.width / native.x, area.height / native.y) / 2.0f;
    return Rect::FromMinMax(area.Center() - half, area.Center() + half);
}

Rect Image::DrawnUv(const Rect& area) const {
    const Rect uv = _sprite ? _sprite->Uv() : _uvRect;
    const Vector2 native = NativeSize();
    if (!_crop || native.x <= 0 || native.y <= 0) return uv;

    // Shows the largest middle part with the rectangle's aspect. For a picture of 200 by 100 in a
    // square of 100 the share is (0.5, 1), so x runs from 0.25 to 0.75 of the uv and y over all of
    // it.
    const Vector2 share = area.Size() / native;
    const Vector2 half = share / std::max(share.x, share.y) / 2.0f;
    return Rect::FromMinMax(uv.PointAt(0.5f - half), uv.PointAt(0.5f + half));
}

void Image::AddWhole(GuiMesh& mesh, const Rect& area) const {
    // Shadow and border have colours of their own and take only the transparency from the
    // graphic's colour.
    const Color fade = Colors::White.WithAlpha(Alpha());
    if (_shadowColor.a > 0) {
        const Rect shifted = Rect::FromMinMax(area.Min() + _shadowOffset, area.Max() + _shadowOffset);
        AddRoundedBox(mesh, {.Area = shifted, .Radius = _radius, .Tint = _shadowColor * fade, .Blur = _shadowBlur});
    }
    if (!_hollow) AddBody(mesh, area);
    if (_border <= 0) return;

    // The ring reads no texture, so it can stay in the body's run. On a hollow image it is all
    // there is, and takes over the body's colour and gradient.
    AddRoundedBox(mesh, {.Area = area,
                         .Radius = _radius,
                         .Gradient = _hollow ? _gradient : CornerColors(),
                         .Tint = _hollow ? GetColor() : _borderColor * fade,
                         .Ring = _border});
}

void Image::AddBody(GuiMesh& mesh, const Rect& area) const {
    const auto texture = _sprite ? _sprite->Source : _texture;
    const Rect uv = DrawnUv(area);
    mesh.UseTextures(texture);
    if (IsSliced()) return AddSlicedSprite(mesh, *_sprite, area, _gradient, GetColor());

    // An untextured image with its own material skips this, so that the material receives true uv
    // coordinates and not the ring and blur.
    if (_radius > 0 && (texture || !GetMaterial())) {
        // Under a solid border the body stops short, or its colour would tinge the border's soft edge.
        return AddRoundedBox(mesh, {.Area = area,
                                    .Radius = _radius,
                                    .Gradient = _gradient,
                                    .Tint = GetColor(),
                                    .Inset = _borderColor.a >= 1 ? _border / 2 : 0,
                                    .Uv = texture ? std::optional(uv) : std::nullopt});
    }

    const float kind = texture || GetMaterial() ? VertexKind::Picture : VertexKind::Flat;
    GuiQuad quad = MakeQuad(area, uv, GetColor(), {kind, 0, 0, 0});
    // Replaces the single tint from MakeQuad, so the colour is passed in again.
    _gradient.Apply(quad, GetColor());
    mesh.AddPolygon(quad);
}

void Image::AddFilledPart(GuiMesh& mesh, const GuiMesh& whole, const Rect& area) const {
    // Clipping keeps the uv and tints of the whole, so the picture is uncovered and not squeezed.
    // The lower corner gives the left and bottom edges, the upper one the right and top.
    if (const auto part = StraightFill(area, _fillDirection, _fillAmount)) {
        return mesh.AddClipped(whole, std::array{EdgeThrough(part->Min(), {1, 0}), EdgeThrough(part->Min(), {0, 1}),
                                                 EdgeThrough(part->Max(), {-1, 0}), EdgeThrough(part->Max(), {0, -1})});
    }

    // Each half of the sweep is a convex wedge.
    const float half = 180.0f * _fillAmount;
    // The sweep covers twice `half`. An amount of 0.25 from origin 0 makes wedges from 0 to 45 and
    // 45 to 90 degrees; counterclockwise it starts at -90 and ends at the origin.
    const float start = _fillDirection == FillDirection::Clockwise ? _fillOrigin : _fillOrigin - 2 * half;
    for (const float from : {start, start + half}) {
        // The first edge keeps what the hand passes after `from`, the second what it passes before
        // `from + half`. One pair of edges could not bound a sweep over 180 degrees, such as the
        // 270 of an amount of 0.75.
        mesh.AddClipped(whole, std::array{EdgeThrough(area.Center(), ClockwiseNormal(from)),
                                          EdgeThrough(area.Center(), -ClockwiseNormal(from + half))});
    }
}

}  // namespace engine
