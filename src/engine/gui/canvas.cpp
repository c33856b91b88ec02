/*
 * Fits root canvases to the screen and converts points between the world, the screen and the plane
 * that a canvas is drawn in. Changing the space, camera or scaling fits the canvas again at once.
 * The first fit saves the rectangle's own placement, which is given back when the canvas becomes
 * nested or moves into the world.
 */
#include "engine/gui/canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/gui/gui_system.h"
#include "engine/gui/plane_geometry.h"
#include "engine/platform/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/hidden.h"

namespace engine {

namespace {

/// On a screen that is narrower for its height, a canvas is higher instead.
constexpr float NarrowestWidth = 886;

}  // namespace

DESCRIBE_ENUM(DrawSpace, Overlay, Camera, World);
DESCRIBE(Canvas, FIELD(_space), FIELD(_camera).Optional(), FIELD(_planeDistance), FIELD(_sortingOrder),
         FIELD(_overrideSorting), FIELD(_receivesTouches), METHOD(SetSortingOrder));
DESCRIBE(CanvasGroup, FIELD(_alpha), FIELD(_interactable), FIELD(_blocksTouches), METHOD(SetAlpha),
         METHOD(SetInteractable), METHOD(SetBlocksTouches));
DESCRIBE(RectClip);

// Climbs to the very top and overwrites its find on the way, so the last canvas found is the
// topmost.
Weak<Canvas> Canvas::RootOf(Weak<SceneMember> member) {
    Weak<Canvas> root;
    for (auto object = member->GetObject(); object; object = object->Parent()) {
        const auto rect = RectTransform::Of(object);
        if (rect && rect->Parts.OwnCanvas) root = rect->Parts.OwnCanvas;
    }
    return root;
}

// Only the group on the canvas's own object is asked for its alpha. A root is never put away for
// its place, as it would be compared with itself.
bool Canvas::IsPutAway() const {
    if (IsHidden(*this)) return true;

    const auto rect = GetRectTransform();
    if (!rect->Parts.Fader || rect->Parts.Fader->Alpha() > 0) return false;

    const auto screen = RootOf(rect)->GetRectTransform();
    return screen != rect && !rect->BoundsIn(*screen).Overlaps(screen->LocalRect());
}

// The methods here that use `_camera` without a check rely on this: a result of `Camera` means
// that there is one.
DrawSpace Canvas::Space() const {
    return _space == DrawSpace::Camera && !_camera ? DrawSpace::Overlay : _space;
}

void Canvas::SetSpace(DrawSpace space) {
    _space = space;
    FitToScreen();
}

Weak<Camera> Canvas::GetCamera() const {
    return _camera || _space != DrawSpace::World ? _camera : Camera::Main();
}

void Canvas::SetCamera(Weak<Camera> camera) {
    _camera = camera;
    FitToScreen();
}

float Canvas::ScaleFactor() const {
    if (Space() == DrawSpace::World) return 1;
    const Vector2 scales = PixelSize() / _referenceSize;
    // With a reference height of 1920, a screen of 800 by 1920 gives the smaller of 1 and 800 /
    // 886, about 0.903. The canvas is then 886 units wide and about 2126 high.
    if (_match == 1) return std::min(scales.y, PixelSize().x / NarrowestWidth);
    // Blends by powers, so opposite ratios cancel out: scales of 2 and 0.5 at a match of 0.5 give
    // 1.
    return std::pow(scales.x, 1 - _match) * std::pow(scales.y, _match);
}

void Canvas::SetScaling(Vector2 referenceSize, float match) {
    _referenceSize = referenceSize;
    _match = match;
    FitToScreen();
}

Vector2 Canvas::WorldToScreen(Vector3 point) const {
    return Space() != DrawSpace::Overlay && GetCamera() ? GetCamera()->WorldToScreenPoint(point) : point;
}

Matrix4 Canvas::WorldToSheet() const {
    switch (Space()) {
        case DrawSpace::Camera: return Inverse(_camera->PixelsToWorld(_planeDistance));
        case DrawSpace::World: return GetTransform()->WorldToLocal();
        case DrawSpace::Overlay: break;
    }
    Matrix4 flatten;
    // In an overlay, world x and y are pixels already; only the depth has to go.
    flatten[2].z = 0;
    return flatten;
}

// Absent when a canvas in the world has no camera to look through, or when the ray misses its
// plane.
std::optional<Vector2> Canvas::ScreenToSheet(Vector2 screenPoint) const {
    if (Space() != DrawSpace::World) return screenPoint;
    if (!GetCamera()) return std::nullopt;

    const auto pose = GetTransform();
    const Ray ray = GetCamera()->ScreenPointToRay(screenPoint);
    const auto distance = Plane(pose->Forward(), pose->Position()).Raycast(ray);
    if (!distance) return std::nullopt;
    return pose->InverseTransformPoint(ray.PointAt(*distance));
}

void Canvas::FitToScreen() {
    if (!_isRoot || Space() == DrawSpace::World) return ReleaseRect();

    const auto rect = GetRectTransform();
    // Saved on the first fit only; later the rectangle holds the canvas's own values, and saving
    // those would lose the original.
    if (!_ownPlacement) {
        _ownPlacement = {rect->AnchorMin(), rect->AnchorMax(), rect->AnchoredPosition(), rect->SizeDelta(),
                         rect->LocalScale()};
    }

    const bool isOverlay = Space() == DrawSpace::Overlay;
    const Matrix4 toWorld = isOverlay ? Matrix4() : _camera->PixelsToWorld(_planeDistance);
    // A screen of 1080 by 2160 at a reference height of 1920 has a factor of 1.125, which makes
    // 960 by 1920 units.
    const Vector2 scaled = PixelSize() / ScaleFactor();
    // Rounding would otherwise leave a canvas that has the reference's height a little higher or lower.
    const bool hasHeightOfReference = ScaleFactor() == PixelSize().y / _referenceSize.y;
    rect->SetSize({scaled.x, hasHeightOfReference ? _referenceSize.y : scaled.y});
    // The length of the matrix's y column is the size of a pixel in the world, and the factor
    // makes it that of a unit.
    rect->SetLocalScale(Vector3(ScaleFactor() * Length(Vector3(toWorld[1]))));
    // Places the pivot at its own share of the screen, so the rectangle covers the screen whatever
    // its pivot.
    rect->SetPositionAndRotation(MultiplyPoint(toWorld, Vector3(PixelSize() * rect->Pivot(), 0)),
                                 isOverlay ? NoRotation : _camera->GetTransform()->Rotation());
}

void Canvas::WhenCreated() {
    // Must come before `WhenReparented`, whose search for the root finds this canvas only through
    // this entry.
    Parts().OwnCanvas = this;
    Global<GuiSystem>().Add(this);
    WhenReparented();
}

void Canvas::WhenDestroyed() {
    // Another canvas may have taken the entry since, and it must keep it.
    if (Parts().OwnCanvas == this) Parts().OwnCanvas = nullptr;
}

void Canvas::WhenReparented() {
    _isRoot = RootOf(this) == this;
    FitToScreen();
}

Vector2 Canvas::PixelSize() const {
    return Space() == DrawSpace::Camera ? _camera->PixelSize() : Screen::Size();
}

void Canvas::ReleaseRect() {
    if (!_ownPlacement) return;

    // Emptying the saved placement lets the next takeover save a fresh one.
    const Placement own = *std::exchange(_ownPlacement, std::nullopt);
    const auto rect = GetRectTransform();
    rect->SetLocalPosition({});
    rect->SetLocalRotation(NoRotation);
    rect->SetLocalScale(own.Scale);
    rect->SetAnchors(own.AnchorMin, own.AnchorMax);
    rect->SetSizeDelta(own.SizeDelta);
    rect->SetAnchoredPosition(own.Position);
}

}  // namespace engine
