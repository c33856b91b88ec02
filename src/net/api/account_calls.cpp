#include "net/api/account_calls.h"

#include "data/device/config.h"
#include "net/api/call_sequence.h"
#include "net/api/session.h"

namespace net::ApiManager {
namespace {

Shared<GetAccountsRequestData> ThisDevice() {
    return New<GetAccountsRequestData>({.DeviceId = Config::Current().DeviceId});
}

BytesCall LeaveAccount(Endpoint endpoint) {
    const auto reply = co_await Call<Shared<Bytes>>(endpoint);
    if (IsSuccess(reply)) ForgetAccessToken();
    co_return reply;
}

}  // namespace

BytesCall SelectAccount(Shared<SelectAccountRequestData> request) {
    return LeaveAccount(PostProtobuf(ApiList::SelectAccount, request).OnTap());
}

BytesCall DeleteAccount() {
    return LeaveAccount(Post(ApiList::DeleteAccount).OnTap());
}

BytesCall GetAccounts() {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::GetAccounts, ThisDevice()));
}

ApiCall<Shared<LinkDeviceToSocialResponseData>> LinkDeviceToSocial(Shared<LinkDeviceToSocialRequestData> request) {
    return Call<Shared<LinkDeviceToSocialResponseData>>(Post(ApiList::LinkDeviceToSocial, request).OnTap());
}

BytesCall UpdateLastTimeLogin() {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::UpdateLastTimeLogin, ThisDevice()));
}

BytesCall GetDeviceId(Shared<GetDeviceIdRequestData> request) {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::GetDeviceId, request).Within(10).RetryWithin(8));
}

}  // namespace net::ApiManager
