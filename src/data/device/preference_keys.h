#pragma once

#include <string_view>

/// Preferences that stay whoever plays on the device. `UserData::ForgetPlayer` keeps them.
namespace data::PreferenceKeys {

inline constexpr std::string_view Language = "Language";
inline constexpr std::string_view SettingsOwner = "accountIdKey";  ///< Whose name the key of the settings bears.
inline constexpr std::string_view SkipCutScenes = "Skip";
inline constexpr std::string_view WifiDownload = "wifiDownload2";
inline constexpr std::string_view CellularDownload = "cellularDownload";
inline constexpr std::string_view Microphone = "MicToggle";
inline constexpr std::string_view Speaker = "SpeakerToggle";
inline constexpr std::string_view RatingAsked = "rateBattleIndex";  ///< When the game has asked for a rating last.
/// Begins the keys that say up to when a player has read their friends' messages. Each names the player.
inline constexpr std::string_view ReadChats = "PrivateChatReaded_";

}  // namespace data::PreferenceKeys
