#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/items/cars/car_sheet.h"
#include "ui/layers/layer_base.h"

namespace menu {

struct PopupCarRewardData {
    Shared<data::CarData> CarData;
    Action<> ActionHideLayer;  ///< Runs once the popup is hidden.
};

/// Presents a car that the player has just got: the garage's camera circles it between flashes of the dark, and then
/// come its figures. Where the garage cannot be seen or the car has yet to be downloaded, its picture takes that place.
class PopupCarRewardLayer : public LayerBase {
public:
    DESCRIBED(PopupCarRewardLayer);

    /// Without a car nothing shows.
    void SetupData(PopupCarRewardData popupCarRewardData);
    void PlayAnimReward() { AnimateReward(); }
    void HideLayer() override;

    Event<> OnPlayAnim;    ///< The presentation starts.
    Event<> OnShowGarage;  ///< The garage is to show behind the popup.

private:
    void WhenCreated() override;

    void ShowHideElements(bool isOn);
    Task<> AnimateReward();
    void PlayFlashes();
    Task<> FollowHide();
    static Task<> RefreshCarScreen();
    void Close();

    Weak<Button> OkButton;
    Weak<CanvasGroup> contentCG;
    Weak<CanvasGroup> infoCanvasGroup;
    Weak<Text> carName;
    Weak<Text> combatPowerTxt;
    std::vector<Weak<CarIndexItem>> carIndexItems;
    Weak<CarQualityItem> carQualityItem;
    Weak<CarCombatSkillItem> carCombatSkillItem;
    Weak<CarCombatItemElement> carCombatItemElement;
    float durationFade = 0.4f;
    Weak<Image> dimImg;
    std::vector<float> timeFades;  ///< Of each flash, in seconds. The figures come with the last.
    Weak<SceneObject> _stockView;  ///< What stands in for the garage.
    Weak<Image> _stockPicture;

    Shared<data::CarData> CarData;
    bool _isDownloaded = true;
    Action<> action;
    CancellationSource _cancellationToken;
    Tween _fadeSequence;
};

}  // namespace menu
