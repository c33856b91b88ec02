#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "menu/showroom/money/currency_effect.h"
#include "ui/opening/panel_popup_animation.h"

namespace menu {

/// The showroom's own small popups. One at a time lies on a dimmed screen.
class ShowRoom_Popup : public MonoSingleton<ShowRoom_Popup> {
public:
    DESCRIBED(ShowRoom_Popup);

    /// For a purchase that the player cannot pay. `confirm` runs before the popup closes; the cross only closes it.
    void ShowNotEnoughMoney(std::int64_t showRoomMoney, std::int64_t required, Action<> confirm = {});
    /// A message, with a title or without. A tap closes it.
    void ShowNotification(const std::string& title, std::string content);
    /// Both buttons send the rewards flying to the top bar.
    void ShowRewardConfirm(const std::string& message, int coin, int gold);

    bool IsOpen() const { return _background->IsActiveSelf(); }
    void ClosePopup();
    void DelayClosePopup();

    struct Popup_Notification {
        DESCRIBED(Popup_Notification);

        Weak<Text> TitleText;
        Weak<Text> NotiContentText;
        Weak<Button> ClickArea;
        Weak<PanelPopupAnimation> PopupAnim;
    };
    struct Popup_RewardConfirm {
        DESCRIBED(Popup_RewardConfirm);

        Weak<Text> ContentText;
        Weak<Button> ConfirmButton;
        Weak<Button> CloseButton;
        Weak<PanelPopupAnimation> PopupAnim;
        std::vector<Weak<ShowRoomCurrencyEffectControl>> FlyRewardItems;
        Weak<Text> RewardCoinTxt;
        Weak<Text> RewardGoldTxt;
    };
    struct Popup_NotEnoughMoney {
        DESCRIBED(Popup_NotEnoughMoney);

        Weak<Text> CurrentMoneyTxt;
        Weak<Text> RequireMoneyTxt;
        Weak<Button> CloseButton;
        Weak<Button> ConfirmButton;
        Weak<PanelPopupAnimation> PopupAnim;
    };

private:
    void WhenStarted() override;
    void Open(Weak<PanelPopupAnimation> popup);
    void ItemFlyRewardEffect();

    Popup_Notification _notiPopup;
    Popup_RewardConfirm _rewardConfirmPopupReward;
    Popup_NotEnoughMoney _notEnoughPopup;
    Weak<SceneObject> _background;
    float _closePopupDelay = 0.5f;
    Weak<PanelPopupAnimation> _currentPopup;
};

}  // namespace menu
