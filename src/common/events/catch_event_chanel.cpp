#include "common/events/catch_event_chanel.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"

namespace common {

DESCRIBE(CatchEventInfo, FIELD(eventName), FIELD(action));
DESCRIBE(CatchEventChanel, FIELD(_catchEventInfos));

void CatchEventChanel::WhenEnabled() {
    for (const CatchEventInfo& info : _catchEventInfos) {
        _listeners.emplace_back(Bind(this, [info] { info.PlayAction(); }));
        ChannelCenter::AddListener(info.eventName, _listeners.back());
    }
}

void CatchEventChanel::WhenDisabled() {
    for (std::size_t index = 0; index < _listeners.size(); ++index) {
        ChannelCenter::RemoveListener(_catchEventInfos[index].eventName, _listeners[index]);
    }
    _listeners.clear();
}

}  // namespace common
