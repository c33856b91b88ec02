#pragma once

#include <optional>

#include "engine/gui/gui_component.h"
#include "engine/render/graphics.h"

namespace engine {

class Camera;

DESCRIBED_ENUM(DrawSpace);

/// Draws the graphics of its object and of all below it, in sibling order. A canvas with none above it is a root:
/// unless it is in the world it fills the screen, `ReferenceHeight` units high. Disabling a canvas hides what is on it.
class Canvas : public GuiComponent {
public:
    DESCRIBED(Canvas);

    static constexpr float ReferenceHeight = 1920;

    /// The topmost canvas on or above the object; absent when there is none.
    static Weak<Canvas> RootOf(Weak<SceneMember> member);
    bool IsRoot() const { return _isRoot; }

    /// A higher one is drawn later and pressed first. A nested canvas has one only while it overrides the sorting.
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order) { _sortingOrder = order; }
    /// Lifts a nested canvas out of its parent's order and clipping.
    bool OverridesSorting() const { return _overrideSorting; }
    void SetOverridesSorting(bool overrides) { _overrideSorting = overrides; }
    /// When off, presses pass through all that is on it.
    bool ReceivesTouches() const { return _receivesTouches; }
    void SetReceivesTouches(bool receives) { _receivesTouches = receives; }

    /// Whether it is a hidden screen: wholly transparent and off the screen.
    bool IsPutAway() const;

    // The rest matters on a root only.

    /// `Camera` counts as `Overlay` while there is no camera.
    DrawSpace Space() const;
    void SetSpace(DrawSpace space);
    /// For a canvas in the world, the main camera stands in.
    Weak<Camera> GetCamera() const;
    void SetCamera(Weak<Camera> camera);
    float PlaneDistance() const { return _planeDistance; }
    /// Pixels to a unit.
    float ScaleFactor() const;
    /// Keeps the canvas as wide as `referenceSize` (`match` 0), as high (1), or between the two.
    void SetScaling(Vector2 referenceSize, float match);

    Vector2 WorldToScreen(Vector3 point) const;
    /// The sheet is the plane that the canvas is drawn in: pixels, or for one in the world its own space.
    Matrix4 WorldToSheet() const;
    std::optional<Vector2> ScreenToSheet(Vector2 screenPoint) const;

    /// Makes a root follow the screen and its camera. The frame calls it.
    void FitToScreen();

private:
    /// How the rectangle stood before the canvas took it over.
    struct Placement {
        Vector2 AnchorMin;
        Vector2 AnchorMax;
        Vector2 Position;
        Vector2 SizeDelta;
        Vector3 Scale;
    };

    void WhenCreated() override;
    void WhenDestroyed() override;
    void WhenReparented() override;

    Vector2 PixelSize() const;
    void ReleaseRect();

    DrawSpace _space = DrawSpace::Overlay;
    Weak<Camera> _camera;
    float _planeDistance = 100;
    int _sortingOrder = 0;
    bool _overrideSorting = false;
    bool _receivesTouches = true;

    Vector2 _referenceSize{ReferenceHeight, ReferenceHeight};
    float _match = 1;
    bool _isRoot = false;
    std::optional<Placement> _ownPlacement;
};

/// Fades, locks or lets presses through its object and all below it. Nested groups add up.
class CanvasGroup : public GuiComponent {
public:
    DESCRIBED(CanvasGroup);

    /// At 0 nothing below is drawn, but it still catches presses unless told otherwise.
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = Math::Clamp01(alpha); }
    /// When off, the controls below ignore presses, without looking disabled.
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    bool BlocksTouches() const { return _blocksTouches; }
    void SetBlocksTouches(bool blocks) { _blocksTouches = blocks; }

private:
    void WhenEnabled() override { Parts().Fader = this; }
    void WhenDisabled() override { Parts().Fader = nullptr; }

    float _alpha = 1;
    bool _interactable = true;
    bool _blocksTouches = true;
};

/// What lies below its object is neither drawn nor pressed outside the rectangle. The cut is upright on the canvas.
class RectClip : public GuiComponent {
public:
    DESCRIBED(RectClip);

private:
    void WhenEnabled() override { Parts().Clip = this; }
    void WhenDisabled() override { Parts().Clip = nullptr; }
};

}  // namespace engine
