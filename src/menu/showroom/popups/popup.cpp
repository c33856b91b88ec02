#include "menu/showroom/popups/popup.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/showroom/open.h"

namespace menu {

DESCRIBE(ShowRoom_Popup::Popup_Notification, FIELD(TitleText), FIELD(NotiContentText), FIELD(ClickArea),
         FIELD(PopupAnim));
DESCRIBE(ShowRoom_Popup::Popup_RewardConfirm, FIELD(ContentText), FIELD(ConfirmButton), FIELD(CloseButton),
         FIELD(PopupAnim), FIELD(FlyRewardItems), FIELD(RewardCoinTxt), FIELD(RewardGoldTxt));
DESCRIBE(ShowRoom_Popup::Popup_NotEnoughMoney, FIELD(CurrentMoneyTxt), FIELD(RequireMoneyTxt), FIELD(CloseButton),
         FIELD(ConfirmButton), FIELD(PopupAnim));
DESCRIBE(ShowRoom_Popup, FIELD(_notiPopup), FIELD(_rewardConfirmPopupReward), FIELD(_notEnoughPopup),
         FIELD(_background), FIELD(_closePopupDelay), METHOD(ClosePopup), METHOD(DelayClosePopup));

void ShowRoom_Popup::WhenStarted() {
    _notiPopup.ClickArea->OnClick += Bind(this, &ShowRoom_Popup::ClosePopup);
    _notEnoughPopup.CloseButton->OnClick += Bind(this, &ShowRoom_Popup::ClosePopup);
    _rewardConfirmPopupReward.ConfirmButton->OnClick += Bind(this, &ShowRoom_Popup::ItemFlyRewardEffect);
    _rewardConfirmPopupReward.CloseButton->OnClick += Bind(this, &ShowRoom_Popup::ItemFlyRewardEffect);
}

void ShowRoom_Popup::ShowNotEnoughMoney(std::int64_t showRoomMoney, std::int64_t required, Action<> confirm) {
    _notEnoughPopup.CurrentMoneyTxt->SetText(ToText(showRoomMoney));
    _notEnoughPopup.RequireMoneyTxt->SetText(ToText(required));
    _notEnoughPopup.ConfirmButton->OnClick.RemoveAll();
    _notEnoughPopup.ConfirmButton->OnClick += std::move(confirm);
    _notEnoughPopup.ConfirmButton->OnClick += Bind(this, &ShowRoom_Popup::ClosePopup);
    Open(_notEnoughPopup.PopupAnim);
}

void ShowRoom_Popup::ShowNotification(const std::string& title, std::string content) {
    _notiPopup.TitleText->GetObject()->SetActive(!title.empty());
    _notiPopup.TitleText->SetText(title);
    _notiPopup.NotiContentText->SetText(std::move(content));
    Open(_notiPopup.PopupAnim);
}

void ShowRoom_Popup::ShowRewardConfirm(const std::string& message, int coin, int gold) {
    const auto& popup = _rewardConfirmPopupReward;
    popup.RewardCoinTxt->SetText(ToText(coin, "N0"));
    popup.RewardGoldTxt->SetText(ToText(gold, "N0"));
    popup.ContentText->GetObject()->SetActive(!message.empty());
    popup.ContentText->SetText(message);
    Open(popup.PopupAnim);
}

void ShowRoom_Popup::ItemFlyRewardEffect() {
    const auto& items = _rewardConfirmPopupReward.FlyRewardItems;
    if (items.empty()) return Log::Error("FlyRewardItems null!");
    for (const auto& item : items) item->TriggerEffect();
    DelayClosePopup();
}

void ShowRoom_Popup::Open(Weak<PanelPopupAnimation> popup) {
    ClosePopup();
    _background->SetActive(true);
    GetObject()->SetAsLastSibling();
    popup->GetObject()->SetActive(true);
    _currentPopup = popup;
}

void ShowRoom_Popup::ClosePopup() {
    _background->SetActive(false);
    if (_currentPopup) _currentPopup->GetObject()->SetActive(false);
}

void ShowRoom_Popup::DelayClosePopup() {
    Helper::Delay(this, _closePopupDelay, [this] { ClosePopup(); });
}

void OfferShowRoomMoney(std::int64_t balance, std::int64_t required) {
    ShowRoom_Popup::Instance()->ShowNotEnoughMoney(balance, required);
}

}  // namespace menu
