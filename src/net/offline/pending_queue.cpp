#include "net/offline/pending_queue.h"

#include <utility>

#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/text/base64.h"
#include "net/http/request_id.h"

namespace net::LocalDatabaseManager {
namespace {

constexpr int MaxFailuresInARow = 3;
/// A server may be at fault for a moment.
constexpr std::size_t FailuresToSetAside = 3;
constexpr float SecondsToSetAside = 15;

}  // namespace

PendingQueue::PendingQueue(Shared<DataFiles> files, Handler<bool()> mayBeSent)
    : _files(std::move(files)),
      _mayBeSent(std::move(mayBeSent)),
      _calls(_files->LoadTData<List<Shared<LocalAPIData>>>(DataFile::LocalAPI)) {
    if (!_calls.IsNull()) {
        DropUnknownCalls();
        NameCallsOfEarlierVersions();
        return;
    }
    _calls = List<Shared<LocalAPIData>>::New();
    // A file that is still there could be neither read nor set aside.
    if (!Files::Exists(_files->PathOf(DataFile::LocalAPI)))
        _isStored = _files->SaveTData(DataFile::LocalAPI, _calls, "SetDefaultTData_error: ");
}

void PendingQueue::DropUnknownCalls() {
    const auto isUnknown = [](const auto& call) { return !!call->reqData.template As<UnknownRecord>(); };
    for (const auto& call : _calls.Where(isUnknown)) {
        Log::Warning("A waiting call is lost: this version has no {} for {}", call->reqData.As<UnknownRecord>()->Name,
                     call->apiName);
        _isStored = false;
    }
    _calls.RemoveAll(isUnknown);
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
    const auto copy = ConfigHelper::ProtobufDeserialize<Shared<LocalAPIData>>(ConfigHelper::ProtobufSerialize(call));
    const int known = _calls.FindIndex([&](const auto& each) { return each->requestId == call->requestId; });
    if (known >= 0) {
        _calls[known] = copy;
    } else {
        _calls.Add(copy);
    }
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

bool PendingQueue::IsWaiting() const {
    return _calls.Any([](const auto& call) { return !call->isSetAside; });
}

bool PendingQueue::HasCallsToSend() const {
    return _calls.Any([&](const auto& call) { return !call->isSetAside || !_failures.contains(call->requestId); });
}

Task<PendingQueue::Fate> PendingQueue::Send(Shared<LocalAPIData> call) {
    try {
        const RequestId::Repeating sameCall(call->requestId.Str());
        Task<bool> sending;
        if (call->reqData) {
            sending = EventManager::PostApiAsync(call->reqData, call->apiName);
        } else if (call->bytes) {
            // A replay is always JSON, in which bytes are Base64 text.
            sending = EventManager::PostApiAsync(String(ToBase64(*call->bytes)), call->apiName);
        } else {
            sending = EventManager::GetApiAsync(call->apiName);
        }
        co_return co_await sending ? Fate::Answered : Fate::Unanswered;
    } catch (const ServerFault& fault) {
        co_return fault.IsForGood ? Fate::Impossible : Fate::Failed;
    } catch (const std::exception& error) {
        Log::Error("SendLocalData_error: {}", error.what());
    }
    co_return Fate::Unanswered;
}

Task<> PendingQueue::Replay() {
    int failuresInARow = 0;
    for (int index = 0; index < _calls.Count() && failuresInARow < MaxFailuresInARow;) {
        if (!_mayBeSent()) co_return;
        const auto call = _calls[index];
        if (_held.contains(call->requestId.Str()) || (call->isSetAside && _failures.contains(call->requestId))) {
            ++index;
            continue;
        }
        const auto fate = co_await Send(call);
        if (fate == Fate::Answered) {
            failuresInARow = 0;
            if (_calls.Remove(call)) Store();
            if (call->isSetAside) OnLateAnswer.Raise();
        } else {
            if (fate != Fate::Unanswered) NoteFailure(call, fate == Fate::Impossible);
            failuresInARow = fate == Fate::Impossible ? 0 : failuresInARow + 1;
            ++index;
        }
    }
}

void PendingQueue::NoteFailure(const Shared<LocalAPIData>& call, bool isForGood) {
    auto& failures = _failures[call->requestId];
    failures.push_back(Time::UnscaledNow());
    const bool isLasting =
        isForGood || (failures.size() >= FailuresToSetAside && failures.back() - failures.front() > SecondsToSetAside);
    if (!isLasting || std::exchange(call->isSetAside, true)) return;
    Log::Warning("The server can't do {} now, which is set aside", call->apiName);
    Store();
    OnCallGivenUp.Raise();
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
