#pragma once

#include <vector>

#include "engine/effects/particle_system.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/recycling_list.h"
#include "menu/shared/items/accessories/accessory_data_item.h"
#include "menu/workshop/fuse_selection.h"

namespace menu {

/// A chosen ingredient. A tap takes it off the bench.
class WSIngredientItem : public AccessoryDataItem {
public:
    DESCRIBED(WSIngredientItem);

    void LoadData(Shared<data::AccessoryData> ingredient);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnWSIngredientClicked();
    void FollowViewState() { ChangeViewState(WorkShopLayerData::ViewState); }
    void PlayFuseSuccess() { fuseSuccessVfx->Play(); }

    Weak<Button> button;
    Weak<Image> carIconImg;
    Weak<ParticleSystem> fuseSuccessVfx;
    CancellationSource _carIconLoad;
};

/// The chosen ingredients in a row.
class WSFuseIngredientScrollData : public Component {
public:
    DESCRIBED(WSFuseIngredientScrollData);

    void Show(const FuseSelection& selection);

private:
    Weak<RecyclingList> list;
    Weak<SceneObject> plusImg;  ///< While there are none.
};

/// The ingredients of one quality: how many there are, with the latest on top. A tap asks for the list of that quality,
/// and one on the plus for as many ingredients as it takes.
class WSIngredientSlot : public Component {
public:
    DESCRIBED(WSIngredientSlot);

    void SetupLayoutData(const FuseSelection& selection, bool isSelected, bool putsBack);

    data::Quality Quality() const { return quality; }

    Event<data::Quality> OnSelect;
    Event<data::Quality> OnQuickSelect;

private:
    void WhenCreated() override;
    void PlayPumpFillAnim(bool isFill);

    data::Quality quality = data::Quality::Common;
    std::vector<Weak<AccessoryDataItemOrigin>> accessoryDataItemOrigins;  ///< A pile of up to so many.
    Weak<Text> amountTxt;
    Weak<SceneObject> lockGO;     ///< While nothing can be fused.
    Weak<SceneObject> putBackGO;  ///< While a tap on the plus would put them back.
    Weak<Image> pumpEnergyImg;    ///< Full while there are any.
    Weak<SceneObject> selector;   ///< While the list shows this quality.
    Weak<Button> selectBtn;
    Weak<Button> quickSelectBtn;
    float fillSeconds = 0.4f;
    int _amount = 0;
};

}  // namespace menu
