/*
 * Checks how sound settings, game events and widgets reach the mixer groups and the audio sources.
 * Events raised on the broker or calls to SoundManager go in; levels in decibels, the state of the
 * music source or recorded samples come out. Music and effects play on two named sources, which
 * Music and TapSounds look up. Most checks need a few frames to run first, because the manager
 * picks new music as frames pass.
 */
#include "common/events/static_event_broker.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "engine/audio/sound_output.h"
#include "services/sound/sound_manager.h"
#include "services/user/user_data.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace services {
namespace {

class Sound : public test::WithRoot<test::GuiTest> {
protected:
    static Weak<AudioMixerGroup> Group(std::string_view name) {
        return Content::Load<AudioMixer>("mixer")->Group(name);
    }
    static Weak<AudioClip> Clip(std::string_view key) { return Content::Load<AudioClip>(key); }
    static Weak<AudioSource> Music() { return Named<AudioSource>("bgMusicSource"); }

    bool TapSounds(std::string_view name) {
        const auto effects = Named<AudioSource>("fxMusicSource");
        // Silences the effects first, so that a sound playing afterwards comes from this tap.
        effects->Stop();
        Tap(AreaOf(name).Center());
        return effects->IsPlaying();
    }
};

TEST_F(Sound, LevelsFollowTheSlidersAndTheStoredSettings) {
    Broker().OnChangeSound.Raise(1);
    // -3.10 decibels is a gain of about 0.7, so the slider's maximum stays below the clip's own
    // level.
    EXPECT_NEAR(Group("Sound")->Level(), -3.10, 0.01);

    UserData::SetSound(0);
    UserData::SetSoundFx(0.25f);
    RestartGame();
    // Zero has no value in decibels, so -100 stands for silence.
    EXPECT_EQ(Group("Sound")->Level(), -100);
    // -6.02 decibels halves the signal and 6.02 doubles it.
    EXPECT_NEAR(Group("SoundFx")->Level(), -6.02, 0.01);
    EXPECT_NEAR(Group("MainSound")->Level(), 6.02, 0.01);
}

TEST_F(Sound, TheMusicIsHeardAtFullVolumeWithoutClippingAndNotAtZero) {
    const auto peakOfNext = [&](int frames) {
        float peak = 0;
        for (int frame = 0; frame < frames; ++frame) {
            RunFrames();
            // Records one frame's worth of sound per frame and keeps the largest absolute sample.
            for (const float sample : SoundOutput::Record(FrameSeconds)) peak = std::max(peak, std::abs(sample));
        }
        return peak;
    };
    SoundOutput::OpenLoopback();
    Broker().OnChangeSound.Raise(1);
    Broker().OnCompleteLoadingMainMenu.Raise();
    const float peak = peakOfNext(120);
    // A peak above 1 would clip; one below 0.05 would mean that hardly any music is heard.
    EXPECT_THAT(peak, testing::AllOf(testing::Gt(0.05f), testing::Le(1)));

    Broker().OnChangeSound.Raise(0);
    // The result is discarded: these frames give the sound time to die away before silence is
    // measured.
    peakOfNext(5);
    EXPECT_LT(peakOfNext(10), 0.001f);
}

TEST_F(Sound, TheOnlyPieceOfAPlaylistLoopsWithoutAGap) {
    SoundManager::PlayRandomBGM({Clip("ui_coin")});
    RunFrames(2);
    for (int frame = 0; frame < 100; ++frame) {
        // Checked on every frame, so a single silent frame where the clip starts over would fail.
        EXPECT_TRUE(Music()->IsPlaying());
        RunFrames();
    }
}

TEST_F(Sound, OnAFirstRunTheLevelsWaitForTheDesign) {
    Restart();
    MountBuiltContent();
    CreatePersistentRoot(RootLayer::Services);
    // The services run for a few frames while no design is installed, and must pick up the levels
    // once it arrives.
    RunFrames(3);
    test::InstallSampleDesign();
    UserData::SettingData()->Sound = 0;
    RunFrames(2);
    EXPECT_EQ(Group("Sound")->Level(), -100);
}

TEST_F(Sound, StoppedTimeMutesTheRaceAndSlowTimeLowersItsPitch) {
    SoundManager::Instance()->SetSpeedAudioGroup(SoundMixerGroup::SoundFxInGame, 0);
    // Muting twice must not lose the normal level: it has to be back at 0 below.
    SoundManager::Instance()->SetSpeedAudioGroup(SoundMixerGroup::SoundFxInGame, 0);
    EXPECT_EQ(Group("SoundFxInGame")->Level(), -100);
    SoundManager::Instance()->SetSpeedAudioGroup(SoundMixerGroup::SoundFxInGame, 0.5f);
    EXPECT_EQ(Group("SoundFxInGame")->Level(), 0);
    // Pitch falls less than speed does: half speed gives 0.75, midway between 0.5 and the normal
    // 1.
    EXPECT_EQ(Group("SoundFxInGame")->Pitch(), 0.75f);
}

TEST_F(Sound, APlaylistPlaysEveryClipOnceAPassEvenAfterALoopedOne) {
    const List<Weak<AudioClip>> clips{Clip("ui_confirm"), Clip("ui_coin"), Clip("ui_error")};
    // Leaves the music source looping, a state that the playlist has to undo or its first clip
    // would never end.
    SoundManager::PlaySound({.soundType = SoundType::BackgroundMusic, .Clip = Clip("music_menu")});
    SoundManager::PlayRandomBGM(clips);
    for (int pass = 0; pass < 3; ++pass) {
        std::vector<Weak<AudioClip>> played;
        while (played.size() < 3) {
            RunFrames();
            ASSERT_FALSE(Music()->IsLooping());
            played.push_back(Music()->Clip());
            // Ends the clip early, so that the next frame moves on to the next one.
            Music()->Stop();
        }
        // The order within a pass is free, but no clip may repeat before the others have played.
        EXPECT_THAT(played, testing::UnorderedElementsAreArray(clips.Items()));
    }
}

TEST_F(Sound, TheRacesMusicEndsWithItsResultsAndTheMenusIsNotStartedTwice) {
    Broker().OnCompleteLoadingMatch.Raise();
    RunFrames();
    EXPECT_THAT(Music()->Clip()->Name(), testing::StartsWith("music_race"));
    Broker().OnSetBoolEndGameUI.Raise(true);
    RunFrames(3);
    EXPECT_FALSE(Music()->IsPlaying());
    // Hiding the results must not bring the race's music back.
    Broker().OnSetBoolEndGameUI.Raise(false);
    RunFrames(3);
    EXPECT_FALSE(Music()->IsPlaying());

    Broker().OnQuitShowroom.Raise();
    RunSeconds(1);
    Broker().OnCompleteLoadingMainMenu.Raise();
    RunFrames();
    EXPECT_EQ(Music()->Clip(), Clip("music_menu"));
    // The menu music began a second ago, when the showroom was left. A position near 0 would mean
    // that the second event had restarted it.
    EXPECT_GT(Music()->Position(), 0.9f);
}

TEST_F(Sound, TheMusicStaysDuckedUntilTheLastJingleHasEnded) {
    UserData::SetSound(1);
    const auto jingle = Clip("ui_reward");
    SoundManager::Instance()->PlaySpecialSound(jingle, 0.1f);
    RunSeconds(jingle->Length() / 2);
    SoundManager::Instance()->PlaySpecialSound(jingle, 0.1f);
    // The second jingle began halfway through the first, so the first is over by now and the
    // second has 0.05 seconds left.
    RunSeconds(jingle->Length() - 0.05);
    // Ducking to 0.1 takes off 20 decibels: -3.10 becomes -23.10. Had the first jingle's end
    // restored the music, this would read -3.10.
    EXPECT_NEAR(Group("Sound")->Level(), -23.10, 0.01);
    EXPECT_EQ(Group("SpecialSound")->Level(), 0);

    RunSeconds(0.7);
    EXPECT_NEAR(Group("Sound")->Level(), -3.10, 0.01);
    EXPECT_EQ(Group("SpecialSound")->Level(), -100);
}

TEST_F(Sound, WidgetsSoundOnATapOnlyWhenTheirControlWorks) {
    ShowScreen(R"(
column: 16
children:
  - {name: Live, height: 120, button: true, SoundUIElement: {Sound: {soundType: Button, Clip: ui_confirm}}}
  - {name: Dead, height: 120, Button: {interactable: false}, SoundUIElement: {Sound: {soundType: Button, Clip: ui_confirm}}}
  - {name: Player, height: 120, button: true, ButtonAudioPlayer: {clip: ui_confirm}}
  - {name: Switch, height: 120, Toggle: {}, SoundToggleElement: {OnSound: {Clip: ui_confirm}}}
)");
    EXPECT_TRUE(TapSounds("Live"));
    EXPECT_FALSE(TapSounds("Dead"));
    EXPECT_TRUE(TapSounds("Player"));
    EXPECT_TRUE(TapSounds("Switch"));
    // The second tap switches it off, and the sound belongs to switching on.
    EXPECT_FALSE(TapSounds("Switch"));
}

}  // namespace
}  // namespace services
