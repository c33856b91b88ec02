#pragma once

#include "data/records/account/account.h"
#include "net/offline/cached_records.h"

/// The player's state on the device, and the account that a first start without the server makes.
namespace net::LocalDatabaseManager {

/// Makes this the cached state at once, and writes it as it is in the next frame, or at a pause or the quit before
/// that. Does nothing without a state.
void SaveUserData(const Shared<PlayerData>& playerData);

/// The cached state, else the stored one; absent when there is neither.
Shared<PlayerData> StoredUserData();

/// The same, but makes and stores a new account when there is neither.
Shared<PlayerData> LoadUserData();

/// Also remembers its cars for the hand-over.
Shared<PlayerData> GetNewAccount();

// The hand-over of an account that was made on the device. The token request drives it.

bool IsNewAccount();

/// False before the hand-over, and after it until the server has sent the player.
bool HasServerAccountId(const PlayerData& player);

/// Absent unless the account is new and has cars. Throws `FormatError` when the preference is not JSON.
Shared<NewDataLocal> GetNewDataLocal();

void ClearGetNewDataLocal();

/// Marks the account as handed over, until the server says what its id is.
void SetAccountId();

/// For an account that the server has deleted: removes its files, its cached records and its queued calls.
void DeleteAccountFiles();

}  // namespace net::LocalDatabaseManager
