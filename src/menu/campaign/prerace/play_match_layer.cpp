/*
 * Runs the strip of buttons that several menu screens share for racing, equipping, changing cars
 * and online matches. _carData is the car on show, which need not be the equipped one, and _data
 * holds the settings for each entry of the layer stack that has a strip. Whenever the car, the
 * place or the settings change, SetupButtonState works out afresh which buttons appear. A press on
 * play passes the checks for energy, payload and power before PlayMatchButtonPlay takes over; the
 * equip buttons first await the server and then go on. After each wait, the code checks that the
 * layer is still alive before it touches it.
 */
#include "menu/campaign/prerace/play_match_layer.h"

#include "data/config/campaign_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/shop/energy.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/campaign/events.h"
#include "menu/campaign/open.h"
#include "menu/campaign/prerace/strip_buttons.h"
#include "menu/garage/open.h"
#include "menu/progression/open.h"
#include "menu/pvp/open.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/screen_events.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/stand/events.h"
#include "net/store/economy/energy.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/parameter_names.h"
#include "services/analytics/step_tracking.h"
#include "services/cache/game_cache.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "services/sound/sound_manager.h"
#include "services/user/user_data.h"
#include "ui/layers/menu_place.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

/// The entries that have a strip, the top first.
List<Shared<ShowLayerData>> EntriesWithStrip() {
    return LayerManager::Instance()->GetShowedLayerStack().Where(
        [](const auto& entry) { return entry->LayerTypes.Contains(LayerType::PlayMatchLayer); });
}

bool IsCarScreenOnTop() {
    return LayerManager::Instance()->GetLastStackLayerType().Contains(LayerType::UpgradeCarLayer);
}

/// On the car screen. A lobby that was lost may have led the player home.
bool IsStillWaiting(const ResponseCover& cover) {
    return !cover.IsGivenUp() && IsCarScreenOnTop();
}

void PlayClip(const Weak<AudioClip>& clip) {
    if (clip) SoundManager::Instance()->PlayOneShotFx(clip);
}

int RequiredPower() {
    return CampaignHelper::GetPowerRequire(UserData::SelectedStage());
}

/// Whether the selected stage has been raced before.
bool IsReplay() {
    return CampaignHelper::GetMatchState(UserData::SelectedStage()) == MatchState::Unlocked;
}

void TrackOnWayToRace(std::string_view tap) {
    // The strip also serves places that do not lead to a campaign stage, and taps there are not
    // counted. On map index 0 and stage 3, "play" is reported as
    // "ui_mainmenu_prerace_map1_stage3_play".
    if (MenuPlace::Now().Race != RaceAhead::Stage) return;
    GarageUtilities::TrackingGarageFromCampaignEvent(Format("ui_mainmenu_prerace_map{0}_stage{1}_{2}",
                                                            UserData::MapSelectedOnSectionIndex() + 1,
                                                            UserData::MatchDisplayIndexSelectedOnSection(), tap));
}

}  // namespace

DESCRIBE(PlayMatchLayer, FIELD(playMatchButtonPlay), FIELD(exitButton), FIELD(playButton), FIELD(replayButton),
         FIELD(equipButton), FIELD(equipAndPlayButton), FIELD(equipAndReplayButton), FIELD(energyTxt),
         FIELD(_energyCost), FIELD(changeCarButton), FIELD(confirmButton), FIELD(equipConfirmButton),
         FIELD(findMatchButton), FIELD(equipAndFindMatchButton), FIELD(_playButtonTutorial),
         FIELD(_replayButtonTutorial), FIELD(_findMatchTutorialPvP), FIELD(playSound), FIELD(notEnoughCPSound),
         FIELD(notEnoughEnergySound), METHOD(StartRace), METHOD(StartRaceAgain), METHOD(Equip), METHOD(EquipAndPlay),
         METHOD(EquipAndReplay), METHOD(ShowGarageSelectCar), METHOD(ExitAction), METHOD(EquipConfirmCar),
         METHOD(EquipAndFindMatch));

void PlayMatchLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnChangeCar += Bind(this, &PlayMatchLayer::ActOn);
    EventManager::OnPlaceChange += Bind(this, &PlayMatchLayer::WhenPlaceChanges);
    // Despite its name, the argument is the car's InstanceID, as EquipShownCar raises it. The
    // record is fetched again so that the strip holds the current one.
    EventManager::OnEquipCarDone +=
        Bind(this, [this](String carId) { _carData = DataManagerStatic::GetCarDataById(carId); });
    EventManager::OnUpgradeCarSuccess += Bind(this, [this](Shared<CarData>) { SetupButtonState(); });
    EventManager::OnBackPlayMatchLayer += Bind(this, [this] { ExitAction(); });

    // These have one handler each, which is set rather than added: the caller wants a single
    // answer or a single action.
    EventManager::GetButtonPlayTutorial.Set(Bind(this, [this] { return _buttonTutorial; }));
    EventManager::GetButtonFindMatchTutorial.Set(Bind(this, [this] { return _findMatchTutorialPvP; }));
    EventManager::OnPlayAnywayClick.Set(Bind(this, &PlayMatchLayer::OnPlayAnyway));
    EventManager::OnRequestChangeCar.Set(Bind(this, &PlayMatchLayer::OnRequestChangeCar));
}

void PlayMatchLayer::SetupData(const PlayMatchLayerData& data) {
    // Without an id in the data, the car already on show is kept, and its id is written into the
    // new entry below.
    if (!data.CarInstanceId.IsNullOrEmpty()) _carData = DataManagerStatic::GetCarDataById(data.CarInstanceId);
    Data() = data;
    if (_carData) Data().CarInstanceId = _carData->InstanceID;
    const auto race = UserData::RaceData();
    energyTxt->SetText(race ? std::to_string(race->EnergyConsumed) : "");
    SetupButtonState();
}

// Settings of the topmost entry with a strip, created empty on first use. Without such an entry
// they go under key 0. What this returns changes with the stack, so call it again after a layer
// opens or closes.
PlayMatchLayerData& PlayMatchLayer::Data() {
    const auto entries = EntriesWithStrip();
    return _data[entries.IsEmpty() ? 0 : entries.First()->Id];
}

void PlayMatchLayer::WhenPlaceChanges() {
    const auto entries = EntriesWithStrip();
    // Settings of closed entries are dropped before the early return, so that they go even when no
    // strip is left.
    std::erase_if(_data, [&](const auto& each) {
        return !entries.Any([&](const auto& entry) { return entry->Id == each.first; });
    });
    if (entries.IsEmpty()) return;

    // Coming back to an entry brings back the car it was showing, whatever was looked at in the
    // screens above it.
    const auto& id = Data().CarInstanceId;
    if (!id.IsNullOrEmpty()) _carData = DataManagerStatic::GetCarDataById(id);
    SetupButtonState();
}

void PlayMatchLayer::ActOn(Shared<CarData> car) {
    _carData = car;
    // Only the car screen records its choice in the entry. Elsewhere the car changes on the strip
    // but is not remembered for the return.
    if (car && IsCarScreenOnTop()) Data().CarInstanceId = car->InstanceID;
    SetupButtonState();
}

// Of play, replay and their two equipping forms, at most one is visible. The shown car being
// equipped or not picks between plain and equipping, and isRestart picks between play and replay.
// For example, an unequipped car on a linear stage that was raced before gives
// equipAndReplayButton.
void PlayMatchLayer::SetupButtonState() {
    const auto now = StripSituation::Now(Data());
    Log::Info("{}", now.Report());

    const bool isEquipped = _carData && DataManagerStatic::IsCarEquipped(_carData->InstanceID);
    const bool isOther = _carData && !isEquipped;
    // Non-linear stages keep the play button even when they have been raced before.
    const bool isRestart = !UserData::SelectedStage().IsNonLinear() && IsReplay();
    const bool canStart = now.CanPlay() && !isOther;  // Without a car the button shows, but takes no taps.
    const auto show = [](const auto& member, bool isShown) { member->GetObject()->SetActive(isShown); };

    show(findMatchButton, now.IsShowFindMatch());
    // In an online match or lobby, the equipping button appears in addition to the plain one, not
    // in place of it as with play.
    show(equipAndFindMatchButton, now.IsShowFindMatch() && isOther);
    show(confirmButton, now.IsInLobby());
    show(equipConfirmButton, now.IsInLobby() && isOther);
    show(equipButton, now.CanEquip() && isOther);
    show(playButton, canStart && !isRestart);
    show(replayButton, canStart && isRestart);
    playButton->SetInteractable(isEquipped);
    replayButton->SetInteractable(isEquipped);
    show(equipAndPlayButton, now.CanPlay() && isOther && !isRestart);
    show(equipAndReplayButton, now.CanPlay() && isOther && isRestart);
    show(changeCarButton, now.IsBeforeRace() && _carData && LockTab::IsUnlocked(LockTab::Tab::Garage));
    _energyCost->SetActive(now.CanPlay());

    // While no start button is shown, the tutorial keeps the last one it had.
    if (canStart) _buttonTutorial = isRestart ? _replayButtonTutorial : _playButtonTutorial;
}

Task<> PlayMatchLayer::ExitAction() {
    // Read before the layer closes, because afterwards both the top screen and Data() belong to
    // another entry.
    const bool isBackToQuests = IsCarScreenOnTop() && Data().LayerTypes.Contains(LayerType::DailyQuestLayer);
    EventManager::OnConfirmTuningTab.Raise();
    co_await CloseTopLayer();
    EventManager::OnPlayMatchClickBack.Raise();
    if (isBackToQuests) ShowDailyMissionLayer();

    co_await NextFrame();
    // The screen underneath is known only after the close, and the layer itself may have gone in
    // the frame between.
    if (IsAlive() && IsCarScreenOnTop()) EventManager::OnShowOnlyCamera3D.Raise();
}

void PlayMatchLayer::ShowGarageSelectCar() {
    TrackOnWayToRace("changecar");
    // Opens the garage at the car on show, or at the equipped one if there is none; with neither,
    // the id is empty.
    const auto car = _carData ? _carData : DataManagerStatic::CarDataEquip();
    OpenGarage(car ? car->InstanceID : String());
}

void PlayMatchLayer::OnRequestChangeCar(Shared<CarData> car) {
    OpenGarage(car ? car->InstanceID : String());
}

void PlayMatchLayer::OpenGarage(String carInstanceId) {
    ShowGarageLayerWithBack(New<GarageSelectCarLayerData>({.CarInstanceId = carInstanceId}),
                            {.LayerTypeAdds = {LayerType::GarageLayer}});
}

// Starting the race.

void PlayMatchLayer::StartRace() {
    TrackOnWayToRace("play");
    PlayButtonClicked(false);
}

void PlayMatchLayer::StartRaceAgain() {
    TrackOnWayToRace("play");
    PlayButtonClicked(true);
}

void PlayMatchLayer::PlayButtonClicked(bool isReplay) {
    if (GameCache::Current().IsChainTrackingGamePlayTutStep)
        QuorUtils::LogGamePlayTut(QuorUtils::GamePlayTutStep::Press2ndPlayBtn);
    // Reported before the checks, so attempts stopped by energy, payload or power count as well.
    // It also draws the new session id for this attempt.
    OnTriggerStartRace();

    if (!HasEnergy()) {
        ShowEnergyLayer();
    } else if (IsOverPayload()) {
        // The check for power waits for the popup's callback, so an overloaded car does not skip
        // it.
        ShowPopupSatisfyPayloadLayer(_carData, Bind(this, [=, this] { CheckPowerAndPlay(isReplay); }));
    } else {
        CheckPowerAndPlay(isReplay);
    }
}

bool PlayMatchLayer::HasEnergy() const {
    const auto race = UserData::RaceData();
    const auto energy = DataManagerStatic::EnergyData();
    // Missing race or energy data does not hold the player back. Having exactly the cost is
    // enough: 5 left for a race that costs 5 passes.
    return !race || !energy || energy->Amount >= race->EnergyConsumed;
}

bool PlayMatchLayer::IsOverPayload() const {
    return _carData &&
           TUtilitis::CheckOverPayload(_carData, DataManagerStatic::GetListAccessoryEquipOnCar(_carData->InstanceID));
}

// Made by the same calculation as PowerAdvice::PowerOf. If the two differed, the popup could open
// for a car that it finds strong enough, and close at once.
int PlayMatchLayer::Power() const {
    return CombatPowerHelper::CalculateCombatPower(_carData, nullptr, true);
}

void PlayMatchLayer::CheckPowerAndPlay(bool isReplay) {
    if (Power() < RequiredPower()) {
        PlayClip(notEnoughCPSound);
        ShowPopupSatisfyPowerLayer();
        return;
    }
    PlayClip(playSound);
    playMatchButtonPlay->OnPlayButtonClicked(StartButton(isReplay));
}

// Comes from the popup about missing power. Energy is not tested again, because both ways to that
// popup in this layer have tested it already. The event has no argument, so whether this is a
// replay is looked up anew.
void PlayMatchLayer::OnPlayAnyway() {
    playMatchButtonPlay->OnPlayButtonClicked(StartButton(IsReplay()));
}

void PlayMatchLayer::OnTriggerStartRace() const {
    using namespace FirebaseManager;
    const int map = UserData::MapSelectedOnSectionIndex() + 1;
    const std::string stage = UserData::GetGameId();
    // The history names a race by map and stage: map index 2 with stage "4" is looked up as "3-4".
    const auto isThisStage = [name = fmt::format("{}-{}", map, stage)](const StringPair& race) {
        return race.Key == name;
    };
    // Reports the equipped car, not the one on show. After an equip, this has to run once the
    // change is accepted, or the old car would be reported.
    const auto car = DataManagerStatic::CarDataEquip();
    if (!car) return Log::Error("There is no car to race with");

    FirebaseEvent(EventName::GAME_START_TRIGGER)
        ->AddParameter(ParameterName::GAME_START_TRIGGER_ID, UserData::GenerateNewTriggerStartRaceSessionID())
        .AddParameter(ParameterName::MAP_ID, map)
        .AddParameter(ParameterName::STAGE_ID, stage)
        .AddParameter(ParameterName::CAR_ID, car->Id)
        .AddParameter(ParameterName::LEVEL_CAR, car->Level)
        .AddParameter(ParameterName::COMBAT_POWER, CombatPowerHelper::CalculateCombatPower(car, nullptr, true))
        .AddParameter(ParameterName::IS_REPLAY, IsReplay() ? 1 : 0)
        .AddParameter(ParameterName::IS_FIRST_TIME_START,
                      DataManagerStatic::PlayerData()->RaceHistory.Any(isThisStage) ? 0 : 1)
        .LogEvent();
}

// Changing to the car that is shown.

void PlayMatchLayer::Equip() {
    OnEquipButtonClicked(equipButton, false);
    if (MenuPlace::Now().Screen == LayerType::GarageLayer)
        GarageUtilities::TrackingGarageEvent(
            Format("ui_garage_ownedcar_detail_car{0}_equip", _carData ? std::to_string(_carData->Id) : ""));
}

void PlayMatchLayer::EquipAndPlay() {
    TrackOnWayToRace("play");
    OnEquipButtonClicked(equipAndPlayButton, true);
}

void PlayMatchLayer::EquipAndReplay() {
    TrackOnWayToRace("play");
    OnEquipButtonClicked(equipAndReplayButton, true);
}

Task<> PlayMatchLayer::OnEquipButtonClicked(Weak<Button> button, bool isRunGame) {
    if (!_carData) co_return;
    // Tested before the equip request, so that the car is not changed for a race that cannot
    // start.
    if (isRunGame && !HasEnergy()) {
        ShowEnergyLayer();
        PlayClip(notEnoughEnergySound);
        co_return;
    }
    co_await EquipCarAndCheckPower(button, isRunGame);
}

Task<> PlayMatchLayer::EquipCarAndCheckPower(Weak<Button> button, bool isRunGame) {
    PlayClip(playSound);
    const ResponseCover cover;
    const bool isEquipped = co_await EquipShownCar(button);
    // Going on into a race takes all three: the server accepted the car, the layer still exists,
    // and the wait was not given up.
    if (isEquipped && IsAlive() && !cover.IsGivenUp()) OnCheckPowerRequireAndPlay(button, isRunGame);
}

Task<bool> PlayMatchLayer::EquipShownCar(Weak<Button> button) {
    bool isEquipped = false;
    // Off for as long as the request runs, so that a second tap cannot send another.
    button->SetInteractable(false);
    try {
        // Kept apart from _carData, which an event may replace during the await. The events below
        // must name the car that was requested.
        const auto car = _carData;
        isEquipped = CheckAccepted(co_await DataManagerStatic::EquipCar(car->InstanceID));
        if (isEquipped) {
            EventManager::OnEquipCarDone.Raise(car->InstanceID);
            EventManager::OnEquipedCarPowerChange.Raise(CombatPowerHelper::CalculateCombatPower(car, nullptr, true));
        }
    } catch (...) {
        Log::Exception("Changing the car to race with");
    }
    // No member may be touched once the layer has gone. Otherwise the button is released after
    // success and failure alike.
    if (!IsAlive()) co_return false;
    button->SetInteractable(true);
    SetupButtonState();
    co_return isEquipped;
}

void PlayMatchLayer::OnCheckPowerRequireAndPlay(Weak<Button> button, bool isRunGame) {
    OnTriggerStartRace();
    if (!isRunGame) return;

    // The new car is judged only now that it is equipped, since the popup takes its advice from
    // the equipped car.
    if (Power() >= RequiredPower()) {
        playMatchButtonPlay->OnPlayButtonClicked(button);
    } else {
        ShowPopupSatisfyPowerLayer();
        PlayClip(notEnoughCPSound);
    }
}

// For online races.

Task<> PlayMatchLayer::EquipConfirmCar() {
    if (!_carData) co_return;
    const ResponseCover cover;
    co_await EquipShownCar(equipConfirmButton);
    // ExitAction closes whichever layer is on top, so the car screen has to be there still, or the
    // wrong one would close.
    if (IsAlive() && IsStillWaiting(cover)) ExitAction();
}

Task<> PlayMatchLayer::EquipAndFindMatch() {
    if (!_carData) co_return;
    const ResponseCover cover;
    if (co_await EquipShownCar(equipAndFindMatchButton)) co_await WaitFrames(2);
    // Tested after both waits, since the player may have left the car screen during either.
    if (IsAlive() && IsStillWaiting(cover)) ShowFindMatchLayer();
}

void SetUpPlayMatchLayer(const Shared<ShowLayerResponse>& placed, const PlayMatchLayerData& data) {
    // Does nothing when the layers that were placed include no strip.
    if (const auto strip = placed->GetLayer<PlayMatchLayer>(LayerType::PlayMatchLayer)) strip->SetupData(data);
}

}  // namespace menu
