#pragma once

#include "engine/gui/controls/button.h"
#include "menu/shared/items/accessories/accessory_data_item.h"
#include "menu/workshop/accessory_list.h"
#include "menu/workshop/fuse_selection.h"

namespace menu {

/// An entry of the workshop's list. A tap puts its accessory on the bench, or takes it off again, or says why not.
class WSAccessoryItem : public Component, public IDataLoader {
public:
    DESCRIBED(WSAccessoryItem);

    void SetupData(Shared<WSAccessoryData> data);
    void LoadData(const std::any& data) override;

    WSAccessoryState State() const;
    const Shared<data::AccessoryData>& AccessoryData() const { return accessoryDataItem->AccessoryData; }
    const Shared<data::Accessory>& Accessory() const { return accessoryDataItem->Accessory; }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void SetupItemState();
    void ChangeViewState();
    void OnSelectWSAccessoryItem();
    /// The term of what keeps the accessory off the bench; empty when nothing does.
    std::string_view Refusal() const;
    const FuseSelection& Selection() const;

    Weak<Image> carIconImg;
    Weak<Button> button;
    Weak<AccessoryDataItem> accessoryDataItem;
    Weak<SceneObject> dimUpgradeGO;  ///< The main accessory.
    Weak<SceneObject> dimSelectGO;   ///< An ingredient.
    Weak<SceneObject> dimLockGO;     ///< No ingredient now.
    Weak<SceneObject> dimQuality;    ///< It cannot get any better.
    Weak<SceneObject> dimLevelGO;    ///< The workshop's level is too low for it.
    Weak<Text> levelUnLockTxt;
    Color grayColor = Colors::White;  ///< Of the car's icon while the accessory is dimmed.
    Shared<WSAccessoryData> _data;
    CancellationSource _carIconLoad;
};

}  // namespace menu
