#include "net/api/event_calls.h"

#include "net/api/call_sequence.h"
#include "net/offline/progress_twins.h"

namespace net::ApiManager {

BytesCall GetEvents() {
    return Call<Shared<Bytes>>(Get(ApiList::GetEvent));
}

ApiCall<> UpdateEventLastShow(Shared<UpdateEventLastShowRequestData> request) {
    return Call(Post(ApiList::UpdateEventLastShow, request),
                Twin(LocalDatabaseManager::UpdateEventLastShows, List{request}));
}

ApiCall<> UpdateManyEventLastShow(List<Shared<UpdateEventLastShowRequestData>> requests) {
    return Call(Post(ApiList::UpdateManyEventLastShow, requests),
                Twin(LocalDatabaseManager::UpdateEventLastShows, requests));
}

}  // namespace net::ApiManager
