/*
 * Shows lap, rank and path progress during a race, and the clock and hit count of the rocket mode.
 * LapProgressUI waits until the player's car and the leader board exist, then polls both each
 * frame and rewrites a text when its value has changed; laps reach it through the car's event.
 * LapUI draws the lap or gate number for it. RocketModeUI works separately: it sets the race timer
 * when enabled, reads it back each frame and counts hits from an event.
 */
#include "race/hud/progress/lap_progress_ui.h"

#include <algorithm>
#include <utility>

#include "common/time/delays.h"
#include "data/display/names.h"
#include "data/records/race/race_level.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "race/hud/elements/element_animations.h"
#include "race/items/weapons/rocket_mode_event.h"
#include "race/session/game_manager_blackboard.h"
#include "race/session/leader_board_controller.h"
#include "race/session/race_level_utilities.h"
#include "race/session/race_record.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(LapUI, FIELD(_lapNameText), FIELD(_currentLapText), FIELD(_totalLapText), FIELD(_easeType));
DESCRIBE(LapProgressUI, FIELD(_lapUI), FIELD(_rankText), FIELD(_cardinalNumberText).Optional(), FIELD(_percentText),
         FIELD(clockUI), FIELD(requestTimeObj), FIELD(timeRequestClockField), FIELD(TimeTrialConfig), FIELD(_timer),
         FIELD(_clockValue));
DESCRIBE(RocketModeUI, FIELD(_raceTimer), FIELD(_rocketHitTxt), FIELD(_timerTxt), FIELD(_colorOfEnough),
         METHOD(OnStartRace));

namespace {

constexpr int SecondsBetweenProgressReports = 5;
// At this many seconds and below, the rocket clock blinks red.
constexpr float RocketWarningSeconds = 5;

}  // namespace

void LapUI::SetUpText(int numberOfLaps) {
    // Elimination has no laps to show, so the whole object is switched off.
    if (GameStatic::Mode() == ModePlay::Elimination) return GetObject()->SetActive(false);

    const bool isCheckPoint = GameStatic::Mode() == ModePlay::CheckPoint;
    if (isCheckPoint) _lapNameText->SetText(Strings::ToUpper(Terms::Get("Race/CheckPoint")) + " ");
    _currentLapText->SetText(isCheckPoint ? "0" : "1");  // The gates that were passed, or the lap that has begun.
    // At least one lap is shown, so a count of 0 reads /1. Gates get no total here.
    _totalLapText->SetText(isCheckPoint ? "" : Format("/{0}", std::max(numberOfLaps, 1)));
}

void LapUI::TextAnim(int currentlap) {
    Tweens::Scale(_currentLapText->GetTransform(), 1, 0.6f)
        .From(Vector3(1.2f, 1.2f, 1))
        .With(_easeType)
        .OnComplete(Bind(this, [this, currentlap] { _currentLapText->SetText(std::to_string(currentlap)); }));
}

void LapProgressUI::Init() {
    _lapUI->SetUpText(GameStatic::LapCount());
    // Without a path _car stays unset, which keeps EachFrame idle.
    if (!Player::CurrentCar()->Path()) return;

    _car = Player::CurrentCar();
    _car->OnChangeLap += Bind(this, &LapProgressUI::UpdateLapText);
    _leaderBoard = GameManagerBlackboard::GetLeaderBoard();
    playID = RaceLevelUtilities::CurrentRaceSessionID();

    // The target time concerns the time trial alone; its text is filled in any mode but seen just
    // there.
    requestTimeObj->SetActive(GameStatic::Mode() == ModePlay::TimeTrial);
    timeRequestClockField->SetText(TimeTrialConfig->TargetTimeText.Text() + " " +
                                   GameModeUIElementSharedProperties::GetClockHMSFormat(_timer->Value()));
}

void LapProgressUI::UpdateRankIndex() {
    const int rank = _leaderBoard->RankOf(_car);
    // Stores the new rank and compares the old in one step, so the texts are rebuilt on a change
    // and not each frame.
    if (std::exchange(currentRank, rank) == rank) return;

    _rankText->SetText(std::to_string(rank));
    if (_cardinalNumberText) _cardinalNumberText->SetText(TUtilitis::GetPlaceSuffix(rank));
}

void LapProgressUI::UpdatePathPercent() {
    const int percent = _car->ActionTracker->PlayerPathCompletedPercents();
    // Padded to two digits: 7 reads 07%.
    if (std::exchange(currentPercent, percent) != percent) _percentText->SetText(Format("{0:D2}%", percent));
}

void LapProgressUI::UpdateLapText(int lapData) {
    // Stored even past the last lap, because the progress report compares it to know that the race
    // is over: with 3 laps, 4 means finished.
    currentlap = lapData;
    if (lapData <= GameStatic::LapCount()) _lapUI->TextAnim(lapData);  // The finish begins no lap.
}

void LapProgressUI::FirebaseLogFrequentlyProgress() {
    if (currentlap > GameStatic::LapCount()) return;

    const int second = static_cast<int>(_clockValue->Value());
    const bool isFirst = lastTimeLog == 0;
    // The first report waits for second 1 and is sent as 0. Later ones go out at 5, 10, 15 and so
    // on, and lastTimeLog stops a repeat within the same second.
    if (isFirst ? second != 1 : second % SecondsBetweenProgressReports != 0 || second == lastTimeLog) return;

    lastTimeLog = second;
    RaceLevelUtilities::LogRaceProgressEvent(playID, isFirst ? 0 : second, currentPercent);
}

void LapProgressUI::WhenStarted() {
    // The car and the leader board may appear after this component starts, and Init uses both.
    Helper::WaitUntil(
        this, [] { return Player::CurrentCar() && GameManagerBlackboard::GetLeaderBoard(); },
        Bind(this, &LapProgressUI::Init));
}

void LapProgressUI::EachFrame() {
    if (!_car || !_leaderBoard) return;

    UpdateRankIndex();
    UpdatePathPercent();
}

void RocketModeUI::OnStartRace() {
    GetObject()->SetActive(GameStatic::Mode() == ModePlay::Rocket);
}

void RocketModeUI::OnRocketHit(int targetCount) {
    ShowHits(targetCount);
    const auto clock = _timerTxt->GetTransform();
    // A punch cut off midway leaves the clock at an odd size, so the scale is reset before the
    // next one starts from it.
    Tweens::Kill(clock);
    clock->SetLocalScale(Vectors::One);
    Tweens::Punch(Tweens::ScaleOf(clock), Vectors::One * 0.5f, 0.5f).With(Ease::OutCubic);
}

void RocketModeUI::UpdateTimer(float seconds) {
    // Rounded as a whole, so that 0.995 carries into the seconds.
    const int hundredths = Math::RoundToInt(std::max(seconds, 0.0f) * 100.0);
    const int whole = hundredths / 100;
    // 75.5 s becomes 7550 hundredths and reads 01:15:50. Minutes wrap at 60, as there is no field
    // for hours.
    _timerTxt->SetText(Format("{0:D2}:{1:D2}:{2:D2}", whole / 60 % 60, whole % 60, hundredths % 100));
}

void RocketModeUI::WhenEnabled() {
    // The timer is set before UpdateTimer shows it, and the goal below is read before ShowHits
    // prints it.
    _raceTimer->SetValue(static_cast<float>(RaceLevelUtilities::CurrentRaceLevel()->FinishTimeRequired));
    _hitsToWin = RaceRecord::RocketHitsToWin();
    ShowHits(0);
    UpdateTimer(_raceTimer->Value());
    RocketModeEvent::Current().OnRocketBonusTime += Bind(this, &RocketModeUI::OnRocketHit);
}

void RocketModeUI::EachFrame() {
    UpdateTimer(_raceTimer->Value());
    if (_raceTimer->Value() > RocketWarningSeconds) {
        // The timer can stand above the limit again after a warning; the tint is then stopped and
        // white restored, as it may have halted at a shade of red.
        _warning.Kill();
        _timerTxt->SetColor(Colors::White);
    } else if (!_warning) {
        _warning = Tweens::Tint(_timerTxt, Colors::Red, 0.2f).Repeat(Tween::Forever, Loop::Yoyo);
    }
}

void RocketModeUI::WhenDisabled() {
    // The tint repeats forever, so it has to be ended by hand.
    _warning.Kill();
    RocketModeEvent::Current().OnRocketBonusTime -= Bind(this, &RocketModeUI::OnRocketHit);
}

void RocketModeUI::ShowHits(int count) {
    _rocketHitTxt->SetText(Format("{0} / {1}", count, _hitsToWin));
    // Reaching the goal is enough: with 3 hits to win, 3 / 3 already changes colour.
    _rocketHitTxt->SetColor(count >= _hitsToWin ? _colorOfEnough : Colors::White);
}

}  // namespace race
