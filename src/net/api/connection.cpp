#include "net/api/connection.h"

#include "common/time/growing_pause.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/platform/device.h"
#include "engine/tasks/wait.h"
#include "net/api/endpoint.h"
#include "net/api/session.h"
#include "net/api/startup_calls.h"
#include "net/http/web_request.h"

namespace net::ApiManager {
namespace {

constexpr float SecondsToFirstProbe = 2;
constexpr float MostSecondsBetweenProbes = 12;

struct ConnectionState {
    float LastAnswer = 0;
    CallMark Mark = std::make_shared<const std::monostate>();
    Task<> Probing;
};

Shared<ReplyStatus> ReadReply(std::string_view json) {
    return HttpResponse<>::Parse(json);
}

/// Asks with the one call that any server answers without a token. It waits as long as the calls do, or a slow line
/// that answers those would never count as one again.
Task<> Probe() {
    const auto endpoint = Post(ApiList::GetVersion, MakeVersionRequest());
    const auto answer = co_await UniTaskWebRequest::PostAsync(
        {ServerUrl() + endpoint.Route, "", endpoint.TimeoutSeconds}, endpoint.Body, &ReadReply);
    if (answer.Contact == UniTaskWebRequest::Contact::Answered) NoteAnswer();
}

Task<> LookForServer() {
    common::GrowingPause pause(SecondsToFirstProbe, MostSecondsBetweenProbes);
    while (!Device::AreRequestsAnswered()) {
        co_await WaitRealSeconds(pause.Next());
        if (!Device::AreRequestsAnswered()) co_await Probe();
    }
}

}  // namespace

void NoteAnswer() {
    Global<ConnectionState>().LastAnswer = Time::UnscaledNow();
    Device::SetRequestsAnswered(true);
}

void NoteSilence(float begunAt) {
    auto& state = Global<ConnectionState>();
    if (state.LastAnswer > begunAt || Device::NetworkReachability() == Reachability::None) return;
    Device::SetRequestsAnswered(false);
    if (state.Probing.IsDone()) state.Probing = LookForServer();
}

CallMark MarkCall() {
    return Global<ConnectionState>().Mark;
}

bool AreCallsUnderWay() {
    return Global<ConnectionState>().Mark.use_count() > 1;
}

}  // namespace net::ApiManager
