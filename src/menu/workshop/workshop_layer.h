#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/effects/particle_system.h"
#include "engine/gui/controls/toggle.h"
#include "menu/workshop/accessory_list.h"
#include "menu/workshop/fuse_ingredients.h"
#include "menu/workshop/fuse_panel.h"
#include "menu/workshop/level_up_flash.h"
#include "net/http/api_call.h"
#include "ui/layers/layer_base.h"

namespace data {
struct FuseAccessoryResponse;
}

namespace menu {

class WSAccessoryItem;

/// The player puts an accessory on the bench, adds others that it may use up, and has it made one quality better. The
/// server decides whether that succeeds.
class WorkShopLayer : public LayerBase {
public:
    DESCRIBED(WorkShopLayer);

    void SetupData(const WorkShopLayerData& data);

    const FuseSelection& Selection() const { return _selection; }
    /// From the tap on the button until the outcome has been shown. The bench then stays as it is.
    bool IsFusing() const { return _isFusing; }
    /// Plays the success that the accessory on the bench would have.
    void ShowPopupFuseSuccess() const;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnSelectWSAccessoryItem(Weak<WSAccessoryItem> item);
    void OnRemoveFuseMainItem(Shared<AccessoryData> accessory);
    void OnQuickSelectIngredientQuality(Quality quality, List<Shared<AccessoryData>> ingredients);
    void OnQuickRemoveIngredientQuality(Quality quality);
    void OnRemoveFuseIngredientDataItem(Shared<AccessoryData> ingredient);
    void OnUpgradeWSSuccess();

    void ShowWorkshopAnew();
    void SetMain(Shared<AccessoryData> accessory);
    /// Draws everything that depends on the bench.
    void ShowSelection();
    void UpdatePrice();
    /// The workshop's level, with a bar that moves there from what was last shown.
    void SetupWSLevel();

    void ProcessFuseBtnClick();
    Task<> Fuse();
    /// The term of what is missing on the bench; empty when nothing is.
    std::string_view MissingForFusion() const;
    void OnFuseAccessoryComplete(Shared<FuseAccessoryResponse> fusion, List<Shared<AccessoryData>> spent);
    Task<> CelebrateAndReload(Shared<FuseAccessoryResponse> fusion);
    /// Ends a fusion: what is left on the bench is `main`.
    void ReloadData(Shared<AccessoryData> main, Shared<FuseAccessoryResponse> fusion);

    void HandleToggleChangeWSView(bool isOn);
    void InfoBtnClick();
    void UpgradeWSBtnClick();

    Weak<Text> wsLevel;
    Weak<Image> expProgressBar;
    Weak<Text> levelPercentTxt;
    Weak<ParticleSystem> levelUpFx;
    Weak<WSAnimLevelUp> levelUpFlash;
    Weak<Toggle> toggleChangeWSView;
    Weak<SceneObject> manual;  ///< Explains fusing.

    Weak<WSFuseInfoManager> wsFuseInfoManager;
    Weak<WSFuseIngredientScrollData> fuseIngredients;
    Weak<WSAccessoryDataPanel> accessoryDataPanel;
    Weak<WSLockFuseQuality> lockFuseQuality;

    Weak<Button> processFuseBtn;
    Weak<Text> fuseButtonTxt;
    Weak<SceneObject> fuseReadyGO;  ///< Lights the button up while there is a fusion to pay for.
    Weak<SceneObject> fusePriceCashGO;
    Weak<Text> fusePriceCashTxt;
    Weak<SceneObject> fusePriceGoldGO;
    Weak<Text> fusePriceGoldTxt;

    Weak<AudioClip> soundCurrency;
    Weak<AudioClip> soundNotEnoughCurrency;
    Weak<AudioClip> soundFuseSuccess;
    Weak<ParticleSystem> fuseSuccessVfx;
    Weak<ParticleSystem> fuseSuccessVfx2;
    float timeBetweenFuseAnimations = 1;

    FuseSelection _selection;
    bool _isFusing = false;
    int _lastWSLevel = 0;  ///< As it was last shown.
};

/// A button that leads to the workshop.
class WorkShopButton : public Component {
public:
    DESCRIBED(WorkShopButton);

private:
    void WhenCreated() override;

    Weak<Button> workshopButton;
};

}  // namespace menu
