/*
 * Draws a sprite as one tinted quad in the object's plane. `LocalRect` gives its size and place
 * around the pivot, and both the bounds and the drawn corners come from it, so they agree.
 */
#include "engine/render/sprite_renderer.h"

#include <array>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(SpriteRenderer, FIELD(_sprite).Optional(), FIELD(Tint));

namespace {

struct DefaultSpriteLook {
    Weak<Material> Blended = Material::Create(Shader::Find("blended"));
};

}  // namespace

// Puts the pivot at the origin. An area of 200 by 100 pixels at 100 per unit, with its pivot in
// the middle, reaches from (-1, -0.5) to (1, 0.5).
Rect SpriteRenderer::LocalRect() const {
    if (!_sprite) return {};

    const Vector2 size = _sprite->Area.Size() / _sprite->PixelsPerUnit;
    return Rect::FromMinMax(-_sprite->Pivot * size, (1.0f - _sprite->Pivot) * size);
}

Bounds SpriteRenderer::WorldBounds() const {
    const Rect rect = LocalRect();
    return Bounds{{rect.Center(), 0}, {rect.Size(), 0}}.Transformed(GetTransform()->LocalToWorld());
}

void SpriteRenderer::Submit(RenderQueue& queue, const RenderQueue::Placement& place) {
    if (!_sprite || Tint.a <= 0) return;

    // The same fractions pick a point in the rectangle and in the texture area, so the two always
    // match.
    const auto corner = [rect = LocalRect(), uv = _sprite->Uv(), tint = PackedColor(Tint)](float x, float y) {
        return DrawVertex{{rect.PointAt({x, y}), 0}, uv.PointAt({x, y}), tint};
    };
    const auto material = SharedMaterial() ? SharedMaterial() : Global<DefaultSpriteLook>().Blended;
    // The quad is kept between calls, so the last one has to go first.
    _quad.Clear();
    _quad.AddQuad({.Look = material, .Main = _sprite->Source},
                  std::array{corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)});
    queue.Add(_quad, place, material->Queue());
}

}  // namespace engine
