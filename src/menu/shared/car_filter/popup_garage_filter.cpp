/*
 * Edits a filter in two copies: Data follows the toggles, OldData holds what was applied last. A
 * group toggle changes Data, redraws the groups and rebuilds the model list, because the groups
 * decide which models are listed; a model toggle touches CarIds alone. Applying copies Data to
 * OldData and hands it to the panel, while opening copies OldData back and so drops whatever was
 * not applied. SetGaragePanel has to come before the first apply, which calls the panel.
 */
#include "menu/shared/car_filter/popup_garage_filter.h"

#include <algorithm>

#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "engine/core/describe.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"
#include "net/store/garage/cars.h"
#include "services/cache/back_key.h"
#include "ui/basics/widget_tools.h"
#include "ui/icons/item_pictures.h"
#include "ui/layers/layer_manager.h"

namespace menu {

DESCRIBE(CarFilterElement, FIELD(toggleEffectorPro), FIELD(carIconImg));
DESCRIBE(GarageFilterCategory, FIELD(CarCategory), FIELD(Toggle));
DESCRIBE(GarageFilterRarity, FIELD(Quality), FIELD(Toggle));
DESCRIBE(GarageFilterCarType, FIELD(CarType), FIELD(Toggle));
DESCRIBE(PopupGarageFilter, FIELD(canvasGroup), FIELD(resetButton), FIELD(applyButton), FIELD(exitButtons),
         FIELD(categoryToggles), FIELD(rarityToggles), FIELD(carTypeToggles), FIELD(carFilterElementPF),
         FIELD(carFilterContainer));

namespace {

/// Of the layer stack.
int TopEntry() {
    const auto manager = LayerManager::Instance();
    const auto stack = manager ? manager->GetShowedLayerStack() : nullptr;
    // With no manager or an empty stack the answer is 0, which still compares equal on later
    // frames.
    return stack.IsEmpty() ? 0 : stack.First()->Id;
}

template <class Value>
bool StandsForAll(Value value) {
    return static_cast<int>(value) < 1;
}

// What a group holds when all of it is chosen.
std::vector<CarCategory> AllOf(CarCategory) {
    return ConfigData::GetListCarCategory().Items();
}
// In these overloads the argument only selects the type; its value is not read.
std::vector<Quality> AllOf(Quality) {
    return {Quality::Common, Quality::Epic, Quality::Rare, Quality::Legendary};
}
std::vector<CarType> AllOf(CarType) {
    return {CarType::Pickup, CarType::Sport, CarType::HyperCar};
}

}  // namespace

void CarFilterElement::WhenCreated() {
    toggleEffectorPro->OnValueChange += Bind(this, [this](bool isOn) {
        if (_popupGarageFilter && _design)
            _popupGarageFilter->OnHandleFilterCarItemClick(isOn, _design->Type, _design->Id);
    });
}

void CarFilterElement::Setup(Shared<Car> design, Weak<PopupGarageFilter> popup, bool isOn) {
    _design = std::move(design);
    _popupGarageFilter = popup;
    // Set silently, because a notification would make the popup edit CarIds while
    // SetupCarFilterItem is still refilling it.
    toggleEffectorPro->SetActiveWithoutNotify(isOn);
    ui::ShowLatest(carIconImg, IconKeys::OfCar(*_design), _iconLoad);
}

void PopupGarageFilter::WhenCreated() {
    _carFilterElementHolder = {carFilterElementPF, carFilterContainer};
    for (const auto& button : exitButtons) button->OnClick += Bind(this, [this] { SetActive(false); });
    resetButton->OnClick += Bind(this, &PopupGarageFilter::ResetAllFilter);
    applyButton->OnClick += Bind(this, &PopupGarageFilter::OnApplyFilter);
    Wire(categoryToggles, &GarageFilterCategory::CarCategory, &GarageFilterData::Categories);
    Wire(rarityToggles, &GarageFilterRarity::Quality, &GarageFilterData::Qualities);
    Wire(carTypeToggles, &GarageFilterCarType::CarType, &GarageFilterData::CarTypes);
}

// One handler serves all three groups. It keeps a pointer to member, not a reference to a vector,
// and applies it to Data at the time of the tap.
template <class Entry, class Value>
void PopupGarageFilter::Wire(const std::vector<Entry>& entries, Value Entry::* valueOf,
                             std::vector<Value> GarageFilterData::* group) {
    for (const auto& entry : entries) {
        const auto value = entry.*valueOf;
        entry.Toggle->OnValueChange += Bind(this, [this, value, group](bool isOn) {
            Choose(Data.*group, value, isOn);
            ShowGroups();
            SetupCarFilterItem();
        });
    }
}

// The toggle for all stores every value, so that single ones can be taken out afterwards: all four
// qualities are stored, and switching Epic off leaves Common, Rare and Legendary. Switching it off
// empties the group, which then restricts nothing.
template <class Value>
void PopupGarageFilter::Choose(std::vector<Value>& chosen, Value value, bool isOn) {
    if (StandsForAll(value)) {
        chosen = isOn ? AllOf(value) : std::vector<Value>();
        return;
    }
    // Erasing first keeps a value from being stored twice.
    std::erase(chosen, value);
    if (isOn) chosen.push_back(value);
}

void PopupGarageFilter::ShowGroups() {
    const auto show = [](const auto& entries, auto valueOf, const auto& chosen) {
        for (const auto& entry : entries) {
            const auto value = entry.*valueOf;
            const auto isOn = [&](const auto& other) { return std::ranges::count(chosen, other.*valueOf) > 0; };
            // The toggle for all counts as chosen here, so that it depends on the other entries
            // only. It goes dark as soon as one of them is not chosen.
            const auto isChosen = [&](const auto& other) { return StandsForAll(other.*valueOf) || isOn(other); };
            entry.Toggle->SetActiveWithoutNotify(StandsForAll(value) ? std::ranges::all_of(entries, isChosen)
                                                                     : isOn(entry));
        }
    };
    show(categoryToggles, &GarageFilterCategory::CarCategory, Data.Categories);
    show(rarityToggles, &GarageFilterRarity::Quality, Data.Qualities);
    show(carTypeToggles, &GarageFilterCarType::CarType, Data.CarTypes);
}

void PopupGarageFilter::SetGaragePanel(Weak<IOwnerCarPanel> panel) {
    _ownerCarPanel = panel;
    panel->OnInit += Bind(this, [this] {
        // Must be cleared before ReSetupFilter, which copies OldData into Data.
        OldData = {};
        ReSetupFilter();
    });
    ReSetupFilter();
}

void PopupGarageFilter::SetActive(bool isOn) {
    // Remembers what lies on top of the stack now, so that LateInFrame can notice when another
    // layer covers the popup.
    _screen = TopEntry();
    _isOnTop = isOn;
    isOn ? BackKey::Hold(this) : BackKey::LetGo(this);
    TUtilitis::SetActive(canvasGroup, isOn);
    if (!isOn) return;
    ReSetupFilter();
    PointerRouter::IgnoreSecondTap();
}

void PopupGarageFilter::LateInFrame() {
    // Zero alpha counts as closed; a hidden popup must not react to the back key.
    if (canvasGroup->Alpha() == 0) return;

    const bool isOnTop = TopEntry() == _screen;
    // The exchange stores the new state and yields the old one, so the back key changes hands only
    // on the frame in which a layer covers the popup or uncovers it.
    if (std::exchange(_isOnTop, isOnTop) != isOnTop) isOnTop ? BackKey::Hold(this) : BackKey::LetGo(this);
    if (isOnTop && Input::BackWasPressed()) SetActive(false);
}

void PopupGarageFilter::ReSetupFilter() {
    Data = OldData;
    ShowGroups();
    SetupCarFilterItem();
}

void PopupGarageFilter::ResetAllFilter() {
    // OldData stays as it is, so the panel keeps its filter until the player applies the empty
    // one.
    Data = {};
    ShowGroups();
    SetupCarFilterItem();
}

void PopupGarageFilter::OnApplyFilter() {
    OldData = Data;
    _ownerCarPanel->FilterCar(Data);
    SetActive(false);
}

void PopupGarageFilter::OnHandleFilterCarItemClick(bool isOn, CarType carType, int id) {
    auto& ofType = Data.CarIds[carType];
    if (isOn) {
        ofType.insert(id);
    } else {
        ofType.erase(id);
    }
    // The lookup above creates a set even when a model is switched off. Left empty, it would keep
    // CarIds from being empty, and Accepts would then refuse every car.
    if (ofType.empty()) Data.CarIds.erase(carType);
    UpdateResetButton();
}

void PopupGarageFilter::UpdateResetButton() {
    resetButton->SetInteractable(!Data.IsEmpty());
}

void PopupGarageFilter::SetupCarFilterItem() {
    // The key makes several owned cars of one model into a single row, and sorts the rows by type,
    // then by id.
    std::map<std::pair<CarType, int>, Shared<Car>> models;
    for (const auto& car : DataManagerStatic::CarDataOwnerList()) {
        const auto design = ConfigData::GetCarById(car->Id);
        // CarIds must not count here, or the models that are not chosen would vanish and could no
        // longer be picked.
        if (design && Data.AcceptsKind(*car, *design)) models[{design->Type, design->Id}] = design;
    }

    // Only listed models are put back. If 3 and 7 were chosen and the groups now leave just 7,
    // CarIds ends up with 7, and 3 comes back unchosen when the groups widen again.
    auto chosen = std::exchange(Data.CarIds, {});
    _carFilterElementHolder.BeginSetup();
    for (const auto& [key, design] : models) {
        const bool isOn = chosen[design->Type].contains(design->Id);
        if (isOn) Data.CarIds[design->Type].insert(design->Id);
        _carFilterElementHolder.Get()->Setup(design, this, isOn);
    }
    _carFilterElementHolder.EndSetup();
    carFilterContainer->SetAnchoredX(0);
    UpdateResetButton();
}

}  // namespace menu
