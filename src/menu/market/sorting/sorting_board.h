#pragma once

#include "engine/gui/controls/dropdown.h"
#include "engine/gui/input/pointer_event.h"
#include "menu/market/sorting/listing_order.h"

namespace menu {

/// Lets the player choose an order.
class MarketLayer_SortingBoard : public Component, public IClickHandler {
public:
    DESCRIBED(MarketLayer_SortingBoard);

    /// The first choice again, without telling anybody.
    void Init() { menu->SetValueWithoutNotify(0); }
    MarketLayerSortingType SortingType() const { return choices.at(menu->Value()); }

    void OnPointerClick(const PointerEvent&) override { OnOpenSortingSelectBoard.Raise(); }

    Event<> OnOpenSortingSelectBoard;
    Event<MarketLayerSortingType> OnSortingTypeChange;

private:
    void WhenCreated() override;

    Weak<Dropdown> menu;
    std::vector<MarketLayerSortingType> choices;
};

}  // namespace menu
