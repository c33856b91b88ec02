#pragma once

#include "data/records/account/account.h"
#include "net/http/api_call.h"

/// The device's accounts. None of these works offline.
namespace net::ApiManager {

// After a success of these two, the next call fetches a token for the account that the device then has.

BytesCall SelectAccount(Shared<SelectAccountRequestData> request);
BytesCall DeleteAccount();

/// A `GetAccountsResponseData`.
BytesCall GetAccounts();
/// The token in the reply is not taken into use.
ApiCall<Shared<LinkDeviceToSocialResponseData>> LinkDeviceToSocial(Shared<LinkDeviceToSocialRequestData> request);
BytesCall UpdateLastTimeLogin();
/// A `GetDeviceIdResponseData`.
BytesCall GetDeviceId(Shared<GetDeviceIdRequestData> request);

}  // namespace net::ApiManager
