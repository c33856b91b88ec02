#pragma once

#include "data/records/cars/car.h"
#include "data/records/enums/car_enums.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "menu/shared/filters/filter_value.h"
#include "ui/icons/quality_displays.h"

// The choices of the inventory's filter. They and the popup only talk over the event bus.
namespace menu {

/// One value of one kind.
class FilterTypeBase : public Component {
public:
    DESCRIBED(FilterTypeBase);

protected:
    void WhenCreated() override;
    void WhenDestroyed() override;

    virtual FilterType Kind() const = 0;
    virtual int Value() const = 0;
    /// Shows what has been applied.
    virtual void OnActiveFilterSaved(Shared<FilterValue> filterValue);

private:
    void OnSelectType(bool isOn);
    void OnResetFilterType() { _toggle->SetIsOn(false); }

    Weak<Toggle> _toggle;
};

class FilterQualityType : public FilterTypeBase {
public:
    DESCRIBED(FilterQualityType);

private:
    void WhenCreated() override;
    FilterType Kind() const override { return FilterType::Quality; }
    int Value() const override { return static_cast<int>(_quality); }

    Quality _quality = Quality::Common;
    Weak<AccessoryQualityDisplaySO> _accessoryQualityDisplaySO;
    Weak<Image> _qualityBackground;
    Weak<Text> _qualityText;
};

class FilterCombatItem : public FilterTypeBase {
public:
    DESCRIBED(FilterCombatItem);

    void LoadCombatItemTypeData(int combatItemID, Weak<Sprite> icon);

private:
    FilterType Kind() const override { return FilterType::CombatItem; }
    int Value() const override { return _combatItemId; }

    Weak<Image> _itemTypeIcon;
    int _combatItemId = 0;
};

/// A car that the player has accessories for. It shows only while its type is among the chosen ones.
class CarOwned : public FilterTypeBase {
public:
    DESCRIBED(CarOwned);

    void SetCarData(const Shared<Car>& car);
    /// A spare cell stays hidden, whatever is chosen.
    void Forget() { CarID = 0; }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    FilterType Kind() const override { return FilterType::Car; }
    int Value() const override { return CarID; }
    void OnActiveFilterSaved(Shared<FilterValue> filterValue) override;

    void OnFilterCarType(List<int> carTypes);
    void OnUnselectAllCarType() { GetObject()->SetActive(CarID != 0); }

    Weak<Image> _carIcon;
    data::CarType CarType = data::CarType::Other;
    int CarID = 0;
    CancellationSource _iconLoad;
};

class FilterCarType : public FilterTypeBase {
public:
    DESCRIBED(FilterCarType);

private:
    void WhenCreated() override;
    FilterType Kind() const override { return FilterType::CarType; }
    int Value() const override { return static_cast<int>(_carType); }

    CarType _carType = CarType::Sport;
    Weak<Text> _carTypeText;
};

}  // namespace menu
