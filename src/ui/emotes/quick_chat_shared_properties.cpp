#include "ui/emotes/quick_chat_shared_properties.h"

#include <string>
#include <vector>

#include "common/loading/loading_helper.h"
#include "common/pools/pool.h"
#include "data/config/car_queries.h"
#include "data/device/preference_keys.h"
#include "data/records/player/other_config.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/platform/preferences.h"
#include "engine/scene/instantiate.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "ui/emotes/emote_prefab_handler.h"

namespace ui {

namespace QuickChatSharedProperties {

DESCRIBE_ENUM(QuickChatType, Emote, PresetText, CustomInputText);
DESCRIBE(EmotePackVisualization, FIELD(Pack), FIELD(PackIcon));

namespace {

void SaveSwitch(std::string_view key, bool isOn) {
    Preferences::SetInt(key, isOn ? 1 : 0);
    Preferences::Save();
}

/// Absent when there is none.
template <class Record>
Shared<Record> FirstWithId(const List<Shared<Record>>& records, int Record::* key, int id) {
    for (const auto& record : records) {
        if ((*record).*key == id) return record;
    }
    return nullptr;
}

}  // namespace

List<int> DefaultEmotesID() {
    return ConfigData::GetNewAccountData()->OwnedEmoteIDs;
}

List<Shared<Emote>> GetEmotesByID(const List<Shared<Emote>>& listSourceEmote, const List<int>& emoteIDsNeeded,
                                  bool orderMatters) {
    if (listSourceEmote.IsNull() || emoteIDsNeeded.IsNull() || listSourceEmote.Count() == 0 ||
        emoteIDsNeeded.Count() == 0)
        return nullptr;

    auto found = List<Shared<Emote>>::New();
    if (orderMatters) {
        for (const int id : emoteIDsNeeded) {
            if (const auto emote = FirstWithId(listSourceEmote, &Emote::Id, id)) found.Add(emote);
        }
    } else {
        for (const auto& emote : listSourceEmote) {
            if (emoteIDsNeeded.Contains(emote->Id)) found.Add(emote);
        }
    }
    return found;
}

Presets GetEmoteContentsFromSource(const Presets& source, List<int> neededIDs, bool orderMatters) {
    auto found = Presets::New();
    if (orderMatters) {
        for (const int id : neededIDs) {
            const auto entry = FirstWithId(source, &QuickChatContentPreset::emoteID, id);
            if (!entry) ThrowMissing("emote");
            found.Add(entry);
        }
    } else {
        for (const auto& entry : source) {
            if (neededIDs.Remove(entry->emoteID)) found.Add(entry);
        }
    }
    return found;
}

Task<Shared<QuickChatContentPreset>> ConvertEmoteDatas(Shared<Emote> emoteData, EmoteStatus status) {
    const auto original =
        co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<SceneObject>(emoteData->ImagePath.Str());
    if (!original || !original->Find<EmotePoolObject>()) ThrowMissing("emote template");

    const auto object = Pool::Instantiate(original);
    object->Find<EmotePoolObject>()->manuallyPushBack = true;
    co_return New<QuickChatContentPreset>(QuickChatContentPreset{.emoteID = emoteData->Id,
                                                                 .emoteName = emoteData->Name,
                                                                 .emotePack = emoteData->Pack,
                                                                 .emoteContent = object,
                                                                 .status = status,
                                                                 .prefabpath = emoteData->ImagePath,
                                                                 .emotePrice = emoteData->Price});
}

Task<Presets> ConvertEmoteDatas(List<Shared<Emote>> emoteDatas, EmoteStatus status) {
    auto presets = Presets::New();
    for (const auto& emote : emoteDatas) {
        try {
            presets.Add(co_await ConvertEmoteDatas(emote, status));
        } catch (const std::exception&) {
            Log::Info("EMOTE: Cannot instantiate <color=red> {}</color>, check it's prefab bro!", emote->Name.Str());
        }
    }
    co_return presets;
}

bool IsMicSettingEnable() {
    return Preferences::GetInt(PreferenceKeys::Microphone, 1) == 1;
}

bool IsSpeakerSettingEnable() {
    return Preferences::GetInt(PreferenceKeys::Speaker, 1) == 1;
}

void SaveMicSetting(bool isOn) {
    SaveSwitch(PreferenceKeys::Microphone, isOn);
}

void SaveSpeakerSetting(bool isOn) {
    SaveSwitch(PreferenceKeys::Speaker, isOn);
}

void SaveRecentlyEmotesToPlayerPref(std::string_view key, const List<int>& list) {
    std::vector<std::string> ids;
    for (const int id : list) ids.push_back(std::to_string(id));
    Preferences::SetString(key, Strings::Join(",", ids));
    Preferences::Save();
}

List<int> LoadRecentlyEmotesFromPlayerPref(std::string_view key) {
    auto ids = List<int>::New();
    for (const auto& piece : Strings::Split(Preferences::GetString(key), ",")) {
        if (const auto id = ParseNumber<int>(piece)) ids.Add(*id);
    }
    return ids;
}

void ResetRecentlyUsedEmotes() {
    SaveRecentlyEmotesToPlayerPref(RecentlyUsedEmoteKey, List<int>::New());
}

}  // namespace QuickChatSharedProperties

}  // namespace ui
