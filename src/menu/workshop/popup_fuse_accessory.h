#pragma once

#include "menu/workshop/accessory_transformation.h"
#include "menu/workshop/fuse_figures.h"
#include "menu/workshop/fuse_process_anim.h"
#include "menu/workshop/ingredient_flight.h"
#include "menu/workshop/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Plays the outcome of a fusion. A success ends with what the accessory has gained, and stays until the player taps; a
/// failure closes by itself.
class PopupFuseAccessory : public LayerBase {
public:
    DESCRIBED(PopupFuseAccessory);

    void SetupData(const PopupFuseAccessoryData& data);
    void HideLayer() override;

private:
    bool IsFuseSuccess() const { return static_cast<bool>(_data.ResultAccessory); }
    /// A tap does nothing while the outcome is still open.
    void HidePopup();
    void ShowOutcome();
    void PlayAnimSuccess();
    void ShowFigures();
    void StopAnim();
    /// Once for each fusion, also when the popup is closed early.
    void TellCaller() { std::exchange(_data.AnimComplete, {})(); }

    Weak<FuseProcessAnim> fuseProcessAnim;
    Weak<AccessoryFuseSuccessAnim> accessoryFuseSuccessAnim;
    Weak<IngredientFuseAnimManager> ingredientFuseAnimManager;
    Weak<FuseFigures> fuseFigures;
    Weak<Transform> topTileTransform;  ///< The accessory's name.
    Weak<SceneObject> petals;          ///< Behind the new accessory.
    Weak<CanvasGroup> tabContinueCanvasGroup;
    float timeAutoHide = 5;
    float waitToShowSuccess = 0.5f;
    float delayToFly = 0.5f;
    int itemDataCount = 10;  ///< How many ingredients a success shows when the caller does not say which.

    PopupFuseAccessoryData _data;
    bool _isOutcomeShown = false;
    Tween _next;     ///< The step that is waiting for its time.
    Tween _figures;  ///< Their entrance.
};

}  // namespace menu
