#pragma once

#include "common/events/delegates.h"
#include "common/time/delays.h"
#include "engine/core/asset.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

/// An asset through which components pass values of T. A concrete channel describes `Event` and stores the payload.
template <class T>
class QuorUIEventSO : public Asset {
public:
    virtual T Payload() const = 0;
    virtual void SetPayload(T payload) = 0;

    void AddListener(Action<T> action) {
        if (!action) return;
        Listeners.Add(action);
        Event.Add(std::move(action));
    }
    void RemoveListener(const Action<T>& action) {
        Listeners.Remove(action);
        Event.Remove(action);
    }
    /// Those that content has bound stay.
    void RemoveAllListener() {
        Listeners.Clear();
        Event.RemoveAll();
    }

    /// Gives the stored payload to the listeners that code has added. One that throws is logged.
    void Invoke() {
        for (const auto& listener : std::vector(Listeners.Delegates())) {
            Guarded(Name(), [&] { listener(Payload()); });
        }
    }
    /// Gives another value to all listeners, content's too.
    virtual void Invoke(T otherPayload) { Event.Raise(otherPayload); }

    engine::Event<T> Event;
    DelegateCollection<void(T)> Listeners;
};

/// Passes a channel's values on to listeners that content binds. A concrete class describes both fields. Disabling one
/// takes every listener off the channel. Higher layers write `ui::EventListener`, since `common` has one too.
template <class T>
class EventListener : public Component {
public:
    virtual void OnEventRaised(T payload) { Response.Raise(payload); }

    Weak<QuorUIEventSO<T>> EventSOInStance;
    Event<T> Response;

protected:
    void WhenEnabled() override {
        Helper::DelayFrame(this, FramesBeforeListening,
                           [this] { EventSOInStance->AddListener(Bind(this, &EventListener::OnEventRaised)); });
    }
    void WhenDisabled() override {
        if (EventSOInStance) EventSOInStance->RemoveAllListener();
    }

private:
    /// Lets the listeners of the screen that is going away be cleared first.
    static constexpr int FramesBeforeListening = 5;
};

}  // namespace ui
