#include "ui/chests/chest_video.h"

#include <algorithm>
#include <utility>

#include "common/loading/loading_helper.h"
#include "data/config/accessory_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "services/user/user_data.h"

namespace ui {

DESCRIBE(ChestVideoConfig, FIELD(ChestType), FIELD(ChestPackType), FIELD(OpenChestWithLegendClip),
         FIELD(OpenChestWithOtherClip));
DESCRIBE(ChestVideo, FIELD(videoPlayer), FIELD(chestVideoConfig));

Quality GetHighestQuality(const ChestRewardData& rewards) {
    Quality best = Quality::None;
    for (const auto& accessory : rewards.AccessoryDatas) {
        if (const auto design = ConfigData::GetAccessoryById(accessory->itemId)) best = std::max(best, design->Quality);
    }
    for (const auto& car : rewards.CarDatas) best = std::max(best, car->Quality);
    return best;
}

void ChestVideo::WhenCreated() {
    videoPlayer->OnPrepared += Bind(this, &ChestVideo::OnPrepared);
    videoPlayer->OnSeekCompleted += Bind(this, &ChestVideo::Finish);
}

Task<Weak<VideoClip>> ChestVideo::LoadClip(Shared<ChestItem> chestItem, Quality bestQuality) {
    Stop();
    videoPlayer->ClearPicture();
    try {
        const auto clip = co_await LoadEntry(chestItem->ChestType, chestItem->ChestPackType, bestQuality);
        if (clip) co_return clip;
    } catch (const std::exception&) {
        Log::Error("Cannot load open chest video in time, check it out or try again!");
    }
    Log::Error("VideoClip is null.");
    co_return co_await LoadEntry(ChestType::Silver, ChestPackType::Free, bestQuality);
}

Task<Weak<VideoClip>> ChestVideo::LoadEntry(ChestType type, ChestPackType packType, Quality bestQuality) const {
    const auto entry = std::ranges::find_if(chestVideoConfig, [&](const ChestVideoConfig& config) {
        return config.ChestType == type && config.ChestPackType == packType;
    });
    if (entry == chestVideoConfig.end()) return {};

    return LoadingHelper::AssetReferenceLoadAsync<VideoClip>(
        bestQuality == Quality::Legendary ? entry->OpenChestWithLegendClip : entry->OpenChestWithOtherClip);
}

void ChestVideo::Play(Weak<VideoClip> videoClip, float playbackDurationMultiplier, Action<> onShown,
                      Action<> onPlaybackComplete) {
    _share = playbackDurationMultiplier;
    _onShown = std::move(onShown);
    _onPlaybackComplete = std::move(onPlaybackComplete);
    if (!videoClip) return Finish();

    videoPlayer->SetClip(videoClip);
    if (videoPlayer->Speaker) videoPlayer->Speaker->SetVolume(UserData::SettingData()->Sound);
    videoPlayer->Prepare();
}

void ChestVideo::OnPrepared() {
    videoPlayer->Play();
    if (UserData::SkipCutScene()) return JumpToEnd();

    std::exchange(_onShown, {})();
    _wait = StartRoutine(WaitForPlaybackCompletion());
}

Routine ChestVideo::WaitForPlaybackCompletion() {
    if (_share > 0) co_await WaitSeconds(videoPlayer->Clip()->Length() * _share);
    Finish();
}

void ChestVideo::SkipVideo() {
    if (!_wait) return;

    _wait.Stop();
    Log::Info("Playback delay was canceled.");
    JumpToEnd();
}

void ChestVideo::JumpToEnd() {
    videoPlayer->Seek(videoPlayer->Clip()->FrameCount() - 1);
}

void ChestVideo::Finish() {
    std::exchange(_onShown, {})();
    std::exchange(_onPlaybackComplete, {})();
}

void ChestVideo::Stop() {
    _wait.Stop();
    videoPlayer->Stop();
}

}  // namespace ui
