/*
 * Raises the event at the index that a clip passes in, after checking it against the list's
 * bounds.
 */
#include "spare/ui/motion/listener_animation_event.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ListenerAnimationEvent, FIELD(_listener), METHOD(OnAnimationEventTrigged));

void ListenerAnimationEvent::OnAnimationEventTrigged(int eventIndex) {
    if (eventIndex >= 0 && eventIndex < std::ssize(_listener)) _listener[eventIndex].Raise();
}

}  // namespace ui
