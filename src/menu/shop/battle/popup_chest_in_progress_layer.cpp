#include "menu/shop/battle/popup_chest_in_progress_layer.h"

#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "data/display/names.h"
#include "data/records/chests/gacha_config.h"
#include "data/records/player/player_data.h"
#include "data/rules/chests/battle_chest_price.h"
#include "data/rules/chests/chest_odds.h"
#include "engine/core/describe.h"
#include "engine/scene/scene.h"
#include "menu/shop/battle/battle_chest_manager.h"
#include "net/store/economy/battle_chests.h"
#include "net/store/player.h"
#include "services/time/server_clock.h"
#include "ui/icons/item_pictures.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/screen_chores.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(PopupChestInProgressLayer, FIELD(chestInProgressContentTrans), FIELD(anotherUnlockTransWarning),
         FIELD(timeToUnlockText), FIELD(opeNowPriceText), FIELD(chestNameText), FIELD(carText), FIELD(carQuantityText),
         FIELD(accessoriesText), FIELD(accessoriesQuantityText), FIELD(bluePrintText), FIELD(bluePrintQuantityText),
         FIELD(chestIcon), FIELD(openNowBtn), FIELD(startOpenBtn), METHOD(OnLayerClose), METHOD(OnOpenNowBtnClicked),
         METHOD(HandleClickStartOpenBtn), METHOD(HandleInfoBtnClicked));

void PopupChestInProgressLayer::WhenCreated() {
    LayerBase::WhenCreated();
    OnHideLayer += Bind(this, [this] { Follow({}); });
}

void PopupChestInProgressLayer::SetupData(PopupChestInProgressData data) {
    _battleChestItem = data.BattleChestItem;
    _index = data.Index;
    const auto state = _battleChestItem->State;
    const bool isLocked = state == BattleChestState::Locked;
    const bool canStart = state == BattleChestState::ReadyToUnlock;

    chestInProgressContentTrans->SetActive(!isLocked);
    anotherUnlockTransWarning->SetActive(isLocked);
    timeToUnlockText->SetText(data.DefaultTimeTxt);
    opeNowPriceText->SetText(std::to_string(data.DefaultPrice));
    openNowBtn->GetObject()->SetActive(!canStart);
    startOpenBtn->GetObject()->SetActive(canStart);
    openNowBtn->SetInteractable(true);
    startOpenBtn->SetInteractable(true);

    const auto row = Scenes::Find<BattleChestManager>();
    Follow(row ? row->GetControllerByIndex(_index) : Weak<BattleChestItemController>());

    const auto shownId = GetDisplayChestId(*_battleChestItem);
    _chestItemConfig = ConfigData::GetChestItemById(shownId.IsNullOrEmpty() ? _battleChestItem->ChestId : shownId);
    if (_chestItemConfig) ShowContents(*_chestItemConfig);
}

void PopupChestInProgressLayer::Follow(Weak<BattleChestItemController> controller) {
    const auto showPrice = Bind(this, &PopupChestInProgressLayer::HandleOpenNowPriceChange);
    const auto showTime = Bind(this, &PopupChestInProgressLayer::HandleUnlockDurationChanged);
    const auto close = Bind(this, &PopupChestInProgressLayer::OnLayerClose);
    if (_controller) {
        _controller->OnOpenNowPriceChange -= showPrice;
        _controller->OnCountDownDuration -= showTime;
        _controller->OnEndCountDown -= close;
    }
    _controller = controller;
    if (!_controller || _battleChestItem->State != BattleChestState::InProgress) return;
    _controller->OnOpenNowPriceChange += showPrice;
    _controller->OnCountDownDuration += showTime;
    _controller->OnEndCountDown += close;
}

String PopupChestInProgressLayer::GetDisplayChestId(const BattleChestItem& chest) {
    return ConfigData::GetBattleChestRewardIdExtendVer2(chest.ChestId, static_cast<int>(chest.Difficulty)).second;
}

void PopupChestInProgressLayer::ShowContents(const ChestItem& chest) {
    const auto odds = Rules::OddsOfKinds(*chest.GachaConfig);
    QuorUtils::SetChestSpriteToImgAsync(chestIcon, chest.ChestId);
    chestNameText->SetText(QuorUtils::GetI2(chest.Name));
    carText->SetText(Rules::WithChance(QuorUtils::BattleChestCar(), odds.Car));
    carQuantityText->SetText("x1");
    accessoriesText->SetText(Rules::WithChance(QuorUtils::BattleChestAccessories(), odds.Accessory));
    accessoriesQuantityText->SetText(fmt::format("x{}", chest.GachaConfig->NumberAccessoryUnlock));
    bluePrintText->SetText(Rules::WithChance(QuorUtils::BattleChestBlueprint(), odds.Blueprint));
    bluePrintQuantityText->SetText(Rules::FragmentAmounts(*chest.GachaConfig));
}

void PopupChestInProgressLayer::OnLayerClose() {
    CloseLayer(LayerType::PopupChestInProgressLayer);
}

void PopupChestInProgressLayer::OnOpenNowBtnClicked() {
    QuorUtils::PreventDoubleClickAsync(openNowBtn, 1);
    if (!_controller) return OnLayerClose();
    _controller->BuyChest(Bind(this, &PopupChestInProgressLayer::OnLayerClose));
}

void PopupChestInProgressLayer::HandleClickStartOpenBtn() {
    QuorUtils::PreventDoubleClickAsync(startOpenBtn, 1);
    if (ConfigData::NoInternet()) {
        QuorUtils::ShowPopupFeedBack("ui_popup_noti_content_connection_error");
    } else {
        DataManagerStatic::UpdateBattleChestStatus(_index, BattleChestState::InProgress, false);
    }
    OnLayerClose();
}

void PopupChestInProgressLayer::HandleInfoBtnClicked() {
    ShowPopupChestInfoLayer({.ChestItem = _chestItemConfig});
}

Task<> ShowPopupChestInProgress(PopupChestInProgressData chest, Action<> onDone) {
    return OpenLayer<PopupChestInProgressLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupChestInProgressLayer),
        [chest](PopupChestInProgressLayer& popup) { popup.SetupData(chest); }, std::move(onDone));
}

}  // namespace menu
