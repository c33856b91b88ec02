#pragma once

#include "race/layer.h"
#include "services/race/game_static.h"

/// The kinds of race that end differently.
namespace race::RaceKind {

inline bool IsPvP() {
    return GameStatic::Network() == GameMode::PvP;
}

inline bool IsRanked() {
    return GameStatic::Race().IsRanked();
}

inline bool IsFromRoom() {
    return GameStatic::Race().IsFromRoom();
}

inline bool IsNonLinear() {
    return GameStatic::Stage().IsNonLinear();
}

inline bool IsElimination() {
    return GameStatic::Mode() == ModePlay::Elimination;
}

}  // namespace race::RaceKind
