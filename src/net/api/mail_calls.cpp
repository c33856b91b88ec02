#include "net/api/mail_calls.h"

#include "net/api/call_sequence.h"
#include "net/api/tapped_calls.h"
#include "net/offline/fetch_twins.h"

namespace net::ApiManager {
namespace {

Task<int> ActionMail(ApiCall<> call) {
    const auto reply = co_await call;
    const bool isDone = reply && reply->returnCode == ReturnCode::OK;
    co_return isDone ? UniTaskWebRequest::StatusOk : UniTaskWebRequest::StatusServerError;
}

}  // namespace

BytesCall GetMailBoxData() {
    return Call<Shared<Bytes>>(Get(ApiList::GetMails).With(TokenStep::RequireTwice),
                               Twin(LocalDatabaseManager::GetMailData));
}

ApiCall<Shared<ClaimRewardsResponseData>> ClaimMail(Shared<ReadMailRequestData> request) {
    return Call<Shared<ClaimRewardsResponseData>>(Post(ApiList::ClaimMail, request).OnTap());
}

ApiCall<Shared<ClaimsRewardsResponseData>> ClaimAllMail(Shared<UpdateMailRequestData> request) {
    return Call<Shared<ClaimsRewardsResponseData>>(Post(ApiList::ClaimMails, request).OnTap());
}

Task<int> ReadMail(Shared<ReadMailRequestData> request) {
    return ActionMail(Call(Post(ApiList::ReadMail, request).With(Retry::UntilAnswered)));
}

Task<int> DeleteAllReadMail(Shared<UpdateMailRequestData> request) {
    return ActionMail(TellIfRefused(Call(Post(ApiList::RemoveMails, request).OnTap())));
}

}  // namespace net::ApiManager
