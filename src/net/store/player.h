#pragma once

#include "data/records/player/player_data.h"
#include "net/http/api_call.h"
#include "net/layer.h"

// `DataManagerStatic` is the client's only copy of the player's state. Screens read it there and ask it for every
// change. This folder has a header for each domain; all of it is for the main thread.
//
// An operation that calls the server changes nothing unless the reply is a success, and answers the reply, which is
// absent when nobody answered.
namespace net::DataManagerStatic {

/// Absent until the account has been loaded.
Shared<data::PlayerData> PlayerData();
/// Takes another record as the player's state, and forgets what was derived from the old one. Raises nothing.
void SetPlayerData(Shared<data::PlayerData> player);
/// Saves the player's state on the device.
void UpdateLocalUserData();

// Each has a default for when no player is loaded.
int CurrentGold();
int CurrentCash();
int CurrentLevel();
int CurrentExp();
String AccountID();
String NickName();
int PlayerRegionId();
int AvatarId();
int FrameBorderID();

/// Makes the next account load fetch the state again.
void ManualReload();
/// The same, and forgets the showroom.
void ResetStaticData();
/// Before another account is loaded: forgets all that belongs to this one, and deletes every preference.
void ResetPlayerData();
/// Makes the next account load count as a login.
void ResetValue();

/// The menu canvas has this height, and the width that the screen's shape gives it.
constexpr float ScreenHeight() {
    return 1920;
}
float ScreenWidth();

template <class T>
bool IsResponseSuccess(const ApiReply<T>& response, bool checkDataNull = false) {
    if (!IsSuccess(response)) return false;
    if constexpr (requires { response->data.IsNull(); }) {
        return !checkDataNull || !response->data.IsNull();
    } else if constexpr (requires { response->data.Pointer(); }) {
        return !checkDataNull || response->data;
    }
    return true;
}

template <class T>
bool IsResponseFail(const ApiReply<T>& response) {
    return !IsSuccess(response);
}

}  // namespace net::DataManagerStatic
