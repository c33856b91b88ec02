#include "engine/gui/input/pointer_router.h"

#include <algorithm>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include <glm/common.hpp>

#include "engine/core/global.h"
#include "engine/core/scratch.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/control.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/gui/graphics/visible_graphics.h"
#include "engine/gui/input/tap_guard.h"
#include "engine/gui/plane_geometry.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"

namespace engine::PointerRouter {

namespace {

/// Of the screen's longer side: about 16 units, so a finger may wobble on a button inside a list.
constexpr float DragThreshold = 1.0f / 120.0f;

/// Units a second. What passes by faster can hardly be aimed at: a button is gone in a third of a second.
constexpr float GlidingSpeed = 400;

/// In units. A finger that comes down just beside a control which is smaller still means it.
constexpr float FingerWidth = 120;

/// A copy, because a handler may add and destroy components.
template <class Interface>
Scratch<Weak<Interface>> HandlersOn(Weak<SceneObject> object) {
    Scratch<Weak<Interface>> handlers;
    if (!object) return handlers;

    for (int index = 0; index < object->ComponentCount(); ++index) {
        const Weak<Component> component = object->ComponentAt(index);
        const auto handler = component.template As<Interface>();
        if (handler && component->IsActiveAndEnabled()) handlers.push_back(handler);
    }
    return handlers;
}

template <class Interface, class... Args>
void Send(Weak<SceneObject> object, void (Interface::*method)(const Args&...), const Args&... args) {
    for (const auto& handler : HandlersOn<Interface>(object)) {
        if (handler) Guarded("Pointer handler", [&] { (*handler.*method)(args...); });
    }
}

template <class... Interfaces>
Weak<SceneObject> NearestWith(Weak<SceneObject> object) {
    while (object && (HandlersOn<Interfaces>(object).empty() && ...)) object = object->Parent();
    return object;
}

Weak<SceneObject> ChooseDragTarget(Weak<SceneObject> pressed, Vector2 direction) {
    const auto nearest = NearestWith<IDragHandler>(pressed);
    for (auto object = nearest; object; object = NearestWith<IDragHandler>(object->Parent())) {
        const auto wants = [&](const auto& handler) { return handler->WantsDrag(direction); };
        if (std::ranges::any_of(HandlersOn<IDragHandler>(object), wants)) return object;
    }
    return nearest;
}

/// The list that glides with the object in it. A finger there only stops it, and must not buy what passes by.
Weak<SceneObject> FindGlidingList(Weak<SceneObject> object) {
    for (; object; object = object->Parent()) {
        const auto list = object->Find<ScrollView>();
        if (list && Length(list->Velocity()) > GlidingSpeed) break;
    }
    return object;
}

/// One finger from down to up, or the mouse while it hovers.
class PointerTrack {
public:
    void Down(const InputEvent& input) {
        Follow(input);
        _isDown = true;
        _event.PressPosition = input.Position;
        _event.Pressed = _event.Hit;
        const auto gliding = FindGlidingList(_event.Hit);
        const auto pressed = NearestWith<IPressHandler, IClickHandler>(_event.Hit);
        const auto clicked = NearestWith<IClickHandler>(_event.Hit);
        const bool isTap = !gliding && Global<TapGuard>().Accept(input.Position, clicked);
        // A pedal or a stick, which needs its press for as long as it is held. A slider can wait.
        const bool isHeld = pressed != clicked && !pressed->Find<Control>();
        _pressTarget = gliding ? gliding : isTap || isHeld ? pressed : nullptr;
        _clickTarget = isTap ? clicked : nullptr;
        _nearestDragger = NearestWith<IDragHandler>(_event.Hit);
        _pressedPart = PartOfClickTarget(input.Position);

        const auto control = NearestWith<Control>(_event.Hit);
        SetSelected(isTap && control && control->Find<Control>()->AcceptsInput() ? control : nullptr);
        Send(_pressTarget, &IPressHandler::OnPointerDown, _event);
    }

    void Move(const InputEvent& input) {
        Follow(input);
        if (!_isDown || input.Delta == Vector2()) return;

        if (!_event.IsDragging && HasLeftThreshold()) BeginDrag();
        if (_event.IsDragging) Send(_dragTarget, &IDragHandler::OnDrag, _event);
    }

    void Up(const InputEvent& input) {
        Move(input);
        const bool isClick = input.Kind == InputEvent::Type::PointerUp &&
                             (NearestWith<IClickHandler>(_event.Hit) == _clickTarget || HasTargetMovedOn());

        Global<TapGuard>().EndTouch();
        if (_event.IsDragging) Send(_dragTarget, &IDragHandler::OnEndDrag, _event);
        Send(_pressTarget, &IPressHandler::OnPointerUp, _event);
        if (isClick) Send(_clickTarget, &IClickHandler::OnPointerClick, _event);
        Hover(nullptr);
    }

private:
    void Follow(const InputEvent& input) {
        _event.PointerId = input.PointerId;
        _event.Position = input.Position;
        _event.Delta = input.Delta;
        _event.Hit = HitTest(input.Position);
        Hover(_event.Hit);
    }

    void Hover(Weak<SceneObject> hit) {
        if (!_hovered.empty() && _hovered.front() == hit) return;

        Scratch<Weak<SceneObject>> chain;
        for (; hit; hit = hit->Parent()) chain.push_back(hit);

        Scratch<Weak<SceneObject>> before;
        before.assign(_hovered.begin(), _hovered.end());
        _hovered.assign(chain.begin(), chain.end());
        for (const auto& object : before) {
            if (std::ranges::count(chain, object) == 0) Send(object, &IHoverHandler::OnPointerExit, _event);
        }
        for (const auto& object : chain) {
            if (std::ranges::count(before, object) == 0) Send(object, &IHoverHandler::OnPointerEnter, _event);
        }
    }

    bool HasLeftThreshold() const {
        if (!_nearestDragger) return false;

        const auto waits = [](const auto& handler) { return handler->WaitsForDragThreshold(); };
        return !Rests() || !std::ranges::all_of(HandlersOn<IDragHandler>(_nearestDragger), waits);
    }

    bool Rests() const {
        const float longerSide = std::max(Screen::Size().x, Screen::Size().y);
        return Distance(_event.Position, _event.PressPosition) < DragThreshold * longerSide;
    }

    Vector2 PartOfClickTarget(Vector2 place) const {
        const auto rect = ClickRect();
        return rect.IsEmpty() ? Vector2(0.5f, 0.5f) : (place - rect.Min()) / rect.Size();
    }

    Rect ClickRect() const {
        const auto transform = _clickTarget ? RectTransform::Of(_clickTarget) : nullptr;
        return transform ? transform->ScreenRect() : Rect();
    }

    /// A popup that is still opening takes its buttons along, and a finger that rests on one stays behind.
    bool HasTargetMovedOn() const {
        const auto rect = ClickRect();
        return Rests() && !rect.IsEmpty() &&
               NearestWith<IClickHandler>(HitTest(rect.PointAt(_pressedPart))) == _clickTarget;
    }

    void BeginDrag() {
        _dragTarget = ChooseDragTarget(_nearestDragger, _event.Position - _event.PressPosition);
        _event.IsDragging = true;
        if (_clickTarget != _dragTarget) _clickTarget = nullptr;
        if (_pressTarget != _dragTarget)
            Send(std::exchange(_pressTarget, nullptr), &IPressHandler::OnPointerUp, _event);
        Send(_dragTarget, &IDragHandler::OnBeginDrag, _event);
    }

    PointerEvent _event;
    bool _isDown = false;
    Weak<SceneObject> _pressTarget;
    Weak<SceneObject> _clickTarget;
    Vector2 _pressedPart;  ///< Where the click's target was pressed: a share of its size.
    Weak<SceneObject> _nearestDragger;
    Weak<SceneObject> _dragTarget;
    std::vector<Weak<SceneObject>> _hovered;
};

struct RouterState {
    VisibleGraphics Touchable;  ///< Kept for its memory.
    std::map<int, PointerTrack> Tracks;
    Weak<SceneObject> Selected;
};

/// Whether the filters on the object let it have a press there.
bool TakesPoint(const Weak<SceneObject>& object, Vector2 screenPoint) {
    return std::ranges::all_of(HandlersOn<IHitFilter>(object), [&](const auto& filter) {
        bool caught = true;
        Guarded("Hit filter", [&] { caught = filter->CatchesPoint(screenPoint); });
        return caught;
    });
}

/// How far beside the item the point lies, if a finger there still means it.
std::optional<float> FingerDistance(const VisibleGraphics::Item& item, float pixelsToUnit, Vector2 point) {
    if (!item.Window.Contains(point)) return std::nullopt;

    const Rect area = BoundsOf(item.Source->GetRectTransform()->LocalRect(), item.ToSheet);
    const Vector2 beyond = glm::max(glm::abs(point - area.Center()) - area.Size() / 2.0f, Vector2());
    const Vector2 leeway = glm::max(Vector2(FingerWidth * pixelsToUnit) - area.Size(), Vector2()) / 2.0f;
    if (beyond == Vector2() || beyond.x > leeway.x || beyond.y > leeway.y) return std::nullopt;
    return Length(beyond);
}

/// The control nearest to the point among those that lie on `hit`, unless that belongs to a control itself.
Weak<SceneObject> FindBeside(const VisibleGraphics& graphics, const Weak<SceneObject>& hit, Vector2 screenPoint) {
    const auto pressed = NearestWith<Control>(hit);
    Weak<SceneObject> nearest;
    float least = 0;
    for (const auto& sheet : graphics.Sheets()) {
        if (sheet.Root->Space() == DrawSpace::World) continue;
        for (const auto& item : graphics.ItemsOf(sheet)) {
            const auto object = item.Source->GetObject();
            if (object == hit) {
                nearest = nullptr;  // What came before lies below it.
                continue;
            }
            const auto distance = FingerDistance(item, sheet.Root->ScaleFactor(), screenPoint);
            if (!distance || (nearest && *distance >= least)) continue;
            const auto control = object->Find<Control>();
            if (!control || !control->AcceptsInput() || (pressed && !object->IsWithin(pressed))) continue;
            nearest = object;
            least = *distance;
        }
    }
    return nearest;
}

void TurnWheel(const InputEvent& input) {
    const PointerEvent event{.Position = input.Position, .Delta = input.Delta, .Hit = HitTest(input.Position)};
    Send(NearestWith<IWheelHandler>(event.Hit), &IWheelHandler::OnWheel, event);
}

}  // namespace

Weak<SceneObject> HitTest(Vector2 screenPoint) {
    auto& graphics = Global<RouterState>().Touchable;
    graphics.Collect(VisibleGraphics::Purpose::HitTest);
    Weak<SceneObject> hit;
    for (const auto& graphic : graphics.FindAt(screenPoint)) {
        if (!graphic || !TakesPoint(graphic->GetObject(), screenPoint)) continue;
        hit = graphic->GetObject();
        break;
    }
    const auto beside = FindBeside(graphics, hit, screenPoint);
    return beside ? beside : hit;
}

Weak<SceneObject> FindPressTarget(Vector2 screenPoint) {
    return NearestWith<IPressHandler, IClickHandler>(HitTest(screenPoint));
}

Weak<SceneObject> Selected() {
    return Global<RouterState>().Selected;
}

void SetSelected(Weak<SceneObject> object) {
    const auto before = std::exchange(Global<RouterState>().Selected, object);
    if (before == object) return;

    Send(before, &ISelectHandler::OnDeselect);
    if (Selected() == object) Send(object, &ISelectHandler::OnSelect);
}

void IgnoreSecondTap(float unseenSeconds, Weak<SceneObject> changed) {
    Global<TapGuard>().NoteChange(unseenSeconds, changed);
}

void IgnoreSecondTapThere() {
    Global<TapGuard>().NoteNewUse();
}

bool TakesTap(Vector2 screenPoint) {
    return Global<TapGuard>().Takes(screenPoint, NearestWith<IClickHandler>(HitTest(screenPoint)));
}

void Dispatch() {
    using enum InputEvent::Type;
    Global<TapGuard>().BeginFrame();
    auto& tracks = Global<RouterState>().Tracks;
    for (const InputEvent& input : Input::Events()) {
        switch (input.Kind) {
            case PointerDown: tracks[input.PointerId].Down(input); break;
            case PointerMove: tracks[input.PointerId].Move(input); break;
            case PointerUp:
            case PointerCancel:
                tracks[input.PointerId].Up(input);
                tracks.erase(input.PointerId);
                break;
            case Scroll: TurnWheel(input); break;
            default: break;
        }
    }
}

}  // namespace engine::PointerRouter
