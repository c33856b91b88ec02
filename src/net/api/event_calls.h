#pragma once

#include "data/records/event/event_messages.h"
#include "net/http/api_call.h"

/// Live events. A report that nobody answers waits on the device.
namespace net::ApiManager {

/// A `GetEventsResponseData`.
BytesCall GetEvents();
ApiCall<> UpdateEventLastShow(Shared<UpdateEventLastShowRequestData> request);
ApiCall<> UpdateManyEventLastShow(List<Shared<UpdateEventLastShowRequestData>> requests);

}  // namespace net::ApiManager
