#include "tests/driver/hands.h"

#include "data/records/player/player_data.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/screen_reader.h"
#include "engine/scene/scene.h"
#include "net/store/player.h"
#include "race/session/game_play_manager.h"
#include "race/tutorial/overlays/prompts.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_run.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

constexpr double SecondsBetweenTaps = 1;

/// Where to tap to get rid of what lies over the menu and has no hand.
std::optional<Vector2> WayOn() {
    for (const auto* const button :
         {"ButtonNoThanks", "FlipCardsButton", "TabToContinuteButton", "PopupCarRewardLayer/OkButton",
          "PopupRewardTutorialLayer/OkBtn", "PopupRewardLayer/OkBtn", "Reward/ClaimButton", "DownloadBtn",
          "DownloadSuccessBtn", "PopupNoInternetLayer/RetryBtn", "RatingLayer/LaterButton",
          "DailyGiftLayer/ClaimObject", "DailyGiftLayer/CloseButton", "DailyQuestLayer/CloseButton"}) {
        if (const auto place = ScreenReader::PressPoint(Driver::Visible(button))) return place;
    }
    return {};
}

const CommandSet handCommands{
    {"follow-hands", "SECONDS",
     "tap only where a tutorial's hand points, and popups away, until for so long there is neither",
     [](Driver& driver, Words& words) { FollowHands(driver, words.Number()); }},
    {"reach-level", "LEVEL", "the same, with campaign races in between, until the player has that level",
     [](Driver& driver, Words& words) { ReachLevel(driver, static_cast<int>(words.Number())); }},
};

}  // namespace

std::optional<Vector2> PlaceOfHand() {
    for (const auto& hand : Scenes::FindAll<TapHandAnimation>()) {
        if (ScreenReader::VisibleArea(hand->GetObject())) return RectTransform::Of(hand)->ScreenRect().Center();
    }
    return {};
}

void FollowHands(Driver& driver, double quietSeconds, int mostHands) {
    constexpr int MostHandsEver = 50;
    int hands = 0;
    for (double quiet = 0; quiet < quietSeconds && !GamePlayManager::Instance();) {
        auto place = WayOn();
        if (!place) {
            place = PlaceOfHand();
            if (place && hands == mostHands) {
                driver.RunSeconds(2 * SecondsBetweenTaps);  // Something may still be opening above it.
                if (!WayOn()) return;
                continue;
            }
            if (place) ++hands;
            if (hands > MostHandsEver) throw Failure("A hand points at something that leads nowhere");
        }
        if (place) driver.Hold(*place, 0);
        quiet = place ? 0 : quiet + SecondsBetweenTaps;
        driver.RunSeconds(SecondsBetweenTaps);
    }
}

namespace {

/// Back to a screen with the bottom bar, and from there into the next campaign race.
void StartCampaignRace(Driver& driver) {
    for (const auto* const back : {"ExitButton", "BackButton", "ExitButton"}) {
        if (const auto place = ScreenReader::PressPoint(Driver::Visible(back))) driver.Hold(*place, 0);
        driver.RunSeconds(SecondsBetweenTaps);
    }
    for (const auto* const button : {"Campaign", "StartMapButton"}) driver.Tap(button);
    driver.RunSeconds(SecondsBetweenTaps);
    driver.Tap(Driver::Visible("ReplayButton") ? "ReplayButton" : "PlayButton");
    driver.RunSeconds(SecondsBetweenTaps);
    if (Driver::Visible("AnywayButton")) driver.Tap("AnywayButton");  // The car may be weak by now.
}

}  // namespace

void ReachLevel(Driver& driver, int level) {
    constexpr double QuietSeconds = 6;
    for (FollowHands(driver, QuietSeconds);
         GamePlayManager::Instance() || DataManagerStatic::PlayerData()->Level < level;
         FollowHands(driver, QuietSeconds)) {
        const bool isSearching = Driver::Shows("Starts in:");  // For a ranked race, to which the last hand has led.
        if (!GamePlayManager::Instance() && !isSearching) StartCampaignRace(driver);
        WaitForRace(driver);
        driver.WaitUntil("a view of the race", [] { return !Driver::Visible("LoadingScreen"); });
        if (!FinishRace(driver, {.Play = true}).Finished) throw Failure("The race did not finish");
        ReadResults(driver);
        driver.WaitUntil("the menu", IsInMenu);
    }
}

}  // namespace driver
