#pragma once

#include "engine/gui/graphics/corner_colors.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/render/sprite.h"

namespace engine {

/// The way in which a partly filled image grows. The two round ones start at `Image::SetFillOrigin`.
enum class FillDirection { Right, Left, Up, Down, Clockwise, CounterClockwise };
DESCRIBED_ENUM(FillDirection);

/// A box with smooth rounded corners, a border and a gradient; or a sprite or texture, tinted by the same. A sprite
/// that has a border is sliced.
class Image : public Graphic {
public:
    DESCRIBED(Image);

    Weak<Sprite> GetSprite() const { return _sprite; }
    void SetSprite(Weak<Sprite> sprite);
    /// A whole texture, such as a camera's. It is shown when there is no sprite.
    Weak<Texture> GetTexture() const { return _texture; }
    void SetTexture(Weak<Texture> texture);
    /// The part of the texture that is shown.
    Rect UvRect() const { return _uvRect; }
    void SetUvRect(Rect uv) { SetMeshValue(_uvRect, uv); }

    /// The picture keeps its shape, in the middle of the rectangle.
    void SetKeepsAspect(bool keeps) { SetMeshValue(_keepAspect, keeps); }
    /// Instead it fills the rectangle and loses what sticks out.
    void SetCrops(bool crops) { SetMeshValue(_crop, crops); }
    /// The size of the picture in units; zero without one.
    Vector2 NativeSize() const;
    void SetNativeSize();

    /// Half the shorter side or more makes a pill or a disc.
    float Radius() const { return _radius; }
    void SetRadius(float radius) { SetMeshValue(_radius, radius); }
    /// The border lies inside the rectangle, and fades with the image's alpha.
    void SetBorder(float width) { SetMeshValue(_border, width); }
    Color BorderColor() const { return _borderColor; }
    void SetBorderColor(Color color) { SetMeshValue(_borderColor, color); }
    /// It multiplies the colour.
    const CornerColors& GetGradient() const { return _gradient; }
    void SetGradient(CornerColors gradient) { SetMeshValue(_gradient, gradient); }

    /// How much is shown, from 0 to 1.
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount) { SetMeshValue(_fillAmount, Math::Clamp01(amount)); }
    FillDirection GetFillDirection() const { return _fillDirection; }
    void SetFillDirection(FillDirection direction) { SetMeshValue(_fillDirection, direction); }
    /// In degrees clockwise from the top.
    void SetFillOrigin(float degrees) { SetMeshValue(_fillOrigin, degrees); }

    float ContentSize(Axis axis) override;

protected:
    void BuildMesh(GuiMesh& mesh, const Rect& area) override;

private:
    bool IsSliced() const { return _sprite && _sprite->HasBorder(); }
    Rect DrawnArea(const Rect& area) const;
    /// The part of the texture that suits the rectangle.
    Rect DrawnUv(const Rect& area) const;
    void AddWhole(GuiMesh& mesh, const Rect& area) const;
    void AddBody(GuiMesh& mesh, const Rect& area) const;
    void AddFilledPart(GuiMesh& mesh, const GuiMesh& whole, const Rect& area) const;

    Weak<Sprite> _sprite;
    Weak<Texture> _texture;
    Rect _uvRect{0, 0, 1, 1};
    bool _keepAspect = false;
    bool _crop = false;

    float _radius = 0;
    float _border = 0;
    Color _borderColor = Colors::White;
    bool _hollow = false;  ///< Only the border is drawn, in the image's own colour and gradient.
    CornerColors _gradient;
    float _shadowBlur = 0;  ///< A shadow without an offset is a glow.
    Color _shadowColor = Colors::Clear;
    Vector2 _shadowOffset;

    float _fillAmount = 1;
    FillDirection _fillDirection = FillDirection::Right;
    float _fillOrigin = 0;
};

}  // namespace engine
