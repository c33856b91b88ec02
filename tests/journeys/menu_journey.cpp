#include "tests/journeys/menu_journey.h"

#include "data/device/config.h"
#include "engine/content/content.h"
#include "engine/gui/controls/control.h"
#include "engine/gui/text/text.h"
#include "net/store/player.h"
#include "services/ads/admob_manager.h"
#include "standin/game_server.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_run.h"

namespace driver {

MenuJourney::MenuJourney() {
    Log::SetLevel(LogLevel::Silent);
}

void MenuJourney::Begin(const AccountWishes& wishes, const std::function<void(standin::Account&)>& change) {
    BeginWithAccount(Game, wishes);
    if (change) {
        Game.Server().InstallDesign();
        auto& store = Game.Server().Store();
        const auto account = store.Load(store.AccountsOf(Config::Current().DeviceId).front());
        change(*account);
        store.Save(account);
        Game.Restart();
    }
    LaunchIntoMenu(Game);
}

void MenuJourney::ChangeOnServer(const std::function<void(standin::Account&)>& change) {
    const auto account = Game.Server().Store().Load(DataManagerStatic::AccountID());
    change(*account);
    Game.Server().Store().Save(account);
}

void MenuJourney::RestartAndAgree() {
    ExpectAgreement(Game);
    Game.Restart();
    LaunchIntoMenu(Game);
    ExpectAgreement(Game);
}

void MenuJourney::Go(std::initializer_list<std::string_view> targets) {
    for (const auto target : targets) {
        Game.Tap(target);
        Game.RunSeconds(1);
    }
}

void MenuJourney::TapTwice(std::string_view target) {
    const auto place = Game.PlaceOf(target);
    Game.Hold(place, 0);
    Game.Hold(place, 0);
}

void MenuJourney::WatchAd(std::string_view button, bool toItsEnd) {
    Game.WaitUntil("an ad", [] { return AdmobManager::Instance()->RewardVideoIsLoaded(); });
    Go({button, "WatchAd"});
    if (!toItsEnd) Go({"CloseAd"});
    Game.RunSeconds(4);
}

Shared<VehicleInformation> MenuJourney::RaceWithShownCar() {
    Go({"PlayButton"});
    for (const auto* const anyway : {"ContinueButton", "AnywayButton"}) {
        if (Driver::Visible(anyway)) Go({anyway});
    }
    WaitForRace(Game);
    return Content::Load<RaceInformation>("RaceInformation")->VehicleInfos.First();
}

PlayerData& MenuJourney::Player() {
    return *DataManagerStatic::PlayerData();
}

std::string MenuJourney::TextOf(std::string_view target) {
    const auto object = Driver::Visible(target);
    if (!object) throw Failure(fmt::format("'{}' does not show", target));
    return object->Find<Text>()->GetText();
}

bool MenuJourney::CanPress(std::string_view target) {
    const auto object = Driver::Visible(target);
    return object && object->Find<Control>()->AcceptsInput();
}

}  // namespace driver
