#include "net/store/progress/live_events.h"

#include "data/rules/player/live_events.h"
#include "engine/tasks/wait.h"
#include "net/api/event_calls.h"
#include "net/offline/cached_records.h"
#include "net/store/operation.h"
#include "net/store/progress/quests.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {

List<Shared<EventData>> LiveEvents() {
    const auto now = RequestResponeHandler::UtcNow();
    return Account().GrantedEvents.Where([now](const auto& event) { return Rules::IsLive(*event, now); });
}

void SetEvents(Shared<GetEventsResponseData> granted) {
    LocalDatabaseManager::Cached().GetEventsResponseData = granted;
    Account().GrantedEvents = Rules::JoinEvents(granted ? *granted : GetEventsResponseData());
    Account().EventDay = Today();
}

bool AreEventsOld() {
    return !Account().GrantedEvents.IsNull() && Account().EventDay != Today();
}

Task<> GetEvents() {
    const auto reply = co_await ApiManager::GetEvents();
    if (!reply) co_return;

    Account().EventDay = Today();  // Also when the server refuses, it is not asked again on that day.
    if (!IsOk(reply)) co_return;
    SetEvents(DataOrLog<Shared<GetEventsResponseData>>(reply, "GetEvents.Deserialize error "));
    co_await WaitSeconds(1);  // By the device's late reading of the server's clock, they may not have begun yet.
    Tell(EventManager::OnGetEventDataDone);
}

void ReportLastShows() {
    const auto now = RequestResponeHandler::UtcNow();
    const auto ended = LiveEvents().Where([now](const auto& event) { return event->TimeEnd() <= now; });
    const auto reports = ended.Select([](const auto& event) {
        event->IsLastShow = true;
        return New<UpdateEventLastShowRequestData>({event->ParentId, event->Id, event->EventType});
    });
    if (reports.Count() == 1) ApiManager::UpdateEventLastShow(reports.First());
    if (reports.Count() > 1) ApiManager::UpdateManyEventLastShow(reports);
}

}  // namespace net::DataManagerStatic
