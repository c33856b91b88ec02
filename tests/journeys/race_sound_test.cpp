/*
 * Listens to the cars in a time trial, partly by recording the output and partly by asking the
 * audio sources. The pitch test takes a tenth of a second at a time from RecordEngine and lets
 * FiringRate follow it, so each reading depends on the one before. The other tests raise events or
 * call the sound managers, then look at whether sources play, are muted or went back to the pool.
 * OpenLoopback comes before the first recording.
 */
#include <cmath>
#include <numbers>

#include <gmock/gmock.h>

#include "engine/audio/sound_output.h"
#include "engine/content/content.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scene.h"
#include "race/audio/audio_manager.h"
#include "race/audio/skill_and_item_audio_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "tests/driver/race_run.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

constexpr float IdleRate = 33;  // Hertz, at 1000 rpm.

/// The frequency at which a stereo recording is strongest, near the last reading so as not to leap an octave.
float FiringRate(const std::vector<float>& recording, float lastRate) {
    std::pair<double, float> strongest;
    // Candidates run from three quarters to 1.3 times the last reading: after 100 Hz from 75 to
    // 130, which leaves out 50 and 200. None is below the idle rate.
    for (float hertz = std::max(lastRate * 0.75f, IdleRate); hertz <= lastRate * 1.3f; hertz += 2) {
        const double step = 2 * std::numbers::pi * hertz / SoundOutput::RecordingRate;
        double inPhase = 0;
        double quadrature = 0;
        for (std::size_t frame = 0; frame < recording.size() / 2; frame += 8) {
            // Cosine and sine together find a tone whatever its phase. One channel and every
            // eighth frame are used, while the angle still follows the true frame number.
            inPhase += recording[2 * frame] * std::cos(step * frame);
            quadrature += recording[2 * frame] * std::sin(step * frame);
        }
        strongest = std::max(strongest, {std::hypot(inPhase, quadrature), hertz});
    }
    return strongest.second;
}

class RaceSound : public testing::Test {
protected:
    RaceSound() {
        Log::SetLevel(LogLevel::Silent);
        constexpr int timeTrial = 5;  // No other car is about.
        EnterRace(Game, 0, timeTrial);
    }
    void TearDown() override { Game.Finish(); }

    /// The next tenth of a second, of the engine alone.
    std::vector<float> RecordEngine() {
        for (const auto& source : Scenes::FindAll<AudioSource>())
            source->SetMuted(!source->IsLooping() || source->Name() != "Engine");
        Game.RunSeconds(0.1);
        return SoundOutput::Record(0.1);
    }

    static int PlacedSources(Inactive inactive) {
        return static_cast<int>(Scenes::FindAllByName("PlacedSource", inactive).size());
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

TEST_F(RaceSound, TheEnginesPitchRisesAndDropsAtTheShiftsAndAPauseSilencesIt) {
    WaitForStartSignal(Game);
    SoundOutput::OpenLoopback();
    constexpr float clearChange = 12;
    int shifts = 0;
    bool isRising = true;
    float rate = IdleRate;
    float turningPoint = 0;
    for (int tenth = 0; tenth < 50; ++tenth) {
        rate = FiringRate(RecordEngine(), rate);
        // A turn counts only beyond 12 Hz, so small wavering is ignored. After a peak of 180 a
        // reading of 170 changes nothing, and 165 begins a fall; from that low it takes more than
        // 177 to rise again, and that rise is counted as the shift.
        if (isRising ? rate < turningPoint - clearChange : rate > turningPoint + clearChange) {
            isRising = !isRising;
            shifts += isRising;
        }
        turningPoint = isRising ? std::max(turningPoint, rate) : std::min(turningPoint, rate);
    }
    EXPECT_THAT(shifts, testing::AllOf(testing::Ge(2), testing::Le(5)));
    EXPECT_GT(turningPoint, 150);

    AudioManager::Instance()->SetActiveAllSound(false);
    // This first tenth is thrown away, so only the next has to be silent. RecordEngine takes the
    // mute off the engine each time, and the silence has to hold in spite of that.
    RecordEngine();
    EXPECT_LT(std::ranges::max(RecordEngine()), 0.001f);
    AudioManager::Instance()->SetActiveAllSound(true);
    EXPECT_GT(std::ranges::max(RecordEngine()), 0.01f);
}

TEST_F(RaceSound, OnlyARaceOnThisDeviceAloneCanSilenceItsCars) {
    const auto isMuted = [] {
        return Player::CurrentCar()->FindDescendant("PavementSound")->Find<AudioSource>()->IsMuted();
    };
    // PvPAudio is tried first, while nothing is muted: the call that silences the cars of PvEAudio
    // must leave them sounding here.
    PvPAudio().Setup(false);
    EXPECT_FALSE(isMuted());
    PvEAudio cars;
    cars.Setup(false);
    EXPECT_TRUE(isMuted());
    cars.Setup(true);
    EXPECT_FALSE(isMuted());
}

TEST_F(RaceSound, AStormCracklesForAsLongAsItsSparksShowAndAnItemHumsWhenItAppears) {
    const auto car = Player::CurrentCar();
    const auto crackle = car->FindDescendant("ElectricEffectAudio")->Find<AudioSource>();
    car->OnPlayStormEffect.Raise(true, 2);
    Game.RunSeconds(1.5);
    EXPECT_TRUE(crackle->IsPlaying());
    car->OnPlayStormEffect.Raise(false, 2);
    EXPECT_FALSE(crackle->IsPlaying());

    const auto item = Instantiate(Content::Load<SceneObject>("gallery/HummingItem"), car);
    EXPECT_EQ(item->FindInChildren<AudioSource>()->Clip(), crackle->Clip());
}

TEST_F(RaceSound, SourcesGoBackToThePoolAlsoWhenASoundEndsDuringItsStart) {
    const auto manager = SkillAndItemAudioManager::Instance();
    const auto car = Player::CurrentCar()->GetTransform();
    const int playingBefore = PlacedSources(Inactive::Skip);
    const int madeBefore = PlacedSources(Inactive::Include);
    for (int round = 0; round < 3; ++round) {
        manager->PlaySound3D(Content::Load<AudioClip>("bump_dull"), {}, car);
        GamePlaySoundManager::Instance()->PlayOneShotFx(Content::Load<AudioClip>("bump_dull"), {}, true);
        const auto source = manager->GetAudioSource(car);
        manager->StartPlayAbilitySoundSAndL(source, Ability::Identity::Magnet);
        // The end sound follows the start with no time run in between, so it meets a source whose
        // start is not over.
        manager->StartPlayAbilityEndSound(source, Ability::Identity::Magnet);
        Game.RunSeconds(1);
        EXPECT_NE(source->Clip(), Content::Load<AudioClip>("hum_deep"));
    }
    EXPECT_LE(PlacedSources(Inactive::Skip), playingBefore);
    // The rounds ask for a sound or a source nine times, yet may add three sources at most, so
    // later rounds have to reuse what earlier ones gave back.
    EXPECT_LE(PlacedSources(Inactive::Include), madeBefore + 3);
}

}  // namespace
}  // namespace driver
