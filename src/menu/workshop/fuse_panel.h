#pragma once

#include "engine/effects/particle_system.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/items/accessories/accessory_data_item.h"
#include "menu/workshop/fuse_figures.h"
#include "menu/workshop/fuse_selection.h"

namespace menu {

/// The chance of the fusion, once ingredients have changed it.
class WSFuseRate : public Component {
public:
    DESCRIBED(WSFuseRate);

    void UpdateFuseRate(const FuseSelection& selection);
    /// Forgets the last chance, so that the next one does not blink.
    void ReloadData() { _lastFuseRate = 0; }

private:
    void WhenCreated() override { _fuseRateTxtColor = fuseRateText->GetColor(); }
    /// Says that the last ingredient was one too many.
    void PlayOverRateAnim();

    Weak<SceneObject> fuseRateGO;
    Weak<SceneObject> hintGO;  ///< While there are no ingredients.
    Weak<SceneObject> maxFuseRateSignGO;
    Weak<Text> fuseRateText;
    Color _fuseRateTxtColor;
    float _lastFuseRate = 0;
};

/// The place of an accessory on the bench, with the car that it fits.
class WSFuseMainSlot : public Component {
public:
    DESCRIBED(WSFuseMainSlot);

    /// Without an accessory it is empty.
    void SetupData(Shared<AccessoryData> accessory, bool combatPowerInRange);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnRemoveFuseMainItem();
    void ChangeViewState();
    void PlayFuseSuccess();

    Weak<AccessoryDataItem> accessoryDataItem;
    Weak<Image> carIconImg;
    Weak<SceneObject> itemInfoGO;
    Weak<SceneObject> emptyStateGO;
    Weak<Button> removeSlotButton;
    Weak<ParticleSystem> fuseSuccessVfx;
    Shared<AccessoryData> _accessory;
    CancellationSource _carIconLoad;
};

/// The quality that the accessory has, and the next.
class WSFuseQuality : public Component {
public:
    DESCRIBED(WSFuseQuality);

    void SetupData(Quality preQuality);

private:
    void Show(Weak<Image> band, Weak<Text> name, Quality quality) const;

    Weak<AccessoryQualityDisplaySO> accessoryQualityDisplaySO;
    Weak<Image> preQualityBGImg;
    Weak<Text> preQualityText;
    Weak<Image> nextQualityBGImg;
    Weak<Text> nextQualityText;
    Weak<SceneObject> arrowGO;
};

/// Covers the bench while the workshop's level is too low for the accessory on it.
class WSLockFuseQuality : public Component {
public:
    DESCRIBED(WSLockFuseQuality);

    /// The level that is missing; 0 uncovers it.
    void SetActive(int levelUnlock);

private:
    Weak<SceneObject> lockGO;
    Weak<Text> lockText;
};

/// The bench: the main accessory, what it would become, its figures and the chance.
class WSFuseInfoManager : public Component {
public:
    DESCRIBED(WSFuseInfoManager);

    /// After another accessory has been put on the bench, or none.
    void SetupFuseAccessory(const FuseSelection& selection);
    /// After the ingredients have changed.
    void UpdateFuseRate(const FuseSelection& selection) { wsFuseRate->UpdateFuseRate(selection); }

private:
    Weak<SceneObject> infoPanelGO;
    Weak<SceneObject> emptyStateGO;
    Weak<WSFuseMainSlot> wsFuseMainSlot;
    Weak<WSFuseMainSlot> wsFuseUpgrade;
    Weak<WSFuseQuality> wsFuseQuality;
    Weak<WSFuseRate> wsFuseRate;
    Weak<FuseFigures> fuseFigures;
    Weak<SceneObject> legendarySignGO;  ///< In place of the next quality, which there is not.
};

}  // namespace menu
