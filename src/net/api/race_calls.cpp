#include "net/api/race_calls.h"

#include <memory>
#include <utility>

#include "common/console/console_extensions.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "net/api/call_sequence.h"
#include "net/api/session.h"
#include "net/offline/pending_calls.h"
#include "net/offline/progress_twins.h"

namespace net::ApiManager {
namespace {

/// Until the race is over, no replay sends it.
struct KeptResult {
    std::string Id;
    std::unique_ptr<LocalDatabaseManager::SentByItself> Hold;
};

void StampSendTime(const Shared<UpdateRaceResultRequest>& request) {
    request->Code = (DateTime::UtcNow() - DateTime::UnixEpoch()).Ticks() / TimeSpan::TicksPerMillisecond;
}

template <class Request>
Endpoint RaceReport(std::string_view route, const Shared<Request>& request) {
    return PostProtobuf(route, request).RetryUnless({ReturnCode::OK}).With(TwinAnswers::UnlessOk);
}

template <class T>
Task<Outcome<T>> SendAgain(const Endpoint& endpoint, const std::string& requestId) {
    const RequestId::Repeating sameCall(requestId);
    return Exchange<T>(endpoint);
}

/// The twin queues the result before anything else, so that it outlives the game. Once the server has accepted it, it
/// leaves the queue.
template <class T, class Request>
ApiCall<T> ReportResult(std::string_view route, Shared<Request> request, int seconds, OfflineTwin<T> twin) {
    const Outcome<T> queued{.RequestId = RequestId::Take()};
    const auto answerOfTwin = co_await AskTwin<T>(twin, queued);
    LocalDatabaseManager::SentByItself sending(queued.RequestId);
    try {
        const auto outcome = co_await SendAgain<T>(RaceReport(route, request).Within(seconds), queued.RequestId);
        sending.IsAnswered = !outcome.NeedsTwin;
        if (sending.IsAnswered) co_return outcome.Reply;
        if (outcome.Stage == Reached::Sent) {
            Log::Error("Lỗi cập nhật end game {}, lưu vào local!",
                       outcome.Reply ? EnumName(outcome.Reply->returnCode) : "");
        }
    } catch (const CancelledError&) {
        throw;  // It stays in the queue of the account that has raced.
    } catch (const std::exception&) {
        ConsoleExtensions::LogFullException();
    }
    co_return answerOfTwin;
}

}  // namespace

ApiCall<> UpdateRaceResult(Shared<UpdateRaceResultRequest> request) {
    StampSendTime(request);
    return ReportResult<Json>(ApiList::BUpdateRaceResult, request, 5,
                              Twin(LocalDatabaseManager::UpdateRaceResult, request));
}

void KeepRaceResultPvP(const Shared<UpdateRaceResultRequestPvP>& request) {
    auto& kept = Global<KeptResult>();
    kept.Id = RequestId::Take();
    const RequestId::Repeating sameCall(kept.Id);
    LocalDatabaseManager::UpdateRaceResultPvP(request);
    kept.Hold = std::make_unique<LocalDatabaseManager::SentByItself>(kept.Id);
}

BytesCall UpdateRaceResultPvP(Shared<UpdateRaceResultRequestPvP> request) {
    auto& kept = Global<KeptResult>();
    kept.Hold.reset();
    const RequestId::Repeating sameCall(std::exchange(kept.Id, {}));
    return ReportResult<Shared<Bytes>>(ApiList::UpdateRaceResultPvP, request, 8,
                                       Twin(LocalDatabaseManager::UpdateRaceResultPvP, request));
}

ApiCall<> FinishedWatchAdsEndGame(Shared<UpdateRaceResultRequest> request) {
    const OfflineTwin<Json> twin = Twin(LocalDatabaseManager::BonusAdsRewardEndGame, request);
    if (IsNotConnected()) co_return co_await twin();

    StampSendTime(request);
    const auto outcome = co_await Exchange(RaceReport(ApiList::BAdsRewardEndGame, request));
    co_return outcome.NeedsTwin ? co_await AskTwin<Json>(twin, outcome) : outcome.Reply;
}

ApiCall<List<StringPair>> UpdateRaceHistory(String raceLevelName, String result, String updatedLastRaceResult) {
    return CallAndDecode<List<StringPair>>(Post(ApiList::UpdateRaceHistory)
                                               .Query("raceLevelName", raceLevelName)
                                               .Query("result", result)
                                               .Query("updatedLastRaceResult", updatedLastRaceResult)
                                               .Within(4)
                                               .With(Retry::UntilAnswered));
}

ApiCall<Shared<ClaimCampaignRewardResponseData>> OnClaimCampaignReward(Shared<ClaimCampaignRewardRequestData> request) {
    return Call<Shared<ClaimCampaignRewardResponseData>>(Post(ApiList::ClaimCampaignReward, request).OnTap());
}

ApiCall<Shared<GetRaceResultResponse>> GetRaceResult(Shared<GetRaceResultRequest> request) {
    return Call<Shared<GetRaceResultResponse>>(Post(ApiList::GetRaceResult, request));
}

}  // namespace net::ApiManager
