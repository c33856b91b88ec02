#pragma once

#include "engine/render/renderer.h"
#include "engine/render/sprite.h"

namespace engine {

/// Draws a sprite in the world, in its object's x and y. Without a material it is unlit and blended.
class SpriteRenderer : public Renderer {
public:
    DESCRIBED(SpriteRenderer);

    Weak<Sprite> GetSprite() const { return _sprite; }
    void SetSprite(Weak<Sprite> sprite) { _sprite = sprite; }

    Bounds WorldBounds() const override;
    void Submit(RenderQueue& queue, const RenderQueue::Placement& place) override;

    Color Tint = Colors::White;

private:
    Rect LocalRect() const;

    Weak<Sprite> _sprite;
    DrawList _quad;
};

}  // namespace engine
