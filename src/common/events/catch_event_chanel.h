#pragma once

#include <string>
#include <vector>

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

struct CatchEventInfo {
    DESCRIBED(CatchEventInfo);

    void PlayAction() const { action.Raise(); }

    std::string eventName;
    Event<> action;
};

/// Passes several channels on to listeners that content binds, while it is enabled.
class CatchEventChanel : public Component {
public:
    DESCRIBED(CatchEventChanel);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    std::vector<CatchEventInfo> _catchEventInfos;
    std::vector<Action<>> _listeners;  ///< One for each of those.
};

}  // namespace common
