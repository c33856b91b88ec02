/*
 * Sends the calls about the device's accounts, most of which hand back the reply as bytes for the
 * caller to decode. `ThisDevice` fills in the device id where the caller gives no request. None
 * has a twin, so nothing stands in for a missing reply.
 */
#include "net/api/account_calls.h"

#include "data/device/config.h"
#include "net/api/call_sequence.h"
#include "net/api/session.h"

namespace net::ApiManager {
namespace {

Shared<GetAccountsRequestData> ThisDevice() {
    return New<GetAccountsRequestData>({.DeviceId = Config::Current().DeviceId});
}

}  // namespace

BytesCall SelectAccount(Shared<SelectAccountRequestData> request, std::string accessToken) {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::SelectAccount, request).OnTap().As(accessToken));
}

// With a token of its own, the reply is kept out of `AccountChanges`; otherwise `SendOnce` would
// count it as the state of the account being played.
BytesCall GetPlayerDataAs(std::string accessToken, Shared<GetPlayerDataRequestDatas> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetPlayerData, request).As(accessToken));
}

BytesCall DeleteAccount() {
    const auto reply = co_await Call<Shared<Bytes>>(Post(ApiList::DeleteAccount).OnTap());
    // After a refusal or a lost reply the token stays, as the account may still exist.
    if (IsSuccess(reply)) ForgetAccessToken();
    co_return reply;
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
    // The first send may take 10 seconds and the retry 8, so two silent ones last about 18.
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::GetDeviceId, request).Within(10).RetryWithin(8));
}

}  // namespace net::ApiManager
