#include "net/api/quest_calls.h"

#include "engine/core/log.h"
#include "net/api/call_sequence.h"
#include "net/api/tapped_calls.h"
#include "net/offline/fetch_twins.h"
#include "net/offline/progress_twins.h"

namespace net::ApiManager {
namespace {

/// The data of a claim that the server has granted.
template <class T>
Shared<T> GrantedData(const ApiReply<Shared<Bytes>>& reply) {
    if (!reply || reply->returnCode != ReturnCode::OK || !reply->data) return nullptr;
    return ConfigHelper::ProtobufDeserialize<Shared<T>>(reply->data);
}

}  // namespace

ApiCall<Shared<GetQuestsResponseData>> GetQuestDatas() {
    return Call<Shared<GetQuestsResponseData>>(
        Get(ApiList::GetQuestsData).With(TokenStep::RequireTwice).With(TwinAnswers::UnlessOk),
        Twin(LocalDatabaseManager::GetQuestLocalData));
}

Task<Shared<FinishQuestResponse>> OnFinishQuest(Shared<FinishQuestRequest> request) {
    const auto endpoint = Post(ApiList::FinishQuest, request);
    if (!request->IsFinishBySkip)
        co_return GrantedData<FinishQuestResponse>(co_await TellIfRefused(Call<Shared<Bytes>>(endpoint.OnTap())));

    const auto outcome = co_await Exchange<Shared<Bytes>>(endpoint);
    TellIfRefused(outcome.Reply);
    if (outcome.Reply) co_return GrantedData<FinishQuestResponse>(outcome.Reply);

    const auto local =
        co_await AskTwin<Shared<FinishQuestResponse>>(Twin(LocalDatabaseManager::OnFinishQuest, request), outcome);
    if (local && local->returnCode == ReturnCode::OfflineMode) co_return local->data;
    Log::Error("Lỗi Claim quest offline, returnCode: {}", local ? EnumName(local->returnCode) : "");
    co_return nullptr;
}

Task<Shared<ClaimQuestMilestoneResponse>> OnClaimDailyQuestProgressReward(Shared<ClaimQuestMilestoneRequest> request) {
    const auto reply = co_await TellIfRefused(Call<Shared<Bytes>>(Post(ApiList::ClaimQuestMilestone, request).OnTap()));
    co_return GrantedData<ClaimQuestMilestoneResponse>(reply);
}

}  // namespace net::ApiManager
