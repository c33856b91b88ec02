#include "menu/shop/packs/priced_chests.h"

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/display/icon_keys.h"
#include "engine/core/describe.h"
#include "menu/shop/events.h"
#include "services/analytics/analytics.h"
#include "services/remote/remote_config.h"
#include "services/remote/remote_records.h"
#include "services/time/countdowns.h"
#include "services/time/server_clock.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(PricedChest, FIELD(_openChestWithPrice), FIELD(_openChestWithPriceX10), FIELD(_openChestWithPriceText),
         FIELD(_openChestWithPriceX10Text), METHOD(OpenOne), METHOD(OpenTen));
DESCRIBE(NormalChest, FIELD(_bestValueImage));
DESCRIBE(NormalChestSimple, FIELD(_openChestWithPriceX1), FIELD(_openChestWithPriceX10Text), METHOD(OpenAlone));
DESCRIBE(BannerChest, FIELD(_carImage), FIELD(_content1), FIELD(_timeText));
DESCRIBE(AccessoryChestOffer, FIELD(chest), FIELD(popupID));

namespace {

/// Null when there is none.
Shared<ChestItem> FirstChestOf(const List<String>& ids, ChestPackType type) {
    for (const auto& id : ids) {
        const auto item = ConfigData::GetChestItemById(id);
        if (item && item->ChestPackType == type) return item;
    }
    return nullptr;
}

}  // namespace

void PricedChest::ButtonSetActive(bool isActive) {
    ChestPackBase::ButtonSetActive(isActive);
    _openChestWithPrice->SetInteractable(isActive);
    _openChestWithPriceX10->SetInteractable(isActive);
}

void PricedChest::SetTextButton() {
    _openChestWithPriceText->SetText(std::to_string(_chestItem->Price));
    _openChestWithPriceX10Text->SetText(std::to_string(_chestItem->Price * 10));
}

void PricedChest::Buy(int cratesAmount) {
    TrackingHandle(cratesAmount);
    OpenChestWithPrice(cratesAmount, false, false);
}

void PricedChest::TrackingHandle(int cratesAmount) const {
    const auto& chestId = _chestItem->ChestId;
    const bool isCarChest = ConfigData::IsCarChest(chestId);
    if (!isCarChest && !ConfigData::IsAccessoryChest(chestId)) return;
    FirebaseManager::FirebaseUITrackingLog("ui_shop",
                                           fmt::format("ui_shop_crate_open_{}_{}", cratesAmount == 1 ? 1 : 10,
                                                       isCarChest ? "carscrate" : "accessoriescratecrate"));
}

void NormalChest::SetData(Shared<ChestItem> chestItem, String popupID) {
    PricedChest::SetData(std::move(chestItem), std::move(popupID));
    _bestValueImage->SetActive(_chestItem->HasActiveBestValueTag);
}

void NormalChest::UpdateChestContext() {
    _content->SetText(ChestProgress::HighestQualityLine(_chestItem->ChestId));
}

void NormalChestSimple::WhenCreated() {
    if (const auto car = FirstChestOf(ConfigData::GetCarChestIds(), ChestPackType::Car)) SetData(car, {});
}

void NormalChestSimple::ButtonSetActive(bool isActive) {
    ChestPackBase::ButtonSetActive(isActive);
    _openChestWithPriceX1->SetInteractable(isActive);
}

void NormalChestSimple::SetTextButton() {
    _openChestWithPriceX10Text->SetText(std::to_string(_chestItem->Price));
}

Task<> NormalChestSimple::OpenAlone() {
    _openChestWithPriceX1->SetInteractable(false);
    co_await CloseTopLayer();
    co_await OpenChestWithPrice(1, false, false);
}

void BannerChest::SetData(Shared<ChestItem> chestItem, String popupID) {
    PricedChest::SetData(std::move(chestItem), std::move(popupID));
    if (const auto car = ConfigData::GetCarById(_chestItem->SpecialRewardId))
        LoadingHelper::LoadSpriteAsync(_carImage, IconKeys::OfFullCar(*car));
}

void BannerChest::UpdateChestContext() {
    const auto chestId = _chestItem->ChestId;
    _content->SetText(ChestProgress::HighestQualityLine(chestId));
    _content1->SetText(ChestProgress::LineOf("ui_shop_chest_car_des_1",
                                             ConfigData::GetHighestQualityCarChestById(chestId),
                                             ConfigData::GetRequiredAttemptsForSpecialReward(chestId) -
                                                 DataManagerStatic::GetOpenChestAttemptForSpecialRewardById(chestId)));

    const auto token = _countdown.Restart();
    const auto now = RequestResponeHandler::UtcNow();
    const auto windows =
        FirebaseManager::GetBannerChestRemoteData()
            .Where([&](const auto& each) { return each->ChestId == chestId && each->Start < now; })
            .OrderByDescending(&FirebaseManager::BannerChestData::End);  // It may have been on offer before.
    if (windows.IsEmpty()) return;
    TUtilitis::CountDownTask(windows.First()->End,
                             Bind(this, [this](std::string left) { _timeText->SetText(std::move(left)); }),
                             Bind(this, [] { EventManager::OnBannerChestEnded.Raise(); }), token);
}

void AccessoryChestOffer::WhenEnabled() {
    if (const auto item = FirstChestOf(ConfigData::GetAccessoryChestIds(), ChestPackType::Accessory))
        chest->SetData(item, popupID + item->ChestId.Str());
}

}  // namespace menu
