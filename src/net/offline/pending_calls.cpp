#include "net/offline/pending_calls.h"

#include "data/config/config_store.h"
#include "net/http/request_id.h"
#include "net/offline/local_database.h"

namespace net::LocalDatabaseManager {

void QueueCall(std::string_view route, AnyRecord request) {
    Database().Queue->Append(
        New<LocalAPIData>({.reqData = std::move(request), .apiName = route, .requestId = RequestId::Take()}));
}

void QueueBytesCall(std::string_view route, Shared<Bytes> bytes) {
    Database().Queue->Append(
        New<LocalAPIData>({.apiName = route, .bytes = std::move(bytes), .requestId = RequestId::Take()}));
}

void SaveProfileAPIAction(AnyRecord req, std::string_view api, bool saveProfileResponse) {
    if (const auto profile = Cached().GetProfileResponseData; profile && saveProfileResponse) SaveProfileData(profile);
    QueueCall(api, std::move(req));
}

SentByItself::SentByItself(String requestId) : _requestId(std::move(requestId)), _queue(Database().Queue) {
    _queue->Hold(_requestId);
}

SentByItself::~SentByItself() {
    _queue->LetGo(_requestId, IsAnswered);
}

bool IsNeedUpdate() {
    return Database().Queue->IsWaiting();
}

Task<> SendLocalData2() {
    if (ConfigData::NoInternet() || !Database().Queue->HasCallsToSend()) return {};
    return Database().Queue->SendLocalData();
}

}  // namespace net::LocalDatabaseManager
