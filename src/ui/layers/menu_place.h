#pragma once

#include <optional>

#include "data/records/enums/progression_enums.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"
#include "ui/layers/layer_type.h"

namespace ui {

/// What the player races who goes on from a screen.
enum class RaceAhead { None, Stage, Ranked, Room };

/// A screen that says where the player is. The layer stack tells which it is, and from it follow the lit tab, the kind
/// of race and the buttons of the car screen. A new root screen is one row of the table in `menu_place.cpp`.
struct MenuPlace {
    /// Of the topmost such screen. `Screen` is `None` while no menu is open.
    static MenuPlace Now();
    /// Of the screen at the bottom, which owns the tabs.
    static MenuPlace Root();

    GameMode Mode() const;

    LayerType Screen = LayerType::None;
    RaceAhead Race = RaceAhead::None;
    std::optional<BottomBarTabType> Tab{};  ///< Absent on a screen without the bottom bar.
};

}  // namespace ui

namespace services::EventManager {

/// The layer stack has another top. Its layers are placed, but not yet filled.
inline constexpr Multicast<> OnPlaceChange;

}  // namespace services::EventManager
