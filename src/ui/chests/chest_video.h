#pragma once

#include <vector>

#include "data/records/chests/chest_config.h"
#include "data/records/enums/car_enums.h"
#include "data/rules/chests/chest_reward_data.h"
#include "engine/content/asset_reference.h"
#include "engine/effects/video_player.h"
#include "engine/tasks/task.h"
#include "ui/layer.h"

namespace ui {

struct ChestVideoConfig {
    DESCRIBED(ChestVideoConfig);

    data::ChestType ChestType{};
    data::ChestPackType ChestPackType{};
    AssetReference OpenChestWithLegendClip;
    AssetReference OpenChestWithOtherClip;
};

/// Of the accessories and the cars; nothing else counts.
Quality GetHighestQuality(const ChestRewardData& rewards);

/// Plays the clip in which a chest opens. Its last picture stays behind the cards.
class ChestVideo : public Component {
public:
    DESCRIBED(ChestVideo);

    /// Clears the picture and loads the chest's clip, or failing that the silver free chest's. It may be absent.
    Task<Weak<VideoClip>> LoadClip(Shared<ChestItem> chestItem, Quality bestQuality);

    /// Calls `onShown` once there is something to see, and `onPlaybackComplete` when that share of the clip has played
    /// or it has been skipped. Each is called once, also without a clip.
    void Play(Weak<VideoClip> videoClip, float playbackDurationMultiplier, Action<> onShown,
              Action<> onPlaybackComplete);
    /// Jumps to the end. Nothing unless the clip is playing.
    void SkipVideo();
    void Stop();

private:
    void WhenCreated() override;
    Task<Weak<VideoClip>> LoadEntry(ChestType type, ChestPackType packType, Quality bestQuality) const;
    void OnPrepared();
    Routine WaitForPlaybackCompletion();
    void JumpToEnd();
    void Finish();

    Weak<VideoPlayer> videoPlayer;
    std::vector<ChestVideoConfig> chestVideoConfig;

    float _share = 1;
    Action<> _onShown;
    Action<> _onPlaybackComplete;
    RoutineHandle _wait;
};

}  // namespace ui
