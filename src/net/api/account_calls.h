#pragma once

#include "data/records/account/account.h"
#include "net/http/api_call.h"

/// The device's accounts. None of these works offline.
namespace net::ApiManager {

/// In the name of the chosen account, for which the token is. The device goes on with its own until `PlayAccount`.
BytesCall SelectAccount(Shared<SelectAccountRequestData> request, std::string accessToken);
/// The `PlayerData` of the account that the token is for.
BytesCall GetPlayerDataAs(std::string accessToken, Shared<GetPlayerDataRequestDatas> request);
/// After a success, the next call fetches a new token.
BytesCall DeleteAccount();

/// A `GetAccountsResponseData`.
BytesCall GetAccounts();
/// The token in the reply is not taken into use.
ApiCall<Shared<LinkDeviceToSocialResponseData>> LinkDeviceToSocial(Shared<LinkDeviceToSocialRequestData> request);
BytesCall UpdateLastTimeLogin();
/// A `GetDeviceIdResponseData`.
BytesCall GetDeviceId(Shared<GetDeviceIdRequestData> request);

}  // namespace net::ApiManager
