#include "menu/shop/reveal/open_chest_layer.h"

#include <utility>

#include "common/components/hierarchy.h"
#include "data/config/unlock_queries.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"
#include "menu/shop/reveal/chest_reward_dump.h"
#include "net/store/player.h"
#include "services/events/screen_events.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

/// "Open 10" pays without asking, and comes to lie where "Skip" was, which may be tapped more than once.
constexpr float SecondsToSeePrice = 1;

}  // namespace

DESCRIBE(OpenChestLayer, FIELD(opening), FIELD(cells), FIELD(video), FIELD(openX10Button), FIELD(openX10PriceTxt),
         FIELD(turningButton), FIELD(turningLayerStack).Optional(), METHOD(OpenX10Click), METHOD(MoveToTurning));

void OpenChestLayer::WhenCreated() {
    LayerBase::WhenCreated();
    opening->OnLoaded += Bind(this, [this] { Showloading(false); });
    opening->OnDone += Bind(this, &OpenChestLayer::OpenChestDone);
    opening->OnClose += Bind(this, &OpenChestLayer::FlyRewardsAndClose);
}

void OpenChestLayer::SetupData(OpenChestData openChestData, Action<> callBack) {
    _data = std::move(openChestData);
    _callBack = std::move(callBack);
    GetObject()->SetActive(true);  // Leaving for the garage switched it off.
    Showloading(true);
    Helper::SetActive(openX10Button, false);
    Helper::SetActive(turningButton, false);

    const auto rewards = GetChestRewarData(_data.ChestRewardData);
    if (_data.ChestPack) _data.ChestPack->UpdateChestContext();
    try {
        Log::Write(LogLevel::Debug, FormatChestRewardData(rewards));
    } catch (const std::exception& error) {
        Log::Warning("ChestRewardData: {}", error.what());
    }
    opening->Begin(_data.ChestItem, rewards, _data.ChestInstanceID);
}

void OpenChestLayer::Showloading(bool isActive) {
    _cover.reset();
    if (isActive) _cover.emplace();
    Group()->SetAlpha(isActive ? 0 : 1);
    if (!isActive) _callBack();
}

void OpenChestLayer::OpenChestDone() const {
    if (_data.IsShowRoomChest || _data.ChestItem->ChestId == TutorialChestId) return;

    PointerRouter::IgnoreSecondTap();
    Helper::SetActive(openX10Button, !opening->IsFreeChest());
    openX10PriceTxt->SetText(std::to_string(_data.ChestItem->Price * 10));
    openX10Button->SetInteractable(false);
    Tweens::Delay(SecondsToSeePrice, Bind(openX10Button, [=, this] { openX10Button->SetInteractable(true); }));
    Helper::SetActive(turningButton, ConfigData::IsUnlocked(String("Garage"), DataManagerStatic::PlayerData()));
}

void OpenChestLayer::FlyRewardsAndClose() {
    if (Input::PointerCount() > 1) return;

    opening->SetChestAreaTouchable(false);
    cells->TriggerEffect();
    opening->HideContainers();
    Leave();
    CloseTopLayer();
}

void OpenChestLayer::Leave() const {
    opening->Leave();
    video->Stop();
}

void OpenChestLayer::OpenX10Click() {
    FlyRewardsAndClose();
    if (_data.ChestPack) _data.ChestPack->OpenTenFromChestScreen();
}

void OpenChestLayer::MoveToTurning() {
    Leave();
    GetObject()->SetActive(false);
    if (turningLayerStack) ShowGarageForChestCards.CallIfSet(opening->FinalCardsStep());
}

Task<> ShowOpenChestLayer(OpenChestData data, Action<> onDone) {
    const auto setUp = [data](LayerManager::Response response) {
        response->GetLayer<OpenChestLayer>(LayerType::OpenChestLayer)->SetupData(data, [response] {
            LayerManager::ShowLayerResponse(response, true);
        });
    };
    return PlaceLayers(ShowLayerData::NormalPopup(LayerType::OpenChestLayer), setUp,
                       [onDone](LayerManager::Response) { onDone(); });
}

}  // namespace menu
