#pragma once

#include <string_view>

#include "data/records/social/emote.h"
#include "engine/core/list.h"
#include "engine/render/sprite.h"
#include "engine/scene/scene_object.h"
#include "engine/tasks/task.h"
#include "ui/layer.h"

namespace ui {

/// What the emote and quick chat screens of the race and the menus share.
namespace QuickChatSharedProperties {

inline constexpr std::string_view RecentlyUsedEmoteKey = "RecentlyUsedEmotes";
inline constexpr std::string_view EmoteLoopAnimParameter = "loop";

enum class QuickChatType { Emote, PresetText, CustomInputText };
DESCRIBED_ENUM(QuickChatType);
enum class EmoteStatus { Equiped, Locked, Unlocked };

/// An emote or a text, as a screen shows it.
struct QuickChatContentPreset {
    int emoteID = 0;
    String emoteName{};
    EmotePack emotePack{};
    Weak<SceneObject> emoteContent{};  ///< Whoever had it made returns it to `Pool`.
    String textContent{};
    EmoteStatus status{};
    String prefabpath{};
    Shared<Price> emotePrice{};
};

struct EmotePackVisualization {
    DESCRIBED(EmotePackVisualization);

    EmotePack Pack{};
    Weak<Sprite> PackIcon;
};

using Presets = List<Shared<QuickChatContentPreset>>;

/// Those that a new account owns; the design's own list.
List<int> DefaultEmotesID();
/// In the order of the ids if that matters, else of the source. Null when either list is null or empty.
List<Shared<Emote>> GetEmotesByID(const List<Shared<Emote>>& listSourceEmote, const List<int>& emoteIDsNeeded,
                                  bool orderMatters);
/// If the order matters, a missing id throws. If not, each id that is found is taken out of `neededIDs`.
Presets GetEmoteContentsFromSource(const Presets& source, List<int> neededIDs, bool orderMatters);
/// Takes the emote's object from the pool.
Task<Shared<QuickChatContentPreset>> ConvertEmoteDatas(Shared<Emote> emoteData, EmoteStatus status);
/// An emote that fails is logged and left out.
Task<Presets> ConvertEmoteDatas(List<Shared<Emote>> emoteDatas, EmoteStatus status);

// Kept in the preferences. Both switches are on at first.
bool IsMicSettingEnable();
bool IsSpeakerSettingEnable();
void SaveMicSetting(bool isOn);
void SaveSpeakerSetting(bool isOn);
void SaveRecentlyEmotesToPlayerPref(std::string_view key, const List<int>& list);
List<int> LoadRecentlyEmotesFromPlayerPref(std::string_view key);
void ResetRecentlyUsedEmotes();

}  // namespace QuickChatSharedProperties

}  // namespace ui
