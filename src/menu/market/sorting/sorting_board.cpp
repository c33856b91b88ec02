#include "menu/market/sorting/sorting_board.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"

namespace menu {
namespace {

/// With an arrow down for the orders that begin with the most.
std::string LabelOf(MarketLayerSortingType type) {
    using enum MarketLayerSortingType;
    const auto label = [](std::string_view term, bool isDescending) {
        return UITextContent::GetI2(term) + (isDescending ? " <sprite=icons[down]>" : " <sprite=icons[up]>");
    };
    switch (type) {
        case PriceDecrease:
        case PriceAscending: return label("ui_market_sort_price", type == PriceDecrease);
        case RarityDecrease:
        case RarityAscending: return label("ui_garage_upgrade_sort_rarity", type == RarityDecrease);
        case PowerDecrease:
        case PowerAscending: return label("ui_main_profile_sort_3", type == PowerDecrease);
        case ClassDecrease:
        case ClassAscending: return label("ui_market_sort_class", type == ClassDecrease);
        default: return UITextContent::GetI2("ui_main_profile_sort_1");
    }
}

}  // namespace

DESCRIBE(MarketLayer_SortingBoard, FIELD(menu), FIELD(choices));

void MarketLayer_SortingBoard::WhenCreated() {
    std::vector<std::string> labels;
    for (const auto choice : choices) labels.push_back(LabelOf(choice));
    menu->SetOptions(std::move(labels));
    menu->OnValueChanged += Bind(this, [this](int) { OnSortingTypeChange.Raise(SortingType()); });
}

}  // namespace menu
