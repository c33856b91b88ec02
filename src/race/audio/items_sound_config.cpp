/*
 * Builds a lookup from sound type to clip out of the named groups set in content, and plays single
 * item sounds from it. The groups are checked against a fixed list at creation, and the lookup is
 * filled only if all of them fit. Callers go through the free function, which copes with a missing
 * table; the enhancer component uses it to hand a clip to the audio manager at the moment its life
 * cycle names.
 */
#include "race/audio/items_sound_config.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/audio/skill_and_item_audio_manager.h"

namespace race {

DESCRIBE_ENUM(ItemSoundType, NitroActive, BoosterActive, MineActive, MineExplode, ShieldActive, ShieldDefend,
              ElectricBallActive, ElectricBallExplode, StormCollideWithObject, ElectricEffectOnObject, ShockWaveStart,
              RocketSetUp, RocketLaunch, RocketExplode, OilTrapActive, OilSkid, CollectNitroSmall, CollectNitroBig,
              CollectItem, BlinkOut, BlinkIn, NitroLoop, NitroEnd, RocketComingAlertNormal, RocketComingAlertFast);
DESCRIBE_ENUM(ItemAudioEnhancer::PlayType, OneShot, Play);
DESCRIBE_ENUM(ItemAudioEnhancer::PlayLifeCycle, OnAwake, OnEnable, ForcePlay);
DESCRIBE(SoundInfo, FIELD(Sound), FIELD(Volume));
DESCRIBE(SoundConfig, FIELD(Name), FIELD(Sounds));
DESCRIBE(ItemsSoundConfig, FIELD(SoundConfigs), FIELD(minSettingNumber));
DESCRIBE(ItemAudioEnhancer, FIELD(SoundType), FIELD(Type), FIELD(LifeCycle), METHOD(PlaySound));

namespace {

/// Which sounds each group holds, in its order.
std::vector<std::pair<std::string_view, std::vector<ItemSoundType>>> SoundGroups() {
    using enum ItemSoundType;
    // The position in a list is the index into the group's sounds in content: the second sound of
    // "Nitro" is taken as NitroLoop. Reordering a list here therefore swaps clips without any
    // warning.
    return {
        {"Nitro", {NitroActive, NitroLoop, NitroEnd}},
        {"Booster", {BoosterActive}},
        {"Mine", {MineActive, MineExplode}},
        {"Shield", {ShieldActive, ShieldDefend}},
        {"Storm", {ElectricBallActive, ElectricBallExplode, StormCollideWithObject, ElectricEffectOnObject}},
        {"ShockWave", {ShockWaveStart}},
        {"Rocket", {RocketSetUp, RocketLaunch, RocketExplode, RocketComingAlertNormal, RocketComingAlertFast}},
        {"Oil", {OilTrapActive, OilSkid}},
        {"CollectItem", {CollectNitroSmall, CollectNitroBig, CollectItem}},
        {"Blink", {BlinkOut, BlinkIn}},
    };
}

}  // namespace

void ItemsSoundConfig::Checking() const {
    // Too few groups give only a warning here; the lookup is still attempted.
    if (std::ssize(SoundConfigs) < minSettingNumber) Log::Warning("It nhat phai co {} setting sound", minSettingNumber);
}

void ItemsSoundConfig::WhenCreated() {
    GameSingleton::WhenCreated();
    Checking();
    for (const auto& [name, types] : SoundGroups()) {
        const auto group = std::ranges::find(SoundConfigs, name, &SoundConfig::Name);
        // One missing or short group empties the whole lookup, so it is all or nothing. "Rocket"
        // with four sounds, where five are needed, leaves every type to the default clip. Sounds
        // beyond the needed number are ignored.
        if (group == SoundConfigs.end() || group->Sounds.size() < types.size()) {
            _itemSounds.Clear();
            return Log::Warning("Khong the caching audio {} needs {} sounds", name, types.size());
        }
        for (std::size_t index = 0; index < types.size(); ++index)
            _itemSounds.Set(types[index], group->Sounds[index].Sound);
    }
}

Weak<AudioClip> ItemsSoundConfig::GetItemSound(ItemSoundType type) const {
    if (const auto clip = _itemSounds.TryGet(type)) return *clip;

    Log::Warning("Sound for {} not found", EnumName(type));
    // The default is the first clip of the first group with more than one sound, or null if there
    // is no such group.
    const auto group =
        std::ranges::find_if(SoundConfigs, [](const SoundConfig& each) { return each.Sounds.size() > 1; });
    return group == SoundConfigs.end() ? nullptr : group->Sounds.front().Sound;
}

Weak<AudioClip> ItemSound(ItemSoundType type) {
    const auto table = ItemsSoundConfig::Instance();
    return table ? table->GetItemSound(type) : nullptr;
}

void ItemAudioEnhancer::WhenCreated() {
    if (LifeCycle == PlayLifeCycle::OnAwake) PlaySound();
}

void ItemAudioEnhancer::WhenEnabled() {
    // This plays at each enabling, so an object that is switched off and on again sounds again,
    // unlike with OnAwake.
    if (LifeCycle == PlayLifeCycle::OnEnable) PlaySound();
}

void ItemAudioEnhancer::PlaySound() {
    const auto manager = SkillAndItemAudioManager::Instance();
    // Without a manager the item stays silent.
    if (!manager) return;

    // An item that has been taken goes at once, and would take a sound that follows it along.
    const auto followed = LifeCycle == PlayLifeCycle::ForcePlay ? nullptr : GetTransform();
    if (Type == PlayType::Play) {
        // The clip is played without looping. The position counts only when nothing is followed,
        // as a source that follows sits at its target's origin.
        manager->PlaySound3DVer2(ItemSound(SoundType), GetTransform()->Position(), followed, false);
    } else {
        manager->PlaySound3D(ItemSound(SoundType), GetTransform()->Position(), followed);
    }
}

}  // namespace race
