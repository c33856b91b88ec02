#pragma once

#include "common/geometry/transform_handle_general.h"
#include "engine/net/http.h"
#include "engine/scene/component.h"
#include "race/layer.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/car_events.h"

namespace race {

/// Shows something that happens to the car that it lies on or below, while it is enabled. It changes no game state.
class BaseCarEffect : public Component {
public:
    DESCRIBED(BaseCarEffect);

protected:
    // A derived class that overrides one of these calls it too.
    void WhenCreated() override { _controller = FindInParents<BaseCarController>(); }
    void WhenEnabled() override { SetListening(true); }
    void WhenDisabled() override { SetListening(false); }

    /// Names the car's events with `On`. The one list serves to subscribe and to unsubscribe.
    virtual void Listen(CarEvents&) {}

    template <class Owner, class... Params, class... Args>
    void On(Event<Args...>& event, void (Owner::*handler)(Params...)) {
        On(event, static_cast<Owner*>(this), handler);
    }
    template <class Target, class Method, class... Args>
    void On(Event<Args...>& event, Target target, Method handler) {
        _isListening ? event.Add(Bind(target, handler)) : event.Remove(Bind(target, handler));
    }

    Weak<BaseCarController> _controller;

private:
    void SetListening(bool isListening);

    bool _isListening = false;
};

}  // namespace race
