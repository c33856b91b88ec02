#pragma once

#include "data/records/event/event_data.h"
#include "net/layer.h"

namespace net::DataManagerStatic {

/// Whether a popup for the event is to be shown now, which then counts as a showing: at once while the event is new,
/// and otherwise as its rules say, or else the design's. Without any rules it always is.
bool AllowReshow(const EventData& event);

}  // namespace net::DataManagerStatic
