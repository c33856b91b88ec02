// The testers' tools for the network, at work in the game.

#include <sstream>

#include "data/config/shop_queries.h"
#include "data/device/combined_file.h"
#include "data/device/config.h"
#include "data/device/config_helper.h"
#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/records/shop/shop_cash.h"
#include "engine/content/bytes_asset.h"
#include "engine/content/content.h"
#include "engine/platform/files.h"
#include "engine/text/encoding.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "menu/shop/open.h"
#include "services/root/content_packs.h"
#include "standin/game_server.h"
#include "tests/driver/conductor.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/journeys/menu_journey.h"

namespace driver {
namespace {

// Works the testers' panel in the running game, through scripted keys and taps, and checks that
// its network tools have their effect. One test prepares two versions of the design on a local
// server, has the panel fetch the packed one, and looks for its price in the shop after a restart.
// The other runs a race between two conducted players and measures the ping and traffic of one of
// them as the tools are used. Builds without content packs skip both.
class TesterNetwork : public MenuJourney {
protected:
    template <class Root>
    static Shared<Root> Design(std::string_view file) {
        return ConfigHelper::ByteArrayToInstance<Shared<Root>>(New<Bytes>(Content::Load<BytesAsset>(file)->Data));
    }
    template <class Root>
    static Bytes JsonOf(const Shared<Root>& record) {
        return BytesOf(ConfigHelper::InstanceToJsonString(record));
    }
    // The pack still belongs to `design`, so changing it changes what `JsonOf(design)` writes.
    static Shared<ShopCashItem> FirstCashPack(const CarConfig& design) {
        for (const auto& tab : design.ShopCashLayout) {
            if (tab->Type == ShopCashTabType::CASH) return tab->ShopCashItems.First();
        }
        throw Failure("The design has no cash packs");
    }
};

TEST_F(TesterNetwork, APackedConfigurationCountsFromTheNextStart) {
    if (ContentPacks().empty()) GTEST_SKIP() << "This build has no tools";
    Game.StartServer(true);
    // The server asks for a version that the game was not built with. Its own copy has the old price.
    const auto design = Design<CarConfig>(Config::NameFileSharedData);
    design->VersionConfig->dataVersion = "nightly";
    // These bytes are made before the price changes below. Made after it, both copies would have
    // the new price and the test would prove nothing.
    Game.Server().Store().StoreUploadedFile(UploadFileType::ShareData, ProtobufSerializer::Serialize(design));
    const auto pack = FirstCashPack(*design);
    pack->Price->Gold = 7'531;
    // No sale, so that the shop shows the price as it stands.
    pack->SalePercent = 0;
    const auto files = Game.Options().Game.DataFolder / "server" / "files" / "tessaloon" / "Config" / "Nightly";
    Files::Write(files / "cheap.bin",
                 CombinedFile::Combine({JsonOf(design), JsonOf(Design<BattleConfig>(Config::NameFileBattleData)),
                                        JsonOf(Design<MetaFileCollection>(Config::NameFileMetaData))}));

    BeginWithAccount(Game, {.Level = 12, .Gold = 100, .Maps = 1});
    LaunchIntoMenu(Game);
    std::istringstream taps("key F12\nseconds 1\nscroll-to DownloadButton\ntap DownloadButton");
    RunScript(Game, taps, "panel");
    Game.WaitUntil("the notice", [] { return Driver::Shows("Dowload Config thành công"); });

    Game.Restart();
    LaunchIntoMenu(Game);
    ShowShopCashLayer({ShopCashTabType::CASH});
    Game.WaitUntil("the new price", [] { return Driver::Shows("7531") || Driver::Shows("7,531"); });
}

TEST(TesterNetworkInARace, WorsensItsConnectionAndCutsItOff) {
    if (ContentPacks().empty()) GTEST_SKIP() << "This build has no tools";
    Conductor conductor;
    conductor.AddPlayer("Ann");
    conductor.AddPlayer("Bob");
    // The steps below take about 32 s of play, all of which has to fit into the race.
    constexpr int Map = 0, Bots = 0, Laps = 5;
    conductor.StartMatch(Map, Bots, {"Ann", "Bob"}, Laps);
    for (const auto* const player : {"Ann", "Bob"}) conductor.Do(player, "play");
    conductor.Do("Ann", "wait-start");

    const auto ping = [&] { return ToNumber<double>(conductor.Do("Ann", "print-ping")); };
    // The third field is a running total, so the difference of two readings is what came in
    // between.
    const auto bytesIn5Seconds = [&] {
        const auto received = [&] {
            return ToNumber<double>(Strings::Split(conductor.Do("Ann", "print-traffic"), " ").at(2));
        };
        const double before = received();
        conductor.RunSeconds(5);
        return received() - before;
    };
    conductor.Do("Ann", "key F12");
    conductor.RunSeconds(1);
    conductor.Do("Ann", "scroll-to RaceNetwork");
    conductor.Do("Ann", "tap RaceNetwork");
    conductor.Do("Ann", "tap HideButton");
    conductor.RunSeconds(1);
    // The figures without any fault, against which the later ones are held.
    EXPECT_LT(ping(), 60);
    const double usualBytes = bytesIn5Seconds();

    conductor.Do("Ann", "expect-error \"DISCONNECTED BY TIMEOUT\"");
    conductor.Do("Ann", "tap FakeDisconnect");
    // The cut lasts for the 2.1 s between the two taps.
    conductor.RunSeconds(2.1);
    conductor.Do("Ann", "tap FakeDisconnect");
    conductor.RunSeconds(8);
    EXPECT_GT(bytesIn5Seconds(), 0.7 * usualBytes);  // The game has come back by itself.

    conductor.Do("Ann", "tap PackageLoss/Slider");  // Its middle is 30 %.
    // With 30 % lost, about 0.7 of the usual bytes remain; 0.85 leaves room for chance.
    EXPECT_LT(bytesIn5Seconds(), 0.85 * usualBytes);
    conductor.Do("Ann", "tap Latency/Slider");  // 150 ms each way.
    // Two ways add 300 ms to a ping that was under 60, so 250 is passed with room to spare once
    // the wait is over.
    conductor.RunSeconds(5);
    EXPECT_GT(ping(), 250);
}

}  // namespace
}  // namespace driver
