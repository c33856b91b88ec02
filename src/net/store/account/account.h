#pragma once

#include "data/records/account/account.h"
#include "data/records/account/version.h"
#include "data/records/player/player_data.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// Bringing an account into the store, and taking it out again.

ApiCall<Shared<GetVersionResponseData>> GetVersion(Shared<GetVersionRequestData> request);
// The three design files; absent after a failure.
Task<Shared<Bytes>> GetMetaFileCollection(Shared<GetVersionRequestData> request, Action<float> progress);
Task<Shared<Bytes>> GetShareDataByte(Shared<GetVersionRequestData> request, Action<float> progress);
Task<Shared<Bytes>> GetBattleDataByte(Shared<GetVersionRequestData> request, Action<float> progress);

/// Loads the player, from the device when the server is out of reach, and prepares the store over some frames. When a
/// player is held already it only does the latter, and has no reply.
BytesCall GetAccount();
/// The player's state as the server has it now; the store keeps its own. Absent after a failure.
Task<Shared<data::PlayerData>> GetPlayerDataAsync();
/// The same, and it replaces the store's. Whatever is open hears of it by `UpdateLocalDataDone`.
Task<Shared<data::PlayerData>> GetPlayerDataAndOverride();
/// The same for somebody who raises that event later. False after a failure.
Task<bool> TakeOverPlayer();
/// Another player's state.
Task<Shared<data::PlayerData>> GetPlayerDataByAccountId(String id);

/// The accounts of this device. Asked for once.
BytesCall GetAccounts();
/// The same as a list, with the player's entry up to date.
Task<List<Shared<UserInfo>>> GetUserInfos();
/// Prepares the device to play another of its accounts, also without the network. It goes on with its own until
/// `ApiManager::PlayAccount`. Before that, reset the store, and after it load the account.
BytesCall SelectAccount(Shared<SelectAccountRequestData> request);
/// After a success, also forgets the player, and deletes the account's files and every preference.
BytesCall DeleteAccount();
ApiCall<Shared<LinkDeviceToSocialResponseData>> LinkDeviceToSocial(Shared<LinkDeviceToSocialRequestData> request);
/// Records the sign-in's id with the player and in the list of accounts.
void LinkSocialSuccess(const Shared<LinkDeviceToSocialRequestData>& request);
Task<Shared<GetDeviceIdResponseData>> GetDeviceId(Shared<GetDeviceIdRequestData> request);

}  // namespace net::DataManagerStatic
