#pragma once

#include "engine/gui/controls/button.h"
#include "menu/shared/items/cars/car_data_object.h"
#include "menu/shared/items/cars/car_detail.h"
#include "ui/pools/mono_pool.h"

// The garage's list of the cars that the player collects fragments of.
namespace menu {

/// One car, with its fragments. Once there are enough, its button turns them into the car.
class BlueprintItem : public Component {
public:
    DESCRIBED(BlueprintItem);

    void SetUpItemData(Shared<BlueprintDataObject> blueprintDataObject);
    void OnShowCarDetail();
    void OnMergeCarClick();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void LoadingNotify();
    void OnMergeCarFragmentDone(Shared<CarData> data);

    Weak<SceneObject> _notiAlert;
    Weak<Text> _carName;
    Weak<Text> _carSubName;
    Weak<Image> _carIcon;
    Weak<FragmentBar> _fragmentBar;
    Weak<Button> _getCarButton;
    Weak<SceneObject> _dimObject;  ///< Over a car without any fragment.

    Shared<BlueprintDataObject> _blueprintDataObject;
    CancellationSource _iconLoad;
    double _timeCheck = 0;  ///< Of the last tap on the car.
};

/// The cars of one class.
class BlueprintGroup : public Component {
public:
    DESCRIBED(BlueprintGroup);

    /// At least one, all of one class.
    void LoadBlueprintItem(const List<Shared<BlueprintDataObject>>& carDataObjs);

private:
    void WhenCreated() override { _blueprintItemPool = {_blueprintItemTemplate, _parentContainer}; }

    Weak<Text> _classText;
    Weak<BlueprintItem> _blueprintItemTemplate;
    Weak<Transform> _parentContainer;
    MonoPool<BlueprintItem> _blueprintItemPool;
};

/// All classes, the highest first.
class Inventory_Blueprint : public Component {
public:
    DESCRIBED(Inventory_Blueprint);

    void LoadBlueprintData(const Dictionary<int, List<Shared<BlueprintDataObject>>>& blueprintDataObjects);

private:
    void WhenCreated() override { _blueprintGroupPool = {_blueprintItemGroup, _parentContainer}; }

    Weak<BlueprintGroup> _blueprintItemGroup;
    Weak<Transform> _parentContainer;
    MonoPool<BlueprintGroup> _blueprintGroupPool;
};

}  // namespace menu
