/*
 * Decides which components get their start and per-frame callbacks, and in what order. Join queues
 * a component that has not started; RunStarts later calls WhenStarted and enlists it, before the
 * pass that Run makes. Leaving only blanks a place, and CloseGaps packs the lists. Each component
 * records its own places, so it can be taken off without a search.
 */
#include "engine/scene/frame_callbacks.h"

#include "engine/core/frame_times.h"
#include "engine/scene/hidden.h"

namespace engine {
namespace {

bool Rests(const Component& component) {
    return IsHidden(component) && !dynamic_cast<const RunsWhileHidden*>(&component);
}

}  // namespace

void FrameCallbacks::Join(Component& component) {
    if (component._started) {
        Enlist(component);
    } else {
        _unstarted.emplace_back(&component);
    }
}

void FrameCallbacks::Leave(Component& component) {
    // An entry in the start queue stays, and RunStarts skips it.
    for (std::size_t list = 0; list < _lists.size(); ++list) Delist(component, list);
}

void FrameCallbacks::LeaveForGood(Component& component, FrameCallback callback) {
    const auto list = static_cast<std::size_t>(callback);
    Delist(component, list);
    // Differs from NotListed so that Enlist passes it over, even after disabling and enabling.
    component._listPlaces[list] = Component::NeverListed;
}

template <void (Component::*callback)()>
void FrameCallbacks::Pass(const CallList& list, std::string_view name) {
    // Callbacks may append and so move the vector's storage, which is why this goes by index, up
    // to the count at the outset.
    for (std::size_t index = 0, count = list.Components.size(); index < count; ++index) {
        Component* const component = list.Components[index];
        if (!component || Rests(*component)) continue;
        FrameTimes::InComponent(*component, [&] { component->Call(name, [=] { (component->*callback)(); }); });
    }
}

void FrameCallbacks::Run(FrameCallback callback) {
    RunStarts();
    const auto list = static_cast<std::size_t>(callback);
    switch (callback) {
        case FrameCallback::PhysicsStep: return Pass<&Component::EachPhysicsStep>(_lists[list], "EachPhysicsStep");
        case FrameCallback::Frame: return Pass<&Component::EachFrame>(_lists[list], "EachFrame");
        case FrameCallback::Late: return Pass<&Component::LateInFrame>(_lists[list], "LateInFrame");
    }
}

void FrameCallbacks::RunStarts() {
    // The position is a member because a start may step the physics world, which comes back here.
    while (_nextUnstarted < _unstarted.size()) {
        Component* const component = _unstarted[_nextUnstarted++].Get();
        // Toggling before the start can queue a component twice; the second entry finds it
        // started.
        if (!component || !component->_running || component->_started) continue;

        component->_started = true;
        component->Call("WhenStarted", [=] { component->WhenStarted(); });
        // WhenStarted may have disabled its component. If it was also enabled again, Join has
        // enlisted it and this adds nothing.
        if (component->_running) Enlist(*component);
    }
    _unstarted.clear();
    _nextUnstarted = 0;
}

void FrameCallbacks::Enlist(Component& component) {
    for (std::size_t list = 0; list < _lists.size(); ++list) {
        if (component._listPlaces[list] != Component::NotListed) continue;

        component._listPlaces[list] = static_cast<int>(_lists[list].Components.size());
        _lists[list].Components.push_back(&component);
    }
}

void FrameCallbacks::Delist(Component& component, std::size_t list) {
    int& place = component._listPlaces[list];
    if (place < 0) return;

    // Erasing would shift the places under a running pass.
    _lists[list].Components[place] = nullptr;
    _lists[list].HasGaps = true;
    place = Component::NotListed;
}

void FrameCallbacks::CloseGaps() {
    for (std::size_t list = 0; list < _lists.size(); ++list) {
        if (!std::exchange(_lists[list].HasGaps, false)) continue;

        std::erase(_lists[list].Components, nullptr);
        // With A, a gap and B, B moves from place 2 to 1.
        for (int place = 0; Component* const each : _lists[list].Components) each->_listPlaces[list] = place++;
    }
}

}  // namespace engine
