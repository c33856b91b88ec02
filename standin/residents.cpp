#include "standin/residents.h"

#include <array>
#include <numeric>

#include <fmt/core.h>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/customisation_queries.h"
#include "data/config/profile_queries.h"
#include "data/config/rank_queries.h"
#include "data/config/shop_queries.h"
#include "data/config/showroom_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/records/combat/combat_info.h"
#include "data/records/rank/player_rank.h"
#include "data/records/social/emote.h"
#include "data/records/values/identifi_data.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/showroom/income.h"
#include "data/rules/showroom/slots.h"
#include "engine/math/random.h"
#include "standin/relations.h"
#include "standin/showroom/ranking.h"
#include "standin/showroom/showrooms.h"
#include "standin/social/small_talk.h"

namespace standin::Residents {
namespace {

constexpr std::uint64_t Seed = 20240501;
constexpr std::array<const char*, Count> Names{
    "Marisol",    "TurboTim",     "kaito.k",      "Nightjar",    "Lena.B",      "OldSchool77", "Pepperoni",
    "ZoomZara",   "Gasket",       "driftqueen",   "MrMustard",   "Anh Tuan",    "Sparkplug",   "Vroomhilda",
    "Lucas M",    "redline.rob",  "Falcao",       "CoffeeFirst", "Yuki",        "BumperCarl",  "HairpinHanna",
    "slowpoke",   "Okonkwo",      "Ines",         "PitLaneDave", "MangoRacer",  "Freya",       "TwoLapsDown",
    "Thiago",     "Noodle",       "RainTyres",    "Mika H.",     "Sunny Side",  "GhostShift",  "Beatriz",
    "Wrench",     "lil.piston",   "Amara",        "CaptainKerb", "Jojo",        "Minh Anh",    "TofuExpress",
    "Dieter",     "ApexPredator", "Camille",      "oversteerio", "Grandma Flo", "Rafael",      "Kerosene",
    "Petra",      "BananaPeel",   "Haruto",       "NoBrakes",    "Siobhan",     "Chicane",     "el.rapido",
    "Wendy W",    "Torque",       "SundayDriver", "Aiko",        "Bolt",        "Gustavo",     "QuietStorm",
    "Maja",       "HotLap",       "Paulo",        "Linh",        "MidnightOil", "Esther",      "dustdevil",
    "Klaus",      "Skidmark",     "Valentina",    "Gearhead42",  "Sam I Am",    "Roxanne",     "LeftLane",
    "Hugo",       "Tumbleweed",   "Naomi",        "CrashTest",   "Priya",       "JustOneMore", "Bruno",
    "Slipstream", "Elodie",       "Ziggy",        "Hans-Peter",  "MissMolly",   "Overtaker",   "Quang",
    "Firefly",    "Nico",         "BlueFlag",     "Tamsin",      "Diesel Dan",  "Sakura",      "PolePosition",
    "Otto",       "wheelie.nice", "Carmen",       "Kiwi",        "Mo",          "FastForward", "Agnes",
    "Rocketbean", "Leandro",      "GravelTrap",   "Joanna",      "Pixel",       "Ravi",        "LastMinute",
    "Greta",      "Cannonball",   "Duc",          "HoldMyTea",   "Aurelie",     "Maximus",     "Robin",
    "FinishLine"};

constexpr std::array Descriptions{
    "",
    "Here for the drifts.",
    "I brake for cats.",
    "Pickups only. Change my mind.",
    "Looking for a friendly race in the evenings.",
    "My other car is also virtual.",
    "Trading spoilers, ask me!",
    "Still looking for the last blueprint.",
    "Rain or shine, full throttle.",
    "One more race, then dinner.",
    "Never trust a shortcut.",
    "The shield is for decoration.",
    "Collects rims.",
    "Slow in, fast out.",
    "If you can read this, you are too close.",
};

template <class Items>
auto PickFrom(const Items& items, RandomGenerator& random) {
    return items[random.Range(0, static_cast<int>(std::size(items)))];
}

/// One of the finishes that fit the car: an id is the car's, then two digits.
int PickFinish(const List<int>& ids, int carId, RandomGenerator& random) {
    constexpr int idsOfACar = 100;
    const auto fitting = ids.Where([&](int id) { return id / idsOfACar == carId; });
    return fitting.IsEmpty() ? -1 : PickFrom(fitting, random);
}

/// Works out one resident. `_skill` runs from 0 to 1, and what they have and have done follows it.
class Resident {
public:
    explicit Resident(int number)
        : _random(Seed + number), _skill((number % RankCount() + _random.Value()) / float(RankCount())) {
        _account = Account::Create(IdOf(number), {InstanceId()});
        _account->Player->NickName = Names[number];
        _rank = 1 + number % RankCount();
    }

    Shared<Account> Make() {
        Introduce();
        FillGarage();
        RaceTheCampaign();
        TakeRank();
        FurnishShowRoom();
        Rules::RefreshUnlockStatus(_account->Player);
        return _account;
    }

private:
    static int RankCount() { return ConfigData::GetRankTypeConverters().Count(); }

    String InstanceId() { return fmt::format("resident-{:016x}", _random.NextBits()); }

    /// From `least` for the newest player to `most` for the best, give or take a tenth.
    int Grown(int least, int most) {
        const float share = Math::Clamp01(_skill + _random.Range(-0.1f, 0.1f));
        return Math::RoundToInt(Math::Lerp(float(least), float(most), share));
    }

    void Introduce() {
        auto& player = *_account->Player;
        const auto isFree = [](const auto& item) { return item->CarId == 0 && item->RankId == 0; };
        player.Level = Grown(ConfigData::GetRequestUnlockSell()->Level, 28);  // All of them trade.
        player.AvatarId = PickFrom(ConfigData::GetAllAvatarIdentifiData().Where(isFree), _random)->Id;
        player.BorderId = PickFrom(ConfigData::GetAllBorderIdentifiData().Where(isFree), _random)->Id;
        player.RegionID = PickFrom(ConfigData::GetAllRegionIdentifiData(), _random)->Id;
        player.OwnedAvatar.Add(player.AvatarId);
        player.OwnedBorder.Add(player.BorderId);
        player.Cash = Grown(500, 40000);
        player.Gold = Grown(20, 900);
        player.HasCompletedTutorialOne = player.HasCompletedTutorialSecone = true;

        auto emotes = ConfigData::GetAllEmotes().Select(&Emote::Id);
        player.OwnedEmoteIDs = emotes.Copy();
        _random.Shuffle(emotes);
        constexpr int quickChatSlots = 4;
        player.EquipedEmoteIDs = emotes.Slice(0, quickChatSlots);
        _account->Profile->Description = PickFrom(Descriptions, _random);
    }

    void FillGarage() {
        const int bestTier = Grown(1, 3), carCount = Grown(1, 7);
        auto designs = ConfigData::GetCars().Where([&](const auto& car) { return car->TierId <= bestTier; });
        _random.Shuffle(designs);
        for (const auto& design : designs) {
            if (_account->Player->CarDatas.Count() >= carCount) break;
            if (design->Id == ConfigData::GetCarDefaultId()) continue;
            const auto car = CarHelper::CreateCarData(*design, Quality::Common, InstanceId());
            car->IndexMaxValue =
                New<CarBaseIndex>({_random.Value(), _random.Value(), _random.Value(), _random.Value()});
            _account->AddCar(*car);
        }

        const auto cars = _account->Player->CarDatas;
        for (const auto& car : cars) Dress(*car);
        const auto tierOf = [](const auto& car) { return ConfigData::GetCarById(car->Id)->TierId; };
        Rules::RaceWith(*_account->Player, cars.OrderByDescending(tierOf).First());
    }

    void Dress(CarData& car) {
        const auto design = ConfigData::GetCarById(car.Id);
        car.Level = std::clamp(Grown(1, design->LevelMaxUpgrade()), 1, design->LevelMaxUpgrade());
        car.BodySurfaceId = PickFinish(ConfigData::GetBodySurfaceIds(), car.Id, _random);
        if (_random.Value() < 0.5f) car.DecalId = PickFinish(ConfigData::GetDecalIds(), car.Id, _random);

        const auto accessories = ConfigData::GetAccessoryByCarId(car.Id);
        for (const auto& slot : design->SlotCarParts) {
            if (car.Level < slot->LevelUnlock || _random.Value() > 0.4f + 0.6f * _skill) continue;
            const auto quality = static_cast<Quality>(std::clamp(Grown(0, 4), 1, 4));
            const auto fits = [&](const auto& each) { return each->Type == slot->Type && each->Quality == quality; };
            if (const auto accessory = accessories.Find(fits)) Fit(car, *accessory);
        }
    }

    /// Fits the part to the car, unless that would overload it.
    void Fit(const CarData& car, const Accessory& design) {
        const auto worn = _account->Player->AccessoryDatas.Where(
            [&](const auto& each) { return each->carDataEquipId == car.InstanceID; });
        const auto part = New<AccessoryData>({.instanceId = InstanceId(),
                                              .itemId = design.Id,
                                              .level = 1,
                                              .speed = _random.Value(),
                                              .acceleration = _random.Value(),
                                              .durable = _random.Value(),
                                              .nitro = _random.Value(),
                                              .carDataEquipId = car.InstanceID,
                                              .carDefaultId = car.Id,
                                              .combatItemId = _random.Range(1, 4),
                                              .Type = design.Type,
                                              .Quality = design.Quality});
        auto all = worn.Copy();
        all.Add(part);
        if (!TUtilitis::CheckOverPayload(New<CarData>(car), all)) _account->AddAccessory(*part);
    }

    void RaceTheCampaign() {
        auto& player = *_account->Player;
        const int stages = Grown(1, ConfigData::GetMatchNumber(ConfigData::GetTotalMap(), 0));
        player.CampaignProcess = List<Shared<MapProcessData>>::New();
        for (int stage = 0, map = 0; stage < stages && map < ConfigData::GetTotalMap(); ++map) {
            const auto progress = New<MapProcessData>();
            for (int level = 0; level < ConfigData::GetMaxMatchOnMap(map) && stage < stages; ++level, ++stage) {
                progress->MatchProcessData.Add(New<MatchProcessData>({.TotalMissionComplete = _random.Range(1, 4),
                                                                      .RaceTime = _random.Range(58.0f, 95.0f),
                                                                      .RaceResultValue = 1,
                                                                      .NumberTimesPlayed = _random.Range(1, 5)}));
            }
            player.CampaignProcess.Add(progress);
        }

        player.TotalRaceFinished = stages * _random.Range(2, 6);
        player.TotalPvPRaceFinished = Grown(0, 400);
        player.RaceDistance = player.TotalRaceFinished * 3.2f;
        player.TotalSecondPlayed = player.TotalInGameSeconds = player.TotalRaceFinished * 190;

        auto& profile = *_account->Profile;
        const auto now = DateTime::UtcNow();
        profile.RegisteredDate = now - TimeSpan::FromDays(Grown(3, 400));
        profile.lastActivity = now - TimeSpan::FromHours(_random.Range(0, 72));
        profile.timePlayed = static_cast<int>(player.TotalSecondPlayed);
        profile.FirstPlaceCount = player.TotalRaceFinished / 2;
        profile.PvPFirstPlaceCount = player.TotalPvPRaceFinished / 4;
        for (const auto& car : player.CarDatas) profile.FavoriteCars.GetOrAdd(car->InstanceID) = _random.Range(1, 60);
    }

    /// Gives the resident a score somewhere within the rank.
    void TakeRank() {
        const auto bounds = ConfigData::GetRankPointRangeById(_rank);
        const int score = Math::RoundToInt(Math::Lerp(bounds.x, std::max(bounds.x, bounds.y - 1), _random.Value()));
        _account->Player->PlayerRank = New<PlayerRank>(
            {.BestRankType = _rank, .BestRankScore = score, .CurrentRankType = _rank, .CurrentRankScore = score});
        _account->Player->PvPRankData = New<PVPRankData>({.RankScore = score});
    }

    /// Puts the resident's cars into the showroom, spread over its floors.
    void FurnishShowRoom() {
        auto& showRoom = *ShowRooms::Of(*_account);
        const auto design = ConfigData::GetShowRoomConfig();
        const int highest = design->ShowRoomlevels.Count() - 1;
        showRoom.Level = std::clamp(Grown(0, highest), 0, highest);
        showRoom.ShowRoomFloor =
            design->ShowRoomFloors.Count([&](const auto& floor) { return floor->UnlockLevel <= showRoom.Level; });
        showRoom.FirstTimeEnter = false;
        showRoom.CharacterData = New<ShowRoomCharacterData>({_random.Value() < 0.5f ? SexType::Male : SexType::Female});
        showRoom.OpenShowRoomDay = _account->Profile->RegisteredDate.AddDays(1);

        auto& slots = showRoom.ShowRoomCarSlots;
        const auto& level = *design->ShowRoomlevels[showRoom.Level];
        for (int id = slots.Count(); id < level.MaxSlot; ++id)
            slots.Add(New<ShowRoomSlot>({.Id = id, .State = ShowRoomSlotState::Unlocked}));
        const auto inTurn = slots.OrderBy([](const auto& slot) { return slot->Id % Rules::ShowRoomSlotsPerFloor; });
        const auto& cars = _account->Player->CarDatas;
        for (int place = 0; place < std::min(cars.Count(), inTurn.Count()); ++place)
            PutOnShow(*cars[place], *inTurn[place], level);
        ShowRooms::CountPoints(*_account);
    }

    void PutOnShow(const CarData& car, ShowRoomSlot& slot, const ShowRoomlevel& level) {
        const auto since = DateTime::UtcNow() - TimeSpan::FromMinutes(_random.Value() * level.MaxShowOffTime);
        slot.State = ShowRoomSlotState::Actived;
        slot.StartActiveTime = Rules::ToUnixMilliseconds(since);
        slot.Data = New<ShowRoomItemData>(
            {.Type = ShowRoomItemType::Car, .InstanceId = car.InstanceID, .TimeStartShowOff = since});
        const int earned = Rules::ShowRoomCoinPerPeriod(Rules::ShowRoomCoinPerHour(car), level) * _random.Range(1, 40);
        _account->ShowRoom->EarnCoinByItems.Add(New<ShowRoomEarnCoin>({car.InstanceID, earned}));
    }

    RandomGenerator _random;
    float _skill;
    int _rank = 1;
    Shared<Account> _account;
};

const auto TimeToThink = TimeSpan::FromSeconds(20);

void Answer(Database& database, const Relations::Requests& requests) {
    if (requests.empty()) return;
    constexpr int oneInSilent = 8;
    const auto residents = All(database);
    for (const auto& [asking, asked] : requests) {
        if (!residents.contains(asked) || asked.back() % oneInSilent == 0) continue;
        try {
            Relations::Accept(database, asked, asking);
        } catch (const Refusal&) {
            Relations::End(database, asked, asking);  // One of them has no room for another friend.
        }
    }
}

/// Fills the table of residents in a database from before there was one, when only an account's id told. An account
/// that a device plays is none.
void NoteThoseOfBefore(Database& database) {
    for (int number = 0; number < Count; ++number) {
        database.Run(R"(INSERT OR IGNORE INTO residents (account)
            SELECT id FROM accounts WHERE id = ?1 AND NOT EXISTS (SELECT * FROM links WHERE account = ?1))",
                     {IdOf(number).Str()});
    }
}

}  // namespace

String IdOf(int number) {
    return fmt::format("resident-{:03}", number + 1);
}

std::set<std::string> All(Database& database) {
    std::set<std::string> ids;
    for (auto& row : database.Run("SELECT account FROM residents")) ids.insert(std::move(row.front()));
    return ids;
}

void MoveIn(Database& database) {
    if (database.Load(IdOf(0).Str())) return NoteThoseOfBefore(database);
    std::vector<Shared<Account>> residents;
    for (int number = 0; number < Count; ++number) residents.push_back(Make(number));
    database.InTransaction([&] {
        for (const auto& resident : residents) {
            database.Save(resident);
            database.Run("INSERT INTO residents (account) VALUES (?)", {resident->Id().Str()});
            ShowRoomRanking::Enter(database, *resident);
        }
        SmallTalk::Begin(database, residents);
    });
}

Shared<Account> Make(int number) {
    return Resident(number).Make();
}

void Greet(Database& database, const std::string& accountId) {
    constexpr int guests = 4, stride = 29;
    int number = std::accumulate(accountId.begin(), accountId.end(), 0);
    for (int guest = 0; guest < guests; ++guest, number += stride) {
        const auto resident = IdOf(number % Count).Str();
        if (database.Load(resident)) Relations::Ask(database, resident, accountId);
    }
}

void AnswerRequests(Database& database, DateTime lastTime) {
    Answer(database, Relations::UnansweredOf(database, lastTime - TimeToThink, DateTime::UtcNow() - TimeToThink));
}

void AnswerRequestsOf(Database& database, const std::string& accountId) {
    Answer(database, Relations::UnansweredOf(database, accountId, DateTime::UtcNow() - TimeToThink));
}

}  // namespace standin::Residents
