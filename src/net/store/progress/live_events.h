#pragma once

#include "data/records/event/event_data.h"
#include "data/records/event/event_messages.h"
#include "engine/tasks/task.h"
#include "net/layer.h"

namespace net::DataManagerStatic {

/// The events that the home shows the player now.
List<Shared<EventData>> LiveEvents();
/// Takes those that the server has granted; none if absent.
void SetEvents(Shared<GetEventsResponseData> granted);
/// Whether the day has passed for which the server was asked for them. New ones begin at midnight.
bool AreEventsOld();
/// Asks again.
Task<> GetEvents();
/// For when the home goes: those that it has shown after their end have had their last showing.
void ReportLastShows();

}  // namespace net::DataManagerStatic
