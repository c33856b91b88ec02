/*
 * Shows one accessory and lets the player lock it, sell it or take it to the workshop. InitData
 * stores the accessory and its design, which the handlers then rely on. Locking and selling wait
 * for the server, and the popup may be closed meanwhile. So they copy what they need beforehand,
 * check IsAlive before touching the popup again, and tell the other screens over the event bus.
 */
#include "menu/shared/item_popups/popup_accessory_detail.h"

#include "common/pools/pool.h"
#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/workshop/open.h"
#include "net/store/garage/accessory_operations.h"
#include "net/store/player.h"
#include "ui/layers/menu_place.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

void TrackInGarage(std::string_view key, int accessoryId) {
    // The popup can be opened from other screens, whose clicks are not to count as garage events.
    if (MenuPlace::Now().Screen == LayerType::GarageLayer)
        GarageUtilities::TrackingGarageEvent(Format(key, accessoryId));
}

bool WorkshopCanFuse(Quality quality) {
    const auto player = DataManagerStatic::PlayerData();
    // Until the player's data and workshop are there, the workshop counts as level 1.
    const int level = player && player->WorkShop ? player->WorkShop->Level : 1;
    // Legendary is ruled out first, so no unlock level is looked up for it. For another quality
    // that unlocks at level 5, level 4 gives false and level 5 gives true.
    return quality != Quality::Legendary && level >= ConfigData::GetLevelUnLockWSFuse(quality);
}

}  // namespace

DESCRIBE(PopupAccessoryDetail, FIELD(_accessoryDetailInfo), FIELD(_lockToggle), FIELD(_actions),
         FIELD(_sellAccessoryButton), FIELD(_craftIcon), FIELD(_lockSprite), FIELD(_normalCraftSprite),
         FIELD(_rewardEffect_PF), FIELD(_priceText), FIELD(_effectParent), METHOD(HandlesellAccessoryBtnClicked),
         METHOD(ClosePopup), METHOD(HandleCrafBtnClicked));

void PopupAccessoryDetail::WhenCreated() {
    LayerBase::WhenCreated();
    _lockToggle->OnValueChange += Bind(this, &PopupAccessoryDetail::OnLockStateChange);
}

void PopupAccessoryDetail::InitData(const PopupAccessoryDetailData& popupAccessoryDetailData) {
    // Without an accessory nothing is set up, and the fields keep what they had.
    if (!popupAccessoryDetailData.AccessoryData) return;

    _accessoryData = popupAccessoryDetailData.AccessoryData;
    _accessoryConfig = ConfigData::GetAccessoryById(_accessoryData->itemId);
    _accessoryDetailInfo->LoadAccessoryData(_accessoryData);
    _priceText->SetText(std::to_string(_accessoryConfig->Price->Cash));
    SetupLockToggle();
    SetupSellButton();
    SetupButtonCraft();
    // Opened from a named screen, the popup is only for looking, so the whole group of actions is
    // hidden.
    ActiveButton(popupAccessoryDetailData.LayerType == LayerType::None);
}

/// What a car wears counts as locked.
void PopupAccessoryDetail::SetupLockToggle() {
    _lockToggle->SetInteractable(!IsEquipped());
    // Set without notifying, because a notification would run OnLockStateChange and send the
    // server a lock request that the player never made.
    _lockToggle->SetIsOnWithoutNotify(_accessoryData->isLocked || IsEquipped());
}

void PopupAccessoryDetail::SetupSellButton() {
    _sellAccessoryButton->SetInteractable(!_accessoryData->isLocked && !IsEquipped());
}

void PopupAccessoryDetail::SetupButtonCraft() {
    _craftIcon->SetSprite(WorkshopCanFuse(_accessoryData->Quality) ? _normalCraftSprite : _lockSprite);
}

void PopupAccessoryDetail::ActiveButton(bool active) {
    _actions->SetActive(active);
}

Task<> PopupAccessoryDetail::OnLockStateChange(bool isLock) {
    // Copied before the wait, since the popup and its fields may be gone when the reply arrives.
    const auto id = _accessoryData->instanceId;
    const ResponseCover cover;
    const auto reply = co_await DataManagerStatic::OnLockAccessory(id, isLock);
    // Raised before the check for life: the server has changed the lock, and other screens have to
    // learn of it even if this popup is closed.
    if (CheckAccepted(reply)) EventManager::OnLockAccessorySuccess.Raise(id, isLock);
    if (!IsAlive()) co_return;

    SetupLockToggle();  // It goes back when the server has refused.
    // Whether it can be sold depends on the lock, so the button is set again along with the
    // toggle.
    SetupSellButton();
}

void PopupAccessoryDetail::HandlesellAccessoryBtnClicked() {
    // Tracked before the sale is tried, so a click counts even if the server refuses.
    TrackInGarage("ui_garage_accessory_sell_{0}", _accessoryData->itemId);
    OnSaleAccessory();
}

Task<> PopupAccessoryDetail::OnSaleAccessory() {
    if (!_accessoryData || _accessoryData->isLocked) co_return;

    // The ID and the type are taken now because the event at the end needs them after the popup
    // has closed.
    const auto id = _accessoryData->instanceId;
    const int type = static_cast<int>(_accessoryConfig->Type);
    const ResponseCover cover;
    const auto reply = co_await DataManagerStatic::SellAccessories({id});
    // A refused sale leaves the popup open and raises no event.
    if (!CheckAccepted(reply)) co_return;

    if (IsAlive()) {
        // The effect plays inside the popup, so closing waits until it has finished.
        co_await Pool::GetFromPool(_rewardEffect_PF)
            ->Play(RewardType::Currency, static_cast<int>(CurrencyId::Cash), 1, _effectParent);
        CloseLayer(LayerType::PopupAccessoryDetail);
    }
    // Raised whether or not the popup survived the wait, as the accessory is sold in both cases.
    // From here on only local values may be used.
    EventManager::OnSellAccessorySuccessDone.Raise({{type, id}});
}

void PopupAccessoryDetail::HandleCrafBtnClicked() {
    TrackInGarage("ui_garage_accessory_upgrade_{0}", _accessoryData->itemId);
    GotoWorkShop();
}

// Goes from the reason that nothing can change to the one that the player can. A legendary
// accessory cannot be fused at any level, then the workshop tab itself may be locked, and last its
// level may be too low. Each refusal tells the player why and leaves the popup open.
void PopupAccessoryDetail::GotoWorkShop() {
    const auto quality = _accessoryConfig->Quality;
    if (quality == Quality::Legendary) {
        ShowPopupFeedback(UITextContent::GetI2("ui_workshop_popup_fb_high"));
        return;
    }
    if (LockTab::TellIfLocked(LockTab::Tab::Workshop)) return;
    if (!WorkshopCanFuse(quality)) {
        ShowPopupFeedback(UITextContent::StringFormat(UITextContent::GetI2("i2_workshop_levelunlockupgrade_info"),
                                                      ConfigData::GetLevelUnLockWSFuse(quality)));
        return;
    }
    CloseLayer(LayerType::PopupAccessoryDetail);  // The workshop may use the accessory up.
    ShowWorkShopLayerWithBack({_accessoryData, WSAccessoryState::Fuse},
                              {.LayerTypes = {LayerType::GarageLayer, LayerType::WorkShopLayer}});
}

Task<> ShowPopupAccessoryDetail(PopupAccessoryDetailData data, Action<> onDone) {
    // The callback holds its own copy of the data, since the popup may be set up after this
    // function has returned.
    return OpenLayer<PopupAccessoryDetail>(
        ShowLayerData::NormalPopup(LayerType::PopupAccessoryDetail),
        [data](PopupAccessoryDetail& popup) { popup.InitData(data); }, std::move(onDone));
}

}  // namespace menu
