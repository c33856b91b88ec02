#pragma once

#include <string>
#include <vector>

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

struct EventResponse {
    DESCRIBED(EventResponse);

    std::string Name;
    Event<> Response;
};

/// Passes the events of animation clips on to listeners that content binds.
class AnimatorEventObserver : public Component {
public:
    DESCRIBED(AnimatorEventObserver);

    /// Runs every response whose name contains the key.
    void Raise(const std::string& key);

    std::vector<EventResponse> EventResponses;
};

}  // namespace common
