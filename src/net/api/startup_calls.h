#pragma once

#include <string>

#include "data/records/account/account.h"
#include "data/records/account/version.h"
#include "engine/core/handler.h"
#include "net/http/api_call.h"

/// What start-up asks of the server before and while the player logs in.
namespace net::ApiManager {

/// The request of the version check and the three downloads.
Shared<GetVersionRequestData> MakeVersionRequest();
ApiCall<Shared<GetVersionResponseData>> GetVersion(Shared<GetVersionRequestData> request);

// The three design files; absent after two failed attempts.

Task<Shared<Bytes>> GetMetaFileCollection(Shared<GetVersionRequestData> request, Action<float> progress);
Task<Shared<Bytes>> GetBattleDataByte(Shared<GetVersionRequestData> request, Action<float> progress);
Task<Shared<Bytes>> GetShareDataByte(Shared<GetVersionRequestData> request, Action<float> progress);

BytesCall GetConfigInfo(Shared<GetConfigInfoRequestData> request, std::string baseAddress);
/// A `PlayerData`.
BytesCall GetPlayerData(Shared<GetPlayerDataRequestDatas> request);
/// A `GetOtherUserDataResponseData`: the rest of the signed-in player's own data.
BytesCall GetOtherPlayerData();

}  // namespace net::ApiManager
