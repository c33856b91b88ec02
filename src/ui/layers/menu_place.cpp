/*
 * Works out where the player is from the layer stack alone and stores nothing, so the answer
 * follows each change of the stack. An entry counts as a place when its first layer is listed in
 * the table for its show type.
 */
#include "ui/layers/menu_place.h"

#include <algorithm>

#include "ui/layers/layer_manager.h"

namespace ui {
namespace {

constexpr MenuPlace Roots[]{
    {LayerType::MainPvPLayer, RaceAhead::Ranked, BottomBarTabType::Pvp},
    {LayerType::CampaignHorizontalLayer, RaceAhead::Stage, BottomBarTabType::Pve},
    {LayerType::GarageLayer, RaceAhead::None, BottomBarTabType::Garage},
    {LayerType::WorkShopLayer, RaceAhead::None, BottomBarTabType::WorkShop},
    {LayerType::ShopCashLayer, RaceAhead::None, BottomBarTabType::Shop},
    {LayerType::ShowRoomLayer, RaceAhead::None},
};

/// Those that open over a root, and lead elsewhere than it.
constexpr MenuPlace Branches[]{
    {LayerType::PvPMenuLayer, RaceAhead::Ranked},
    {LayerType::FindMatchLayer, RaceAhead::Ranked},
    {LayerType::LobbyRoomLayer, RaceAhead::Room},
    {LayerType::MarketLayer, RaceAhead::None},
};

MenuPlace PlaceOf(const ShowLayerData& entry) {
    // Layers after the first, such as accompanying bars, are not looked at.
    const auto isIt = [&](const MenuPlace& place) { return entry.LayerTypes.First() == place.Screen; };
    // The show type chooses the table: `GarageLayer` opened as a popup is no place, and the search
    // moves on to what lies below.
    if (entry.ShowType == ShowLayerType::Root) {
        const auto* const root = std::ranges::find_if(Roots, isIt);
        return root == std::end(Roots) ? MenuPlace() : *root;
    }
    const auto* const branch = std::ranges::find_if(Branches, isIt);
    return branch == std::end(Branches) ? MenuPlace() : *branch;
}

/// The top first.
List<Shared<ShowLayerData>> Stack() {
    const auto manager = LayerManager::Instance();
    return manager ? manager->GetShowedLayerStack() : nullptr;
}

}  // namespace

MenuPlace MenuPlace::Now() {
    // With a popup over `PvPMenuLayer` over the root `MainPvPLayer`, the popup is passed over and
    // `PvPMenuLayer` is returned, without a tab. `Root` returns `MainPvPLayer` with the `Pvp` tab.
    for (const auto& entry : Stack()) {
        if (const auto place = PlaceOf(*entry); place.Screen != LayerType::None) return place;
    }
    return {};
}

MenuPlace MenuPlace::Root() {
    const auto stack = Stack();
    return stack.IsEmpty() ? MenuPlace() : PlaceOf(*stack.Last());
}

GameMode MenuPlace::Mode() const {
    // `None` counts as `PvE`, just as `Stage` does.
    return Race == RaceAhead::Ranked || Race == RaceAhead::Room ? GameMode::PvP : GameMode::PvE;
}

}  // namespace ui
