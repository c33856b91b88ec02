// Live events. `Account::TellEvents` begins them.

#include <algorithm>

#include "data/rules/player/live_events.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

List<Shared<EventDetail>>& EventsOfKind(Account& account, EventType type) {
    const auto* const kind = std::ranges::find(Rules::EventKinds, type, &Rules::EventKind::Type);
    Require(kind != std::end(Rules::EventKinds), ReturnCode::InvalidArguments);
    if (!account.Events) account.Events = New<GetEventsResponseData>();
    return (*account.Events).*kind->Granted;
}

Shared<Bytes> GetEvents(Account& account) {
    return Wire(account.TellEvents());
}

/// One that is gone may be reported late.
void NoteLastShow(Account& account, const UpdateEventLastShowRequestData& request) {
    for (const auto& event : EventsOfKind(account, request.EventType)) {
        if (event->ID == request.ID && event->SubID == request.SubID) event->IsLastShow = true;
    }
}

void NoteLastShows(Account& account, const List<Shared<UpdateEventLastShowRequestData>>& requests) {
    for (const auto& request : requests) NoteLastShow(account, *request);
}

/// Begins an event for the player, or begins it again. A group has one at a time.
void UpsertEvent(Account& account, const UpsertEventRequestData& request) {
    auto& events = EventsOfKind(account, request.EventType);
    events.RemoveAll([&](const auto& event) { return event->ID == request.EventID; });
    events.Add(New<EventDetail>(
        {.ID = request.EventID, .SubID = request.SubID, .TimeStart = DateTime::UtcNow(), .IsNew = true}));
}

}  // namespace

Routes EventRoutes() {
    return {
        On(ApiList::GetEvent, GetEvents),
        On(ApiList::UpdateEventLastShow, NoteLastShow),
        On(ApiList::UpdateManyEventLastShow, NoteLastShows),
        On(ApiList::UpsertEvent, UpsertEvent, Access::Developer),
    };
}

}  // namespace standin
