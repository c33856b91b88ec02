#include "race/results/screen/finish_call.h"

#include "common/events/static_event_broker.h"
#include "common/time/time_system.h"
#include "data/display/names.h"
#include "engine/animation/tweens.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/wait.h"
#include "race/results/race_kind.h"
#include "race/session/race_manager.h"
#include "race/session/race_record.h"
#include "race/vehicle/player.h"
#include "services/sound/sound_manager.h"

namespace race {

DESCRIBE(FinishCall, FIELD(_won), FIELD(_lost), FIELD(OnSaid), FIELD(_pace), FIELD(_slowSeconds),
         FIELD(_speedUpSeconds), FIELD(_callSeconds), METHOD(GoOnAfterwards));

namespace {

/// Empty where the HUD has a banner that says more.
std::string WordsFor(const ParticipantAftermathStats& end) {
    const auto mode = GameStatic::Mode();
    const bool isRocket = mode == ModePlay::Rocket;
    const bool isTimeTrial = mode == ModePlay::TimeTrial;
    const bool isCheckPoint = mode == ModePlay::CheckPoint;
    const auto place = std::to_string(end.FinalPosition) + TUtilitis::GetPlaceSuffix(end.FinalPosition);
    if (end.Qualified) return isRocket || isTimeTrial || isCheckPoint ? Terms::Get("Results/YouWin") : place + "!";
    if (isRocket) return Terms::Get("Race/MissionFailed");
    if (isTimeTrial) return Terms::Get("Race/TooSlow");
    return isCheckPoint || end.Eliminated ? "" : place;
}

}  // namespace

void FinishCall::WhenEnabled() {
    Broker().OnFinishRace += Bind(this, &FinishCall::CallOut);
    Broker().OnFinishRaceLocalPvP += Bind(this, &FinishCall::CallOut);
    Broker().OnEndgameUIShowUp += Bind(this, &FinishCall::MakeWay);
}

void FinishCall::WhenDisabled() {
    Broker().OnFinishRace -= Bind(this, &FinishCall::CallOut);
    Broker().OnFinishRaceLocalPvP -= Bind(this, &FinishCall::CallOut);
    Broker().OnEndgameUIShowUp -= Bind(this, &FinishCall::MakeWay);
    _slowMotion.Kill();
    SetPace(1);
    TimeSystem::RemoveModify(_timeScaler);
}

void FinishCall::CallOut() {
    if (_calledAt > 0) return;
    _calledAt = Time::UnscaledNow();
    if (!RaceKind::IsPvP()) SlowDown();  // The others race on.

    const auto end = RaceManager::Instance()->Record->AllCars()[Player::CurrentCar()];
    const auto words = WordsFor(end);
    if (words.empty()) {
        // Of the banners, only the one for time that has run out has no sound of its own.
        const auto sound = SoundManager::Instance();
        if (sound && !end.Eliminated) sound->PlayOneShotFx(_lost->Find<AudioSource>()->Clip());
        return;
    }
    const auto call = end.Qualified ? _won : _lost;
    call->FindInChildren<Text>(Inactive::Include)->SetText(words);
    call->SetActive(true);
}

void FinishCall::MakeWay() {
    _won->SetActive(false);
    _lost->SetActive(false);
}

void FinishCall::SlowDown() {
    TimeSystem::AddUniqueModify(_timeScaler);
    SetPace(_pace);
    _slowMotion = Tweens::Sequence(this)
                      .Wait(_slowSeconds)
                      .Append(Tweens::Value(_pace, 1, _speedUpSeconds, Bind(this, &FinishCall::SetPace)))
                      .Unscaled();
}

void FinishCall::SetPace(float pace) {
    _timeScaler->Value = pace;
    if (const auto sound = SoundManager::Instance()) sound->SetSpeedAudioGroup(SoundMixerGroup::SoundFxInGame, pace);
}

Routine FinishCall::WaitForTheCall() {
    co_await WaitRealSeconds(_calledAt + _callSeconds - Time::UnscaledNow());
    OnSaid.Raise();
}

}  // namespace race
