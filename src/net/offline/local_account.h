#pragma once

#include "data/records/account/account.h"
#include "net/offline/cached_records.h"

/// The player's state on the device, and the account that a first start without the server makes.
namespace net::LocalDatabaseManager {

/// Makes this the cached state at once, and writes it as it is in the next frame, or at a pause or the quit before
/// that. Does nothing without a state.
void SaveUserData(const Shared<PlayerData>& playerData);

/// Writes at once whatever waits for the next frame.
void WriteWaitingSaves();

/// The cached state, else the stored one; absent when there is neither.
Shared<PlayerData> StoredUserData();

/// The same, but makes and stores a new account when there is neither.
Shared<PlayerData> LoadUserData();

/// Whether the device could play that account without the network.
bool HasPlayerOf(const String& accountId);
/// Keeps the player of an account that the device is about to play.
void KeepPlayerOf(const String& accountId, const Shared<PlayerData>& player);

/// Whether the device's player has gone on from the one that the server has sent, because calls still wait for it.
bool IsAheadOf(const PlayerData& fromServer);

/// Also remembers its cars for the hand-over.
Shared<PlayerData> GetNewAccount();

// The hand-over of an account that was made on the device. The token request drives it.

bool IsNewAccount();

/// Stands in a player's record for the id of an account that was handed over, until the server says what it is. It is
/// never the device's account.
inline constexpr std::string_view UnknownAccountId = "fake";

/// False before the hand-over, and after it until the server has sent the player.
bool HasServerAccountId(const PlayerData& player);

/// Absent unless the account is new and has cars. Throws `FormatError` when the preference is not JSON.
Shared<NewDataLocal> GetNewDataLocal();

void ClearGetNewDataLocal();

/// Marks the account as handed over, until the server says what its id is.
void SetAccountId();

/// Goes on with a new account, as at the very first start. The files of the present one stay as they are.
void BeginNewAccount();

/// For an account that the server has deleted: removes its files, its cached records and its queued calls.
void DeleteAccountFiles();

}  // namespace net::LocalDatabaseManager
