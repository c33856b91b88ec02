#include "data/config/profile_queries.h"

#include "data/config/game_flags.h"
#include "data/config/query_tools.h"
#include "data/records/player/ab_config.h"
#include "data/records/player/other_config.h"
#include "data/records/race/handling.h"
#include "engine/platform/desktop.h"

namespace data::ConfigData {

namespace {

constexpr int DefaultRegionId = 1;

Shared<IdentifiData> FindDecoration(List<Shared<IdentifiData>> CarConfig::* kind, int id) {
    return FirstWith(Section(kind), &IdentifiData::Id, id);
}

List<Shared<IdentifiData>> LanguagesIfAny() {
    return MemberOf(Section(&CarConfig::Others), &OtherConfig::LanguageSupport);
}

String LanguageText(int index, String IdentifiData::* text) {
    const auto languages = LanguagesIfAny();
    return languages.HasIndex(index) ? MemberOf(languages[index], text) : String();
}

String LegalUrl(const String& configured) {
    return configured.IsNullOrEmpty() ? Flags().FallbackLegalUrl : configured;
}

}  // namespace

List<Shared<IdentifiData>> GetAvatars() {
    return Root().Avatars;
}
List<Shared<IdentifiData>> GetAllAvatarIdentifiData() {
    return GetAvatars();
}
List<Shared<IdentifiData>> GetBorders() {
    return Root().Borders;
}
List<Shared<IdentifiData>> GetAllBorderIdentifiData() {
    return GetBorders();
}
List<Shared<IdentifiData>> GetRegions() {
    return Root().Regions;
}
List<Shared<IdentifiData>> GetAllRegionIdentifiData() {
    return GetRegions();
}
List<Shared<IdentifiData>> GetLanguageSupport() {
    return Root().Others->LanguageSupport;
}
int GetTotalLanguage() {
    return GetLanguageSupport().Count();
}
int GetTotalLanguageConfig() {
    return GetTotalLanguage();
}
String GetStartName() {
    return Root().Others->PlayerStartName;
}

Shared<IdentifiData> GetAvatarItemById(int avatarID) {
    const auto avatar = FindDecoration(&CarConfig::Avatars, avatarID);
    return avatar ? avatar : Section(&CarConfig::Avatars).FirstOrDefault();
}

Shared<IdentifiData> GetBorderItemById(int borderID) {
    return FindDecoration(&CarConfig::Borders, borderID);
}
Shared<IdentifiData> GetRegionItemById(int regionID) {
    return FindDecoration(&CarConfig::Regions, regionID);
}
String GetRegionNameById(int regionID) {
    return MemberOf(GetRegionItemById(regionID), &IdentifiData::Name);
}

int GetRegionIdByCode(const String& code) {
    if (const auto region = FirstWith(Section(&CarConfig::Regions), &IdentifiData::Code, code)) return region->Id;

    Log::Error("Chưa config region code: {}", code.Str());
    return DefaultRegionId;
}

Shared<Price> GetPriceIdentifiData(int id, ProfileDecorateType decorateType) {
    const auto priceAmong = [&](auto kind) { return MemberOf(FindDecoration(kind, id), &IdentifiData::Price); };
    switch (decorateType) {
        case ProfileDecorateType::Avatar: return priceAmong(&CarConfig::Avatars);
        case ProfileDecorateType::Border: return priceAmong(&CarConfig::Borders);
        case ProfileDecorateType::Region: return priceAmong(&CarConfig::Regions);
    }
    return nullptr;
}

Shared<IdentifiData> GetLanguageItemById(int languageID) {
    return FirstWith(LanguagesIfAny(), &IdentifiData::Id, languageID);
}
String GetLanguageName(int index) {
    return LanguageText(index, &IdentifiData::Name);
}
String GetLanguageDescription(int index) {
    return LanguageText(index, &IdentifiData::Description);
}
String GetLanguageSprite(int index) {
    return LanguageText(index, &IdentifiData::ImagePath);
}

int GetLanguageIndexByLanguageName(const String& languageName) {
    return LanguagesIfAny().FindIndex([&](const auto& language) { return language->Description == languageName; });
}

Shared<NotificationConfig> GetNotificationConfig() {
    return Section(&CarConfig::NotificationConfig);
}

List<Shared<Emote>> GetEmotes() {
    return GetAllEmotes();
}

List<Shared<Emote>> GetAllEmotes() {
    auto& cache = Caches().Emotes;
    if (cache.IsNull()) cache = Flatten(Root().Emotes);
    return cache;
}

Shared<Emote> GetEmoteByID(int id) {
    return FirstWith(GetAllEmotes(), &Emote::Id, id);
}

Shared<NotificationData> GetRandomOfflineNoti() {
    return PickAny(GetNotificationConfig()->OfflineNotifications);
}
Shared<SettingConfig> GetDefaultSettingConfig() {
    return Root().Others->DefaultSetting;
}
bool SwipeDownToBrake() {
    return Root().CarControlOptions->SwipeDownToBrake;
}
int GetCamView() {
    return Root().ABConfig->CamViewIndex;
}
String GetPolicyUrl() {
    return LegalUrl(Root().Others->PrivacyPolicyUrl);
}
String GetTermUrl() {
    return LegalUrl(Root().Others->TermsofServiceUrl);
}
void OpenPolicyUrl() {
    Desktop::OpenUrl(GetPolicyUrl().Str());
}
void OpenTermUrl() {
    Desktop::OpenUrl(GetTermUrl().Str());
}

}  // namespace data::ConfigData
