#pragma once

#include "data/wire/any_record.h"
#include "engine/tasks/task.h"
#include "net/layer.h"

/// The calls that were answered on the device, kept for the server. Each account has its own queue.
namespace net::LocalDatabaseManager {

class PendingQueue;

/// Without a request, the call is replayed as a GET.
void QueueCall(std::string_view route, AnyRecord request = {});

/// For a request in wire form.
void QueueBytesCall(std::string_view route, Shared<Bytes> bytes);

/// Queues a profile call, and with `saveProfileResponse` also saves the cached profile.
void SaveProfileAPIAction(AnyRecord req, std::string_view api, bool saveProfileResponse);

/// While this lives, the queued call with this id is being sent by itself, and no replay sends it too.
class SentByItself {
public:
    explicit SentByItself(String requestId);
    SentByItself(const SentByItself&) = delete;
    ~SentByItself();

    bool IsAnswered = false;  ///< Then it leaves the queue.

private:
    String _requestId;
    Shared<PendingQueue> _queue;  ///< That of the account which has made the call.
};

/// Whether any call waits that is still to count.
bool IsNeedUpdate();

/// Replays the queue, unless it is empty or the device has no network. Callers share a replay that is running.
Task<> SendLocalData2();

}  // namespace net::LocalDatabaseManager
