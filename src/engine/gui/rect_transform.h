#pragma once

#include <array>
#include <optional>

#include "engine/gui/layout/layout.h"
#include "engine/math/color.h"
#include "engine/math/rect.h"
#include "engine/scene/transform.h"

namespace engine {

class Canvas;
class CanvasGroup;
class FitToContent;
class Graphic;
class LayoutElement;
class LayoutGroup;
class RectClip;

/// The GUI components of one object, so that drawing and layout need not search. Each enters itself while it is
/// enabled.
struct GuiParts {
    Weak<Graphic> Drawn;
    Weak<Canvas> OwnCanvas;  ///< Also while it is disabled, because that hides it.
    Weak<CanvasGroup> Fader;
    Weak<RectClip> Clip;
    Weak<LayoutGroup> Group;
    Weak<LayoutElement> Element;
    Weak<FitToContent> Fitter;
    Color Tint = Colors::White;  ///< A control's state, for this object and all below it.
    bool IsLayoutMarked = false;
};

/// The transform of a GUI object: a rectangle that follows its parent's. The anchors are fractions of the parent, from
/// (0, 0) at the bottom left; the size is the distance between them plus the size delta; the anchored position leads
/// from between the anchors to the pivot, which is the object's origin.
class RectTransform final : public Transform {
public:
    DESCRIBED(RectTransform);

    /// Absent when the object has a plain transform, or is absent itself.
    static Weak<RectTransform> Of(Weak<SceneMember> member);
    /// A new active object with a rectangle that fills its parent.
    static Weak<RectTransform> Create(std::string name, Weak<SceneMember> parent = {});
    Weak<RectTransform> ParentRect() const { return Of(GetObject()->Parent()); }

    Vector2 AnchorMin() const { return _anchorMin; }
    Vector2 AnchorMax() const { return _anchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetAnchorMin(Vector2 min) { SetAnchors(min, _anchorMax); }
    void SetAnchorMax(Vector2 max) { SetAnchors(_anchorMin, max); }
    Vector2 Pivot() const { return _pivot; }
    void SetPivot(Vector2 pivot);

    Vector2 AnchoredPosition() const { return _anchoredPosition; }
    void SetAnchoredPosition(Vector2 position);
    void SetAnchoredX(float x) { SetAnchoredPosition({x, _anchoredPosition.y}); }
    void SetAnchoredY(float y) { SetAnchoredPosition({_anchoredPosition.x, y}); }
    void SetLocalPosition(Vector3 position) override;

    Vector2 SizeDelta() const { return _sizeDelta; }
    /// An axis that changes becomes the rectangle's own size, which a layout group then respects.
    void SetSizeDelta(Vector2 delta);
    /// From the lower anchor to the bottom left corner, and from the upper anchor to the top right corner.
    Vector2 OffsetMin() const { return _anchoredPosition - _sizeDelta * _pivot; }
    Vector2 OffsetMax() const { return OffsetMin() + _sizeDelta; }
    void SetOffsets(Vector2 min, Vector2 max);
    void FillParent();

    Vector2 Size() const { return _isLive ? _size : SizeWithin(ParentArea()); }
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// These keep the anchors.
    void SetSize(Vector2 size) { SetSizeDelta(size - AnchorSpan(ParentArea())); }
    void SetWidth(float width) { SetSizeDelta({width - AnchorSpan(ParentArea()).x, _sizeDelta.y}); }
    void SetHeight(float height) { SetSizeDelta({_sizeDelta.x, height - AnchorSpan(ParentArea()).y}); }

    /// In the object's own space.
    Rect LocalRect() const;
    /// Bottom left, top left, top right, bottom right. Under an overlay canvas the world is the screen, in pixels.
    std::array<Vector3, 4> WorldCorners() const;
    /// The smallest upright rectangle around it in another object's space.
    Rect BoundsIn(const Transform& space) const;

    // These work under a canvas of any mode.

    /// The smallest upright rectangle around it, in pixels.
    Rect ScreenRect() const;
    /// Where a pixel meets the rectangle's plane; nothing when the plane is seen edge on.
    std::optional<Vector2> ScreenToLocal(Vector2 screenPoint) const;
    bool ContainsScreenPoint(Vector2 screenPoint) const;

    // For layouts.

    /// The size that content or code gave it, whatever a layout has made of it since. 0 on an axis that has none.
    Vector2 OwnSize() const;
    /// `start` counts from the parent's left or top edge.
    void PlaceInGroup(Axis axis, float start, float size);
    void SetLaidOutSize(Axis axis, float size);

    GuiParts Parts;

private:
    void WhenCreated() override;
    void WhenReparented() override { Settle(); }

    Rect ParentArea() const;
    Vector2 AnchorSpan(const Rect& parent) const { return parent.Size() * (_anchorMax - _anchorMin); }
    Vector2 SizeWithin(const Rect& parent) const { return AnchorSpan(parent) + _sizeDelta; }
    Vector2 AnchorPoint(const Rect& parent) const;

    void Settle();
    /// Works out the local position and the size, and those of the children. Returns whether the size has changed.
    bool Place();
    void PlaceAndMark();

    Vector2 _anchorMin{0.5f, 0.5f};
    Vector2 _anchorMax{0.5f, 0.5f};
    Vector2 _pivot{0.5f, 0.5f};
    Vector2 _anchoredPosition;
    Vector2 _sizeDelta;
    std::optional<Vector2> _ownSize;  ///< Kept apart once a layout writes the size delta.

    bool _isLive = false;  ///< It hears of new parents, so `_size` can be trusted.
    Vector2 _size;
    std::optional<Rect> _placedArea;
    Vector2 _placedPosition;
};

}  // namespace engine
