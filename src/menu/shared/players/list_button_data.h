#pragma once

#include "engine/core/handler.h"
#include "engine/core/string.h"
#include "engine/math/vector.h"
#include "menu/layer.h"

namespace menu {

/// A player whom the user has tapped in a list, for the popups that say what can be done about them.
struct ListButtonData {
    String Id{};                   ///< The account's.
    bool IsBlock = true;           ///< The user blocks them, and may end that.
    bool IsShowBtnProfile = true;  ///< Their profile may be opened.
    String PlayerName{};
    Action<> OnBlockConfirm{};  ///< After a change of `IsBlock`.
    String PreviousLayer{};     ///< "ChatLayer" or "PvPLeaderBoard", if it matters.
    String OtherTrackingData{};
    Vector2 clickPos{};  ///< In pixels.
};

}  // namespace menu
