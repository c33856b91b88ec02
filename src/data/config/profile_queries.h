#pragma once

#include "data/records/enums/profile_enums.h"
#include "data/records/player/notification_config.h"
#include "data/records/player/setting_config.h"
#include "data/records/social/emote.h"
#include "data/records/values/identifi_data.h"
#include "data/records/values/price.h"

namespace data::ConfigData {

List<Shared<IdentifiData>> GetAvatars();
List<Shared<IdentifiData>> GetAllAvatarIdentifiData();
List<Shared<IdentifiData>> GetBorders();
List<Shared<IdentifiData>> GetAllBorderIdentifiData();
List<Shared<IdentifiData>> GetRegions();
List<Shared<IdentifiData>> GetAllRegionIdentifiData();
List<Shared<IdentifiData>> GetLanguageSupport();
int GetTotalLanguage();
int GetTotalLanguageConfig();
String GetStartName();

// These never throw: without a configuration they find nothing.

/// An unknown id gives the first avatar.
Shared<IdentifiData> GetAvatarItemById(int avatarID);
Shared<IdentifiData> GetBorderItemById(int borderID);
Shared<IdentifiData> GetRegionItemById(int regionID);
String GetRegionNameById(int regionID);
/// An unknown code logs an error and gives 1.
int GetRegionIdByCode(const String& code);
Shared<Price> GetPriceIdentifiData(int id, ProfileDecorateType decorateType);
Shared<IdentifiData> GetLanguageItemById(int languageID);
String GetLanguageName(int index);
String GetLanguageDescription(int index);
String GetLanguageSprite(int index);
/// Compares the language's `Description`; -1 when none matches.
int GetLanguageIndexByLanguageName(const String& languageName);
Shared<NotificationConfig> GetNotificationConfig();

// Emotes, of all packs.

List<Shared<Emote>> GetEmotes();
List<Shared<Emote>> GetAllEmotes();
Shared<Emote> GetEmoteByID(int id);

// Settings.

Shared<NotificationData> GetRandomOfflineNoti();
Shared<SettingConfig> GetDefaultSettingConfig();
bool SwipeDownToBrake();
int GetCamView();
// A page that is not configured is `GameFlags::FallbackLegalUrl`.
String GetPolicyUrl();
String GetTermUrl();
void OpenPolicyUrl();
void OpenTermUrl();

}  // namespace data::ConfigData
