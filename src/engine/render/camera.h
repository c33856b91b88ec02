#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/ray.h"
#include "engine/render/render_texture.h"
#include "engine/render/view.h"
#include "engine/scene/component.h"

namespace engine {

/// What is behind the things that a camera sees.
enum class Backdrop : std::uint8_t {
    Sky,
    Color,
    Earlier,  ///< What the cameras of lower `Order` drew.
};
DESCRIBED_ENUM(Backdrop);

/// Draws what lies along its object's forward axis, while it is enabled. Screen points are in the pixels of its target
/// from the bottom left, and viewport points run from 0 to 1; the z of both is the distance along the forward axis.
class Camera : public Component {
public:
    DESCRIBED(Camera);

    /// The first enabled camera whose object has the tag "MainCamera".
    static Weak<Camera> Main();
    /// The enabled cameras, in the order in which they were enabled. For use on the spot.
    static std::span<const Weak<Camera>> All();

    /// The size of its target.
    Vector2 PixelSize() const;
    float Aspect() const;

    Vector3 WorldToScreenPoint(Vector3 point) const;
    Vector3 WorldToViewportPoint(Vector3 point) const;
    Vector3 ScreenToWorldPoint(Vector3 point) const;
    Vector3 ViewportToWorldPoint(Vector3 point) const;
    /// Starts on the near plane.
    Ray ScreenPointToRay(Vector2 point) const;
    /// Takes pixels to the plane at that distance, with z along the forward axis in units of one pixel there.
    Matrix4 PixelsToWorld(float distance) const;

    Matrix4 WorldToCamera() const;
    Matrix4 Projection() const;
    /// What it sees at this moment.
    View CurrentView() const;

    /// Things on that layer are not drawn beyond the distance; 0 leaves it to `Far`.
    void SetLayerCullDistance(int layer, float distance);

    /// Draws into `Target` now, enabled or not. Where nothing can draw, the target is only cleared.
    void Render();

    float FieldOfView = 60;  ///< Vertical, in degrees.
    float LeastAspect = 0;   ///< Width to height. A narrower view is higher instead, and shows as much to the sides.
    float OrthographicSize = 0;  ///< Half the height of the view; 0 is perspective.
    float Near = 0.3f;
    float Far = 1000;
    LayerMask CullingMask = LayerMask::All();
    bool CullsByLayer = true;  ///< Whether the distances of the layers count.
    Backdrop Behind = Backdrop::Sky;
    Color Background = Colors::Black;  ///< For `Backdrop::Color`.
    int Order = 0;                     ///< Lower draws first. All that draw to a texture come before the others.
    Weak<RenderTexture> Target;        ///< Absent: the screen.
    /// Whether the render scale and edge smoothing apply. An interface camera turns it off, and with it off for
    /// every later camera.
    bool Scaled = true;
    int Samples = 0;  ///< Of each pixel, for smooth edges; 0 leaves it to the quality level. The first camera decides.

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    /// Half the size of the view at that distance.
    Vector2 HalfSizeAt(float distance) const;

    std::vector<float> _layerCullDistances;  ///< By layer.
};

}  // namespace engine
