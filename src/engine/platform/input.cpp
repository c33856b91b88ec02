/*
 * Queues posted input and applies it in the input phase of a frame, so that what the game reads
 * stays the same for the rest of that frame. The `Post` functions only append to `Posted`. `Run`
 * first clears what belonged to the last frame, then passes each entry to `Apply`, which updates
 * pointers and keys and records the accepted event in `Events`. The query functions read this
 * shared `InputState`.
 */
#include "engine/platform/input.h"

#include <algorithm>
#include <optional>
#include <set>
#include <utility>
#include <vector>

#include "engine/core/frame_system.h"
#include "engine/core/global.h"

namespace engine {

namespace {

struct InputState : FrameSystem {
    using Type = InputEvent::Type;

    /// What lasts for one frame.
    struct Changes {
        bool FirstWentDown = false;
        bool LastWentUp = false;
        Vector2 Scroll;
        std::set<Key> KeysDown;
        std::set<Key> KeysUp;
        std::string Text;
    };

    InputState() : FrameSystem({FramePhase::Input}) {}

    void Run(FramePhase) override {
        Frame = {};
        Events.clear();
        // An ended pointer stays listed for the frame in which it ended and goes at the start of
        // the next.
        std::erase_if(Pointers, [](const Pointer& pointer) { return pointer.Ended; });
        // Only the id and position carry over; the movement and the flags start afresh.
        for (auto& pointer : Pointers) pointer = {.Id = pointer.Id, .Position = pointer.Position};

        for (auto& event : Posted) event ? Apply(std::move(*event)) : ReleaseAll();
        Posted.clear();
    }

    void Apply(InputEvent event) {
        switch (event.Kind) {
            case Type::PointerDown: Press(event); break;
            case Type::PointerMove: Move(event); break;
            case Type::PointerUp:
            case Type::PointerCancel:
                // Returning skips the recording below, so an up or cancel without a held pointer
                // does not reach `Events`. Key releases without a press are dropped in the same
                // way.
                if (!Lift(event)) return;
                break;
            case Type::Scroll: Frame.Scroll += event.Delta; break;
            case Type::KeyDown:
                if (event.Code == Key::None) return;
                // The insertion fails for a key that is already held, so a repeat is recorded as
                // an event but not in `KeysDown`.
                if (HeldKeys.insert(event.Code).second) Frame.KeysDown.insert(event.Code);
                break;
            case Type::KeyUp:
                if (HeldKeys.erase(event.Code) == 0) return;
                Frame.KeysUp.insert(event.Code);
                break;
            case Type::Text: Frame.Text += event.Text; break;
        }
        // Recorded last, because `Move` fills in the event's `Delta` first.
        Events.push_back(std::move(event));
    }

    void Press(const InputEvent& event) {
        // A second down with the same id means that the up got lost. Cancelling first makes the
        // events down, cancel, down, so each down still has its own end.
        if (const auto* lost = FindHeld(event.PointerId)) Cancel(*lost);
        // Asked before the new pointer is added, which would itself count as held.
        if (!AnyHeld()) Frame.FirstWentDown = true;
        Pointers.push_back({.Id = event.PointerId, .Position = event.Position, .Began = true});
        LastPosition = event.Position;
    }

    void Move(InputEvent& event) {
        LastPosition = event.Position;
        if (auto* pointer = FindHeld(event.PointerId)) {
            // The exchange yields the old position: from (10, 5) to (14, 5) the event gets (4, 0).
            // The pointer sums up these steps over the frame.
            event.Delta = event.Position - std::exchange(pointer->Position, event.Position);
            pointer->Delta += event.Delta;
        }
    }

    bool Lift(InputEvent& event) {
        auto* pointer = FindHeld(event.PointerId);
        if (!pointer) return false;

        // A finger may lift away from its last known place, and that step counts as movement. This
        // must come before `Ended` is set, since `Move` finds only held pointers.
        Move(event);
        pointer->Ended = true;
        pointer->Cancelled = event.Kind == Type::PointerCancel;
        if (!AnyHeld()) Frame.LastWentUp = true;
        return true;
    }

    void Cancel(const Pointer& pointer) {
        Apply({.Kind = Type::PointerCancel, .PointerId = pointer.Id, .Position = pointer.Position});
    }

    // `Cancel` marks pointers without removing them, so the loop over them stays valid. Each key
    // release takes the key out of `HeldKeys`, which ends the second loop.
    void ReleaseAll() {
        for (const auto& pointer : Pointers) {
            if (!pointer.Ended) Cancel(pointer);
        }
        while (!HeldKeys.empty()) Apply({.Kind = Type::KeyUp, .Code = *HeldKeys.begin()});
    }

    Pointer* FindHeld(int id) {
        for (auto& pointer : Pointers) {
            // After a quick tap and a new press in one frame, the same id is listed twice; only
            // the one that has not ended is meant.
            if (pointer.Id == id && !pointer.Ended) return &pointer;
        }
        return nullptr;
    }

    bool AnyHeld() const { return !std::ranges::all_of(Pointers, &Pointer::Ended); }

    std::vector<std::optional<InputEvent>> Posted;  ///< An empty entry releases everything.
    std::vector<InputEvent> Events;
    std::vector<Pointer> Pointers;
    std::set<Key> HeldKeys;
    Vector2 LastPosition;
    Changes Frame;
    bool TextWanted = false;
};

void PostInput(std::optional<InputEvent> event) {
    Global<InputState>().Posted.push_back(std::move(event));
}

}  // namespace

namespace Input {

using Type = InputEvent::Type;

std::span<const Pointer> Pointers() {
    // The span points into the live list, so it should not be kept beyond this frame.
    return Global<InputState>().Pointers;
}
bool PointerWentDown() {
    return Global<InputState>().Frame.FirstWentDown;
}
bool IsPointerHeld() {
    return Global<InputState>().AnyHeld();
}
bool PointerWentUp() {
    return Global<InputState>().Frame.LastWentUp;
}
Vector2 PointerPosition() {
    // A finger that ended in this frame is still listed and counts here.
    return Pointers().empty() ? Global<InputState>().LastPosition : Pointers()[0].Position;
}
Vector2 ScrollDelta() {
    return Global<InputState>().Frame.Scroll;
}

bool KeyWentDown(Key key) {
    return Global<InputState>().Frame.KeysDown.contains(key);
}
bool IsKeyHeld(Key key) {
    return Global<InputState>().HeldKeys.contains(key);
}
bool KeyWentUp(Key key) {
    return Global<InputState>().Frame.KeysUp.contains(key);
}
const std::string& TypedText() {
    return Global<InputState>().Frame.Text;
}

std::span<const InputEvent> Events() {
    return Global<InputState>().Events;
}

void SetTextWanted(bool wanted) {
    Global<InputState>().TextWanted = wanted;
}
bool IsTextWanted() {
    return Global<InputState>().TextWanted;
}

void PostPointerDown(Vector2 position, int pointerId) {
    PostInput(InputEvent{Type::PointerDown, pointerId, position});
}
void PostPointerMove(Vector2 position, int pointerId) {
    PostInput(InputEvent{Type::PointerMove, pointerId, position});
}
void PostPointerUp(Vector2 position, int pointerId) {
    PostInput(InputEvent{Type::PointerUp, pointerId, position});
}
void PostScroll(Vector2 position, Vector2 notches) {
    PostInput(InputEvent{.Kind = Type::Scroll, .Position = position, .Delta = notches});
}
void PostKeyDown(Key key) {
    PostInput(InputEvent{.Kind = Type::KeyDown, .Code = key});
}
void PostKeyUp(Key key) {
    PostInput(InputEvent{.Kind = Type::KeyUp, .Code = key});
}
void PostText(std::string text) {
    PostInput(InputEvent{.Kind = Type::Text, .Text = std::move(text)});
}
void PostReleaseAll() {
    // The empty entry keeps its place in the queue: what was posted before it is released, and
    // what comes after it is not.
    PostInput(std::nullopt);
}

}  // namespace Input

}  // namespace engine
