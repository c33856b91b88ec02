#include "menu/market/filters/filter_group.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "data/display/stat_labels.h"
#include "engine/core/describe.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(MarketLayer_FilterBase_Item, FIELD(toggle), FIELD(textName), FIELD(IconImg), FIELD(accessoryIcons),
         FIELD(combatItemIcons), FIELD(statIcons));
DESCRIBE(MarketLayer_FilterBase, FIELD(kind), FIELD(itemSource), FIELD(container), METHOD(OnToggleAllValueChanged));

namespace {

/// Only for what has no picture.
std::string NameOfValue(MarketFilterKind kind, int value) {
    switch (kind) {
        case MarketFilterKind::Class: return TUtilitis::GetCategoryTxt(static_cast<CarCategory>(value));
        case MarketFilterKind::CarType: return TUtilitis::GetCarTypeTxt(static_cast<CarType>(value));
        case MarketFilterKind::Rarity: return TUtilitis::GetQualityTxt(static_cast<Quality>(value));
        case MarketFilterKind::Level: return std::to_string(value);
        default: return "";
    }
}

ui::AccessoryIndexType RowOf(CarIndexType stat) {
    switch (stat) {
        case CarIndexType::Acceleration: return ui::AccessoryIndexType::Acceleration;
        case CarIndexType::Durable: return ui::AccessoryIndexType::Durable;
        case CarIndexType::Nitro: return ui::AccessoryIndexType::Nitro;
        default: return ui::AccessoryIndexType::Speed;
    }
}

}  // namespace

void MarketLayer_FilterBase_Item::WhenCreated() {
    toggle->OnValueChanged += Bind(this, [this](bool) { _onItemClick(); });
}

void MarketLayer_FilterBase_Item::Init(MarketFilterKind kind, int value, Action<> onItemClick) {
    Data = value;
    _onItemClick = std::move(onItemClick);
    const auto name = NameOfValue(kind, value);
    textName->SetText(name);
    IconImg->GetObject()->SetActive(name.empty());

    if (kind == MarketFilterKind::CarModel) {
        ui::ShowLatest(IconImg, IconKeys::OfCar(*ConfigData::GetCarById(value)), _iconLoad);
    } else if (kind == MarketFilterKind::AccessoryType) {
        IconImg->SetSprite(accessoryIcons->GetAccessoryIconDefaultByType(static_cast<AccessoryType>(value)).Sprite);
    } else if (kind == MarketFilterKind::CombatItem) {
        IconImg->SetSprite(combatItemIcons->GetIconSource(value));
    } else if (kind == MarketFilterKind::Stat) {
        IconImg->SetSprite(statIcons->GetAccessoryIndexIconByType(RowOf(static_cast<CarIndexType>(value))).Sprite);
    }
}

void MarketLayer_FilterBase_Item::InitButtonAll(Action<> onItemClick) {
    _onItemClick = std::move(onItemClick);
    textName->SetText(UITextContent::GetI2("ui_garage_upgrade_sell_sort_1"));
    IconImg->GetObject()->SetActive(false);
}

void MarketLayer_FilterBase::WhenCreated() {
    _itemPool = {itemSource, container};
}

void MarketLayer_FilterBase::Init(const MarketFilter& chosen) {
    _itemPool.BeginSetup();
    for (const int value : FilterValuesOf(kind, chosen)) {
        const auto item = _itemPool.Get();
        item->Init(kind, value, Bind(this, [this] { OnChangeFilter.Raise(); }));
        item->SetToggle(false);
    }
    _itemPool.EndSetup();
}

std::vector<int> MarketLayer_FilterBase::GetFilterData() const {
    std::vector<int> values;
    for (const auto& item : _itemPool.Data()) {
        if (item->IsOn()) values.push_back(item->Data);
    }
    return values;
}

void MarketLayer_FilterBase::Choose(const std::vector<int>& values) {
    for (const auto& item : _itemPool.Data()) item->SetToggle(std::ranges::count(values, item->Data) > 0);
}

void MarketLayer_FilterBase::OnToggleAllValueChanged(bool isOn) {
    for (const auto& item : _itemPool.Data()) item->SetToggle(isOn);
    OnChangeFilter.Raise();
}

}  // namespace menu
