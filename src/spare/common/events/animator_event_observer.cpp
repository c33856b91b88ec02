#include "spare/common/events/animator_event_observer.h"

#include "engine/core/describe.h"
#include "engine/text/strings.h"

namespace common {

DESCRIBE(EventResponse, FIELD(Name), FIELD(Response));
DESCRIBE(AnimatorEventObserver, FIELD(EventResponses), METHOD(Raise));

void AnimatorEventObserver::Raise(const std::string& key) {
    for (const auto& response : EventResponses) {
        if (Strings::Contains(response.Name, key)) response.Response.Raise();
    }
}

}  // namespace common
