/*
 * Plays whole races the way a touch player would and checks what comes of it. A driver enters a
 * race, posts presses, taps named objects and advances frames; the tests then read the car, the
 * race manager, the pause state and what is visible. Most tests begin with ReachCountdown, which
 * stops in the rev phase, or StartRacing, which goes on past the start signal. Posted input and
 * raised events need frames to take effect, so checks usually follow a run or a wait. User data,
 * content variables and event brokers are reached through global accessors, so anything a race
 * reads on entry is set before it.
 */
#include <gmock/gmock.h>

#include "app/campaign_race.h"
#include "common/events/static_event_broker.h"
#include "common/time/time_system.h"
#include "engine/cameras/camera_brain.h"
#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/core/frame_time.h"
#include "engine/effects/particle_system.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/device.h"
#include "engine/platform/input.h"
#include "engine/platform/preferences.h"
#include "engine/platform/screen.h"
#include "engine/render/camera.h"
#include "race/effects/wheels/wheel_effect.h"
#include "race/hud/buttons/car_skill_ui.h"
#include "race/hud/start/rev_qte_version_ui.h"
#include "race/hud/start/start_race_minigame_manager.h"
#include "race/items/ability_center.h"
#include "race/items/vehicle_ability.h"
#include "race/session/game_play_manager.h"
#include "race/session/race_manager.h"
#include "race/session/session_slots.h"
#include "race/track/race_path.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/driving/steer_support.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "race/vehicle/player.h"
#include "race/vehicle/rev/rev.h"
#include "services/user/user_data.h"
#include "spare/race/hud/buttons/cooldown_buttons.h"
#include "tests/driver/race_run.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

/// A race as the player's fingers work it.
class HudJourney : public testing::Test {
protected:
    // Stage numbers for the third argument of EnterRace; the second stays 0 throughout these
    // tests.
    static constexpr int Standard = 0;
    static constexpr int Solo = 1;
    static constexpr int Elimination = 2;
    static constexpr int TimeTrial = 5;

    HudJourney() { Log::SetLevel(LogLevel::Silent); }
    // GoogleTest runs this after a failed assertion too, so the game is finished before the
    // fixture's members are destroyed.
    void TearDown() override { Game.Finish(); }

    // Looked up afresh on each call, so a test that enters several races gets the car of the
    // current one.
    static Weak<BaseCarController> Car() { return Player::CurrentCar(); }
    // Turns fractions of the screen into a point on it: on a screen 1000 wide, At(0.3f) lies at x
    // 300, halfway up.
    static Vector2 At(float x, float y = 0.5f) { return Screen::Size() * Vector2(x, y); }
    static bool HasStarted() { return RaceManager::Instance()->CurrentState == RaceManager::State::Race; }
    // Asks the button without tapping it. The named object must be in the scene and carry a
    // Button, because both results are used at once.
    static bool TakesTaps(std::string_view button) {
        return Scenes::FindByName(button)->Find<Button>()->AcceptsInput();
    }

    /// Skips the cut-scene.
    void ReachCountdown(int stage = Solo) {
        EnterRace(Game, 0, stage);
        // A press of zero length is enough here. The check below ends only this helper when it
        // fails: the calling test carries on with the failure recorded.
        Game.Hold(At(0.5f), 0);
        ASSERT_EQ(RaceManager::Instance()->CurrentState, RaceManager::State::Rev);
    }
    // Goes through the countdown and then 1.5 seconds further, so that tests act on a race already
    // under way.
    void StartRacing(int stage = Solo) {
        ReachCountdown(stage);
        WaitForStartSignal(Game);
        Game.RunSeconds(1.5);
    }
    // Works like a thermostat until the race starts: press below 4.7, release at or above it. An
    // event is posted only when the wanted state differs from the current one. At 4.6 with nothing
    // held it posts a press, at 4.8 with the pointer held a release, and at 4.8 with nothing held
    // it posts nothing.
    void KeepNeedleInTheGreen() {
        const auto rev = Car()->Find<Rev>();
        while (!HasStarted()) {
            const bool presses = rev->Value < 4.7f;
            if (presses != Input::IsPointerHeld())
                (presses ? Input::PostPointerDown : Input::PostPointerUp)(At(0.5f), 0);
            Game.RunFrames();
        }
        // The race may start in the middle of a press, which would otherwise carry on into the
        // driving.
        Input::PostReleaseAll();
    }
    // Polls the button's own condition, because the skill has to recharge before it can be used;
    // 60 replaces the default limit of the wait.
    void WaitForSkill() {
        Game.WaitUntil(
            "the skill", [] { return Scenes::Find<CarSkillUI>()->Condition() == SkillCondition::Ready; }, 60);
    }
    // The choice is read from a saved preference, so this is called before the race is entered.
    void ChooseTimingGame() { Preferences::SetInt(StartRaceMinigameManager::PreferenceKey, 2); }

    // Declared before Game, so the folder exists when the driver takes its path and outlives the
    // driver on destruction.
    test::TemporaryFolder Folder;
    Driver Game{{.Game = {.DataFolder = Folder.Path()}}};
};

// One race from countdown to finish. Each block starts from the state the one before it left, so
// their order matters.
TEST_F(HudJourney, AWholeRaceIsPlayedByTouch) {
    ReachCountdown(Standard);
    KeepNeedleInTheGreen();
    Game.RunSeconds(0.5);
    EXPECT_EQ(GameplayMonitor::Current().PerfectRevCount, 1);
    EXPECT_TRUE(Car()->IsNitroring());
    EXPECT_FALSE(Driver::Visible("RevDial"));

    // Emptying the tank and waiting for the start's boost to end lets the next check prove that
    // the two presses set off the nitro, and not the rev.
    Car()->NitroTank->SetNitroStartGame(0);
    Game.WaitUntil("the start's boost to end", [] { return !Car()->IsNitroring(); });
    Car()->NitroTank->AddNitro(50);
    Game.Hold(At(0.5f), 0.05);
    Game.Hold(At(0.5f), 0.05);
    EXPECT_TRUE(Car()->IsNitroring());

    WaitForSkill();
    Car()->OnPlayerUsedAllItems.Raise(true);  // Whatever it has picked up meanwhile.
    // The first tap spends the skill, so the second must not raise the event again.
    int skills = 0;
    Car()->OnUseSkill += [&] { ++skills; };
    Game.Tap("SkillButton/Button");
    Game.Tap("SkillButton/Button");
    EXPECT_EQ(skills, 1);

    // A held item takes the place of the skill's button, and using it must leave no current
    // ability behind.
    Car()->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Ability::Identity::Shield, 0));
    EXPECT_FALSE(Driver::Visible("SkillButton"));
    Game.Tap("ItemButton/Button");
    EXPECT_FALSE(Car()->CarAbilityControl->CurrentAbility);

    Game.Tap("PauseButton");
    Game.RunFrames(2);
    // Read once the pause has settled, since the clock is compared for exact equality further
    // down.
    const float pausedAt = RaceManager::Instance()->Clock();
    EXPECT_FALSE(TakesTaps("DefaultsButton"));
    // The defaults button refuses taps until a setting has been changed; switching hands is that
    // change, and it also moves the nitro button into the left quarter of the screen.
    Game.Tap("LeftHanded");
    EXPECT_TRUE(TakesTaps("DefaultsButton"));
    Game.Tap("ResumeButton");
    // Resuming does not set the clock going at once: after 2.5 seconds it must still show the time
    // of the pause, although the system pause is already lifted.
    Game.RunSeconds(2.5);
    EXPECT_EQ(RaceManager::Instance()->Clock(), pausedAt);
    EXPECT_LT(Game.PlaceOf("NitroButton/Nitro").x, At(0.25f).x);
    EXPECT_FALSE(TimeSystem::IsPause());

    EXPECT_TRUE(FinishRace(Game, {.Play = true}).Finished);
    Game.RunSeconds(1);
    for (const auto* part : {"PauseButton", "NitroButton", "Speedometer"}) EXPECT_FALSE(Driver::Visible(part)) << part;
}

TEST_F(HudJourney, ADragPicksALaneByTheSavedSensitivity) {
    // The save must be loaded before the sensitivity is set on it.
    const auto loading = LoadLocalGame();
    Game.WaitUntil("the player", [&] { return loading.IsDone(); });
    UserData::SetSensitivity(0);  // The full lane is 0.15 of the screen away.
    StartRacing();
    EXPECT_TRUE(Car()->IsAutoDrive);

    Input::PostPointerDown(At(0.5f));
    Game.RunFrames();
    // The drag goes to the side away from the car's present input, so there is room for a full
    // lane. With an input of 0.5, side is -1, the pointer moves to 0.35 and the expected offset is
    // (0.5 - 1) * 6.5 = -3.25, give or take 1. An input of 0 counts as the left side and drags
    // right.
    const float input = Car()->playerLaneControl->RawInput;
    const float side = input > 0 ? -1 : 1;
    Input::PostPointerMove(At(0.5f + side * 0.15f));
    // A second finger comes and goes while the first still steers; it must neither end the drag
    // nor move its target.
    Input::PostPointerDown(At(0.8f), 1);
    Input::PostPointerUp(At(0.8f), 1);
    Game.RunSeconds(5);
    EXPECT_FALSE(Car()->IsAutoDrive);
    EXPECT_NEAR(Car()->Offset(), (input + side) * 6.5f, 1);

    // Lifting the steering finger hands the car back to the automatic driving.
    Input::PostPointerUp(At(0.5f));
    Game.RunFrames();
    EXPECT_TRUE(Car()->IsAutoDrive);
}

TEST_F(HudJourney, TheCameraButtonChangesTheViewAndSavesTheChoice) {
    StartRacing();
    Game.RunSeconds(1);
    // The taps build on each other: the first leads to mode 1 and the low camera, the second to
    // mode 0 and the high one. Both the saved setting and the live camera's path are checked,
    // since either could change without the other.
    for (const auto& [mode, view] : {std::pair{1, "/Low/"}, {0, "/High/"}}) {
        Game.Tap("CameraButton");
        Game.RunFrames(2);
        EXPECT_EQ(UserData::SettingData()->CameraMode, mode);
        EXPECT_THAT(CameraBrain::Active()->LiveCamera()->GetObject()->Path(), testing::HasSubstr(view));
    }
}

TEST_F(HudJourney, SteeringAwayDodgesARocket) {
    StartRacing(Standard);
    std::vector<bool> verdicts;
    GameplayMonitor::Current().ConcludePlayerCanDodgeRocket += [&](bool dodged) { verdicts.push_back(dodged); };
    const auto cars = GamePlayManager::Instance()->Cars;
    // Picks a car that is not the player's: the second if the player's is first in the list, else
    // the first.
    const auto rival = cars[cars[0] == Car() ? 1 : 0];
    // Both cars are placed by distance along the player's path, instead of wherever the race has
    // brought them.
    Car()->Blink(Car()->Path()->GetDirectionalPointAtDistance(Car()->DistanceOnPath() + 300));
    rival->Blink(Car()->Path()->GetDirectionalPointAtDistance(Car()->DistanceOnPath() + 240));
    Game.RunFrames(2);
    rival->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Ability::Identity::Rocket, 0));
    // No finger works the rival, so its use of the rocket is raised directly.
    rival->OnUseAbility.Raise();
    Game.WaitUntil("the sight", [] { return static_cast<bool>(Driver::Visible("MatchingUI")); }, 3);
    EXPECT_TRUE(Scenes::FindByName("NormalAudio")->Find<AudioSource>()->IsPlaying());
    // The drag covers 0.6 of the screen's width, to swerve while the rocket is on its way.
    Input::PostPointerDown(At(0.3f));
    Input::PostPointerMove(At(0.9f));
    Game.WaitUntil("the rocket to pass", [] { return !Car()->HasRocketAlert(); });
    // Exactly one verdict is accepted, so a hit fails the test and so does a dodge reported twice.
    EXPECT_THAT(verdicts, testing::ElementsAre(true));
    EXPECT_FALSE(Driver::Visible("RocketAlert"));
}

TEST_F(HudJourney, ABazookaShowsWhereItPointsUntilItIsSpent) {
    StartRacing();
    // The image is in the scene before there is a bazooka and only its enabled flag changes, so
    // one handle serves the whole test.
    const auto aim = Scenes::FindByName("BazookaAim")->Find<Image>();
    EXPECT_FALSE(aim->IsEnabled());

    Car()->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Ability::Identity::Bazooka, 0));
    Game.RunSeconds(1);
    EXPECT_TRUE(aim->IsEnabled());
    EXPECT_GT(aim->GetTransform()->Position().y,
              Camera::Main()->WorldToScreenPoint(Car()->GetTransform()->Position()).y);

    // The condition itself fires: each poll raises another use, until the last shell is gone and
    // no ability is left.
    Game.WaitUntil("the last shell", [] {
        Car()->OnUseAbility.Raise();
        return !Car()->CarAbilityControl->CurrentAbility;
    });
    Game.WaitUntil("the mark to go", [&] { return !aim->IsEnabled(); }, 3);
}

TEST_F(HudJourney, TheCountdownKeepsTimeWithTheStartThroughAPause) {
    ReachCountdown(Elimination);
    const auto timeLeft = Content::Load<FloatVariable>("CountDownTimer");
    Game.RunSeconds(1.2);
    EXPECT_TRUE(Driver::Shows("Round: 1/4"));
    Game.PressBack();
    Game.RunFrames(2);
    // Taken two frames into the pause, so that an exact comparison after two more seconds shows
    // the timer standing still.
    const float pausedAt = timeLeft->Value();
    Game.RunSeconds(2);
    EXPECT_EQ(timeLeft->Value(), pausedAt);

    // A second pause straight after resuming must not pull the countdown and the start apart: at
    // the signal the timer still has to be within 0.04 of zero.
    Game.Tap("ResumeButton");
    EXPECT_FALSE(TimeSystem::IsPause());
    Game.PressBack();
    EXPECT_TRUE(TimeSystem::IsPause());
    Game.PressBack();
    WaitForStartSignal(Game);
    EXPECT_NEAR(timeLeft->Value(), 0, 0.04f);
}

TEST_F(HudJourney, ASilenceHoldsTheSkillAndTheItem) {
    StartRacing();
    // Each call attaches a new instance to the car and returns it, so that the caller can end that
    // one alone.
    const auto silence = [] { return Content::Load<Attachment>("skill/Silence")->AttachInstance(Car()); };
    // Ending a silence must not switch on a skill that would be unavailable without it.
    silence()->Detach();
    Game.RunFrames(2);
    EXPECT_FALSE(TakesTaps("SkillButton/Button")) << "It still recharges";

    WaitForSkill();
    Car()->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Ability::Identity::Shield, 0));
    Game.RunFrames(2);
    EXPECT_TRUE(TakesTaps("ItemButton/Button"));
    // Two silences overlap. The second ends at once and must not lift the first, so the button
    // stays blocked and even a direct use leaves the item in hand.
    const auto first = silence();
    Content::Load<Attachment>("item/RadarSilence")->AttachInstance(Car());  // It ends at once, having no master.
    Game.RunFrames(2);
    EXPECT_FALSE(TakesTaps("ItemButton/Button"));
    Car()->CarAbilityControl->UseOnAllDevices();
    EXPECT_TRUE(Car()->CarAbilityControl->CurrentAbility);

    // With the remaining silence gone the item can be used, and once it is spent the skill's
    // button takes taps again.
    first->Detach();
    Game.RunFrames(2);
    Game.Tap("ItemButton/Button");
    EXPECT_FALSE(Car()->CarAbilityControl->CurrentAbility);
    Game.RunSeconds(1);
    EXPECT_TRUE(TakesTaps("SkillButton/Button"));
}

TEST_F(HudJourney, TheTimingGameJudgesAPressAndFailsWithoutOne) {
    ChooseTimingGame();
    // The ring shrinks, so the scale at the moment of the tap decides the verdict: 0.9 is too soon
    // and 0.4 succeeds. The entry with 0 never taps and has to fail by itself.
    for (const auto& [ringScale, result] :
         {std::pair(0.9f, QTEResult::TooSoon), {0.4f, QTEResult::Succeed}, {0.0f, QTEResult::TooLate}}) {
        ReachCountdown();
        EXPECT_FALSE(TakesTaps("PauseButton"));
        const auto game = Scenes::Find<RevQTEVersionUI>();
        const auto ring = Scenes::FindByName("SurroundParents")->GetTransform();
        // Also ends once there is a result, so a ring that never reaches the wanted scale does not
        // keep the wait going.
        Game.WaitUntil("the ring",
                       [&] { return ring->LocalScale().x <= ringScale || game->Result != QTEResult::Neutral; });
        EXPECT_GT(Car()->FindInChildren<WheelEffect>()->FindInChildren<ParticleSystem>()->ParticleCount(), 0);
        if (ringScale > 0) Game.Tap("QTE_Button");
        EXPECT_EQ(game->Result, result);

        Game.RunSeconds(1);
        EXPECT_TRUE(TakesTaps("PauseButton"));
        EXPECT_TRUE(Driver::Visible("SkillButton"));
        // Leaves the race, so the next pass enters a new one from outside.
        Scenes::Load("DriverPlayground");
    }
}

TEST_F(HudJourney, ARaceWithoutAMinigameStartsWithAFullTank) {
    // The loaded object is changed in place, and before the race is entered, so that the start
    // finds these values.
    const auto rule = Content::Load<StartRevRemoveConfig>("StartRevRemoveConfig");
    rule->IgnoreABTest = true;
    rule->type = StartRevRemoveConfig::StartMiniGameType::MinigameNonActive;
    // ReachCountdown is of no use here: it demands the rev state and presses the screen, while the
    // hint has to be seen before the first press.
    EnterRace(Game, 0, Solo);
    Game.WaitUntil("the hint", [] { return Driver::Shows("Full tank"); });
    EXPECT_EQ(Car()->NitroTankAmount(), 100);
    Game.Hold(At(0.5f), 0.1);
    EXPECT_FALSE(Driver::Shows("Full tank"));
    Game.PlaceOf("SkillButton/Button");
}

TEST_F(HudJourney, TheTutorialBringsTheButtonsInOneByOne) {
    // Replaces the hook that tells whether this is a tutorial, ahead of the race that asks it.
    SessionSlots::Current().IsTutorial = [] { return true; };
    ReachCountdown();
    Broker().OnShowHub.Raise(0.2f);
    Game.RunSeconds(1);
    EXPECT_FALSE(Driver::Visible("RevDial"));
    // A change of screen size must not bring back a button the tutorial has yet to show.
    ResizeScreen("443x960");
    Game.RunFrames(2);
    EXPECT_FALSE(Driver::Visible("SkillButton/Button"));
    // Despite its name, this event is the one after which the skill's button is looked for.
    Broker().OnShowItemButton.Raise();
    Game.PlaceOf("SkillButton/Button", 1);

    Game.Tap("PauseButton");
    // In the tutorial this tap is answered with a notice, which has its own button.
    Game.Tap("LayoutLock");
    Game.PlaceOf("NotAvailable/OkButton", 1);
}

TEST_F(HudJourney, AnOfferThatCannotBeWatchedResumesTheRace) {
    StartRacing();
    Broker().OnOpenNitroAds.Raise();
    Game.RunSeconds(0.5);
    Game.Tap("Offer");  // The device is offline.
    // Longer than the 4 allowed for resuming below, which shows that the open notice holds the
    // pause and no timer ends it.
    Game.RunSeconds(5);
    EXPECT_TRUE(TimeSystem::IsPause()) << "while the player reads";
    Game.Tap("NoInternet/OkButton");
    Game.WaitUntil("the race to go on", [] { return !TimeSystem::IsPause(); }, 4);

    // With a network the same offer fails for another reason, so another notice appears; closing
    // it must resume the race as well.
    Device::SetNetworkReachability(Reachability::Lan);  // No ad has been loaded yet.
    Game.Tap("Offer");
    EXPECT_TRUE(TimeSystem::IsPause());
    Game.Tap("NoAds/OkButton");
    Game.WaitUntil("the race to go on", [] { return !TimeSystem::IsPause(); }, 4);
}

TEST_F(HudJourney, TheBackKeyClosesTheTopmostPopupAndLeavesAnAdvertAlone) {
    StartRacing();
    Game.PressBack();
    Game.RunSeconds(0.5);
    Game.Tap("HowToPlayButton");
    // Each press closes one layer: first the help, leaving the pause panel, then the panel itself,
    // after which the race goes on.
    Game.PressBack();
    EXPECT_FALSE(Driver::Visible("HowToPlay"));
    EXPECT_TRUE(Driver::Visible("PausePanel"));
    Game.PressBack();
    Game.WaitUntil("the race to go on", [] { return !TimeSystem::IsPause(); }, 4);

    // The event carries the function that pauses. While the advert's pause lasts, the back key
    // must not open the pause panel; after the matching resume it must do so again.
    Broker().OnNitroAdsPause.Raise(&TimeSystem::Pause);
    Game.PressBack();
    EXPECT_FALSE(Driver::Visible("PausePanel"));
    Broker().OnNitroAdsResume.Raise(false, &TimeSystem::Resume);
    Game.PressBack();
    EXPECT_TRUE(Driver::Visible("PausePanel"));
}

TEST_F(HudJourney, ATimeTrialsClockWarnsThenTurnsRed) {
    StartRacing(TimeTrial);
    Game.AllowError("The HUD's clock shows the time of the race.");  // It is put forward below.
    Scenes::Load("HudSpares", LoadMode::Additive);
    const auto clock = Scenes::FindByName("SpareClock");
    const float limit = Content::Load<FloatVariable>("RaceTimer")->Value();
    // Each check comes 0.8 seconds after the clock is set. 12 seconds left become 11.2, still
    // silent; 9 become 8.2, with the warning playing; 0.1 runs past the limit, where the sound
    // must have stopped.
    for (const auto& [secondsLeft, warns] : {std::pair(12.0f, false), {9.0f, true}, {0.1f, false}}) {
        RaceManager::Instance()->SetClockValue(limit - secondsLeft);
        Game.RunSeconds(0.8);
        EXPECT_EQ(clock->Find<AudioSource>()->IsPlaying(), warns) << secondsLeft;
    }
    // Little green is left in the text's colour once the time is up.
    EXPECT_LT(clock->Find<Text>()->GetColor().g, 0.4f);
}

TEST_F(HudJourney, LeavingEndsThePauseAndAsksForTheMenu) {
    StartRacing();
    std::vector<bool> requests;
    // Drops the existing listeners, so that the request is only recorded here and not acted on by
    // them.
    Broker().OnReturnMainMenu.RemoveAll();
    Broker().OnReturnMainMenu += [&](bool hasFinished) { requests.push_back(hasFinished); };
    Game.Tap("PauseButton");
    Game.Tap("LeaveButton");
    EXPECT_FALSE(TimeSystem::IsPause());
    // A single request is expected, with false because the race was left before its finish.
    EXPECT_THAT(requests, testing::ElementsAre(false));
}

TEST_F(HudJourney, TheSparePartsWorkOverARace) {
    StartRacing();
    Scenes::Load("HudSpares", LoadMode::Additive);
    Game.RunSeconds(1.1);
    EXPECT_EQ(Scenes::FindByName("Lifted")->GetTransform()->Position(),
              Scenes::FindByName("CloneRect")->GetTransform()->Position());

    const auto cooling = Scenes::Find<CooldownButton>()->Find<Button>();
    Game.Tap("COOL DOWN");
    EXPECT_FALSE(cooling->IsInteractable());
    Game.RunSeconds(0.6);
    EXPECT_TRUE(cooling->IsInteractable());

    Game.Tap("TUNING");
    // The word is no number and must leave x at 3; the 9 must not be taken as it is, since y has
    // to read 5. The distance of 25 is accepted unchanged.
    Scenes::FindByName("AngelRangeX")->Find<InputField>()->SetText("wide");
    Scenes::FindByName("AngelRangeY")->Find<InputField>()->SetText("9");
    Scenes::FindByName("SampleDistance")->Find<InputField>()->SetText("25");
    EXPECT_EQ(Car()->Find<VehicleSteerSupport>()->SampleDistance, 25);
    EXPECT_EQ(Car()->Find<VehicleSteerSupport>()->AngleRange, Vector2(3, 5));

    Game.Tap("OFFLINE");
    EXPECT_TRUE(Driver::Shows("The cable is out"));
}

}  // namespace
}  // namespace driver
