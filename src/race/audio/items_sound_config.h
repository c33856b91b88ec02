#pragma once

#include <string>
#include <vector>

#include "common/components/singleton.h"
#include "engine/audio/audio_clip.h"
#include "engine/core/dictionary.h"
#include "race/layer.h"

namespace race {

enum class ItemSoundType {
    NitroActive,
    BoosterActive,
    MineActive,
    MineExplode,
    ShieldActive,
    ShieldDefend,
    ElectricBallActive,
    ElectricBallExplode,
    StormCollideWithObject,
    ElectricEffectOnObject,
    ShockWaveStart,
    RocketSetUp,
    RocketLaunch,
    RocketExplode,
    OilTrapActive,
    OilSkid,
    CollectNitroSmall,
    CollectNitroBig,
    CollectItem,
    BlinkOut,
    BlinkIn,
    NitroLoop,
    NitroEnd,
    RocketComingAlertNormal,
    RocketComingAlertFast,
};
DESCRIBED_ENUM(ItemSoundType);

struct SoundInfo {
    DESCRIBED(SoundInfo);

    Weak<AudioClip> Sound;
    float Volume = 1;  ///< Only collisions use it.
};

/// The sounds of one item, in a fixed order.
struct SoundConfig {
    DESCRIBED(SoundConfig);

    std::string Name;
    std::vector<SoundInfo> Sounds;
};

/// The race's table of item sounds.
class ItemsSoundConfig : public GameSingleton<ItemsSoundConfig> {
public:
    DESCRIBED(ItemsSoundConfig);

    /// A type that the table lacks gives a warning and a default clip.
    Weak<AudioClip> GetItemSound(ItemSoundType type) const;

private:
    void WhenCreated() override;
    /// Warns of a table with too few groups.
    void Checking() const;

    std::vector<SoundConfig> SoundConfigs;
    int minSettingNumber = 9;
    Dictionary<ItemSoundType, Weak<AudioClip>> _itemSounds;
};

/// Absent where there is no table, as while a race is being taken down.
Weak<AudioClip> ItemSound(ItemSoundType type);

/// Plays an item's sound where its object is.
class ItemAudioEnhancer : public Component {
public:
    DESCRIBED(ItemAudioEnhancer);

    enum class PlayType { OneShot, Play };
    friend DESCRIBED_ENUM(PlayType);
    /// `ForcePlay` waits for `PlaySound`.
    enum class PlayLifeCycle { OnAwake, OnEnable, ForcePlay };
    friend DESCRIBED_ENUM(PlayLifeCycle);

    void PlaySound();

private:
    void WhenCreated() override;
    void WhenEnabled() override;

    ItemSoundType SoundType = ItemSoundType::CollectItem;
    PlayType Type = PlayType::OneShot;
    PlayLifeCycle LifeCycle = PlayLifeCycle::ForcePlay;
};

}  // namespace race
