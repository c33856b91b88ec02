#pragma once

#include "engine/math/rect.h"
#include "engine/render/texture.h"

namespace engine {

/// A rectangle of a texture, for images and world sprites.
class Sprite : public Asset {
public:
    DESCRIBED(Sprite);

    /// The whole texture. It lives until it is destroyed, and does not own the texture.
    static Weak<Sprite> Create(Weak<Texture> texture);

    /// `Area` in texture coordinates.
    Rect Uv() const;
    bool HasBorder() const { return Border != Vector4(); }

    /// The sprite with the key `atlas[name]` takes the name alone.
    void WhenLoaded() override;

    Weak<Texture> Source;
    Rect Area;                  ///< In pixels from the bottom left.
    Vector4 Border;             ///< The pixels that slicing does not stretch: left, bottom, right, top.
    Vector2 Pivot{0.5f, 0.5f};  ///< As a fraction of `Area`.
    float PixelsPerUnit = 100;  ///< In the world. In the GUI, 100 draws one pixel to a unit.
};

}  // namespace engine
