#pragma once

#include <string>
#include <vector>

#include "common/layer.h"
#include "engine/core/asset.h"
#include "engine/scene/component.h"

namespace common {

class BaseEventObjectListener;

/// A moment of the game that scenes share as an asset.
class EventObject : public Asset {
public:
    DESCRIBED(EventObject);

    void RegisterListener(Weak<BaseEventObjectListener> listener) { _listeners.push_back(listener); }
    void UnregisterListener(Weak<BaseEventObjectListener> listener);

    /// Invokes the channel that has the asset's name, then the listeners, newest first. Failures are logged.
    void Raise();
    /// Lists the listeners in the log.
    void Log() const;

    std::string DeveloperDescription;

private:
    std::vector<Weak<BaseEventObjectListener>> _listeners;
};

/// Channel names, kept for designers.
class ChannelList : public Asset {
public:
    DESCRIBED(ChannelList);

    std::vector<std::string> Channels;
};

/// Listens to an `EventObject` while it is enabled.
class BaseEventObjectListener : public Component {
public:
    DESCRIBED(BaseEventObjectListener);

    virtual void OnEventRaised() = 0;

    Weak<EventObject> Event;

protected:
    void WhenEnabled() override { Event->RegisterListener(this); }
    void WhenDisabled() override;
};

/// Passes a channel on to listeners that content binds.
class EventListener : public Component {
public:
    DESCRIBED(EventListener);

    void OnEventRaised() { _response.Raise(); }

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    std::string _key;
    Event<> _response;
};

}  // namespace common
