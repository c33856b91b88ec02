#include "net/offline/pending_queue.h"

#include "engine/core/log.h"
#include "engine/text/base64.h"
#include "net/http/request_id.h"

namespace net::LocalDatabaseManager {
namespace {

constexpr int MaxFailuresInARow = 3;

/// Whether a reply came.
Task<bool> SendPendingCall(Shared<LocalAPIData> call) {
    try {
        const RequestId::Repeating sameCall(call->requestId.Str());
        if (call->reqData) co_return co_await EventManager::PostApiAsync(call->reqData, call->apiName);
        if (!call->bytes) co_return co_await EventManager::GetApiAsync(call->apiName);
        // A replay is always JSON, in which bytes are Base64 text.
        co_return co_await EventManager::PostApiAsync(String(ToBase64(*call->bytes)), call->apiName);
    } catch (const std::exception& error) {
        Log::Error("SendLocalData_error: {}", error.what());
    }
    co_return false;
}

}  // namespace

PendingQueue::PendingQueue(Shared<DataFiles> files, Handler<bool()> mayBeSent)
    : _files(std::move(files)),
      _mayBeSent(std::move(mayBeSent)),
      _calls(_files->LoadTData<List<Shared<LocalAPIData>>>(DataFile::LocalAPI)) {
    if (!_calls.IsNull()) {
        NameCallsOfEarlierVersions();
        return;
    }
    _calls = List<Shared<LocalAPIData>>::New();
    // A file that is still there could be neither read nor set aside.
    if (!Files::Exists(_files->PathOf(DataFile::LocalAPI)))
        _isStored = _files->SaveTData(DataFile::LocalAPI, _calls, "SetDefaultTData_error: ");
}

void PendingQueue::NameCallsOfEarlierVersions() {
    for (const auto& call : _calls) {
        if (!call->requestId.IsNullOrEmpty()) continue;
        call->requestId = RequestId::Take();
        _isStored = false;
    }
    Flush();
}

void PendingQueue::Append(const Shared<LocalAPIData>& call) {
    _calls.Add(ConfigHelper::ProtobufDeserialize<Shared<LocalAPIData>>(ConfigHelper::ProtobufSerialize(call)));
    Store();
}

void PendingQueue::LetGo(const String& requestId, bool isAnswered) {
    _held.erase(requestId.Str());
    const auto call = _calls.Find([&](const auto& each) { return each->requestId == requestId; });
    if (isAnswered && _calls.Remove(call)) Store();
}

Task<> PendingQueue::SendLocalData() {
    if (_replay.IsDone()) _replay = Replay();
    return _replay;
}

Task<> PendingQueue::Replay() {
    int failuresInARow = 0;
    for (int index = 0; index < _calls.Count() && failuresInARow < MaxFailuresInARow;) {
        if (!_mayBeSent()) co_return;
        const auto call = _calls[index];
        if (_held.contains(call->requestId.Str())) {
            ++index;
            continue;
        }
        if (co_await SendPendingCall(call)) {
            failuresInARow = 0;
            if (_calls.Remove(call)) Store();
        } else {
            ++failuresInARow;
            ++index;
        }
    }
}

void PendingQueue::Discard() {
    _calls.Clear();
    _isStored = true;
}

void PendingQueue::Flush() {
    if (!_isStored) Store();
}

void PendingQueue::Store() {
    _isStored = _files->SaveTData(DataFile::LocalAPI, _calls);
}

}  // namespace net::LocalDatabaseManager
