/*
 * Shows the player's place as "place/field" and rewrites the text when either number changes. In
 * an elimination race it also blinks during the last seconds of a round if the player is last, and
 * bumps the text when the round changes.
 */
#include "race/hud/standings/pos_ui.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "race/session/game_manager_blackboard.h"
#include "race/session/leader_board_controller.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(PosUI, FIELD(_rankIndexText), FIELD(textBumbAnimation), FIELD(posBlinkAlert), FIELD(_timer));

namespace {

constexpr float LastPlaceAlertSeconds = 5;

}  // namespace

void PosUI::UpdatePlayerCount() {
    ShowPlace();
    // EachFrame touches the colour only while the timer is at 5 or less, so a blink cut short by a
    // new round has to be undone here.
    posBlinkAlert.ApplyOriginalColor();
    textBumbAnimation.ExecuteElementScaleBump();
}

// With three cars left and the player knocked out in place 4, the larger number wins and the text
// reads "4/4" rather than "4/3".
int PosUI::LeaderboardCount() const {
    // A player who has been knocked out is still the last of the others.
    return std::max(_leaderBoard->CarsLeft(), _leaderBoard->RankOf(_playerVehicle));
}

void PosUI::WhenEnabled() {
    _isEliminationMode = GameStatic::Mode() == ModePlay::Elimination;
    _playerVehicle = Player::CurrentCar();
    _leaderBoard = GameManagerBlackboard::GetLeaderBoard();
    if (!_leaderBoard) return SetEnabled(false);

    ShowPlace();
    if (_isEliminationMode) ChannelCenter::AddListener(Channels::OnChangeRound, Bind(this, &PosUI::UpdatePlayerCount));
}

void PosUI::EachFrame() {
    if (!_leaderBoard || !_playerVehicle) return;

    if (_isEliminationMode && _timer->Value() <= LastPlaceAlertSeconds) {
        _leaderBoard->IsPlayerAtLastPosition(RacerState::Race) ? posBlinkAlert.BlinkAction()
                                                               : posBlinkAlert.ApplyOriginalColor();
    }
    // Both numbers are compared, because a car can drop out without changing the player's own
    // place.
    if (_leaderBoard->RankOf(_playerVehicle) != _playerRank || LeaderboardCount() != _fieldSize) ShowPlace();
}

void PosUI::WhenDisabled() {
    ChannelCenter::RemoveListener(Channels::OnChangeRound, Bind(this, &PosUI::UpdatePlayerCount));
}

void PosUI::ShowPlace() {
    _playerRank = _leaderBoard->RankOf(_playerVehicle);
    _fieldSize = LeaderboardCount();
    _rankIndexText->SetText(Format("{0}/{1}", _playerRank, _fieldSize));
}

}  // namespace race
