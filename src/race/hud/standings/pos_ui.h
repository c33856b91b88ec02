#pragma once

#include "common/variables/variable_object.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "race/hud/elements/element_animations.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class LeaderBoardController;

/// The player's place out of the field. It blinks while that place is about to be eliminated.
class PosUI : public Component {
public:
    DESCRIBED(PosUI);

    void UpdatePlayerCount();
    /// In an elimination race, only the cars that are left.
    int LeaderboardCount() const;

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void ShowPlace();

    Weak<Text> _rankIndexText;
    GameModeUIElementSharedProperties::ElementBumpSize textBumbAnimation;
    GameModeUIElementSharedProperties::ElementBlinkingColor posBlinkAlert;
    Weak<FloatVariable> _timer;

    Weak<LeaderBoardController> _leaderBoard;
    Weak<BaseCarController> _playerVehicle;
    int _playerRank = 0;
    int _fieldSize = 0;
    bool _isEliminationMode = false;
};

}  // namespace race
