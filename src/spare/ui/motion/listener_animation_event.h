#pragma once

#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

/// Turns the numbered events of an animation clip into whatever content binds to them.
class ListenerAnimationEvent : public Component {
public:
    DESCRIBED(ListenerAnimationEvent);

    /// Nothing for an index outside the list.
    void OnAnimationEventTrigged(int eventIndex);

private:
    std::vector<Event<>> _listener;
};

}  // namespace ui
