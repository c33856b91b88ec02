#pragma once

#include "common/events/channels.h"
#include "engine/core/event.h"
#include "race/layer.h"

namespace race {

/// Adds an object's handlers to events, or removes them, so that one list serves `WhenEnabled` and `WhenDisabled`.
template <class Owner>
class Listening {
public:
    Listening(Owner* owner, bool isListening) : _owner(owner), _isListening(isListening) {}

    template <class Method, class... Args>
    void operator()(Event<Args...>& event, Method method) const {
        _isListening ? event.Add(Bind(_owner, method)) : event.Remove(Bind(_owner, method));
    }

    template <class Method>
    void operator()(std::string_view channel, Method method) const {
        const Action<> listener = Bind(_owner, method);
        _isListening ? ChannelCenter::AddListener(channel, listener) : ChannelCenter::RemoveListener(channel, listener);
    }

private:
    Weak<Owner> _owner;
    bool _isListening;
};

}  // namespace race
