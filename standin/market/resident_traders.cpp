#include "standin/market/resident_traders.h"

#include <algorithm>

#include <fmt/core.h>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/combat_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/combat/combat_info.h"
#include "data/records/market/bot_market.h"
#include "data/rules/cars/accessory_draw.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/economy/resident_prices.h"
#include "engine/core/log.h"
#include "engine/math/random.h"
#include "engine/platform/uuid.h"
#include "standin/market/trading.h"
#include "standin/residents.h"

namespace standin::ResidentTraders {
namespace {

constexpr auto TurnLength = TimeSpan::FromTicks(TimeSpan::TicksPerMinute);
constexpr int MostDealsAtOnce = 6;  ///< Of those that have been missed.
constexpr int SlotsOfEach = 2;      ///< The free ones, by which the places are shared out.
constexpr int CombatItemsOfACar = 4;
/// Quality and level follow the place, so that there is something of every kind.
constexpr int Qualities = 4;

/// One minute of trading. The same minute of the same market always goes the same way.
class Turn {
public:
    Turn(Database& store, const SchedulerConfig& plan, std::int64_t number)
        : _store(store),
          _books(store),
          _plan(plan),
          _number(number),
          _residents(Residents::All(store)),
          _usualRandom(std::exchange(Random::Generator(), RandomGenerator(number))) {}
    Turn(const Turn&) = delete;
    ~Turn() { Random::Generator() = _usualRandom; }

    void FillPlaces() {
        const auto& sells = *_plan.BotMarketConfig->BotSellItemToMarketInfo;
        const int cars = static_cast<int>(sells.CarSellInfo->NumberCarDayLimit.x);
        const int parts = static_cast<int>(sells.AccessorySellInfo->NumberAccessoryDayLimit.x);
        for (int place = 0; place < cars + parts; ++place) {
            const int slot = place % SlotsOfEach;
            const String seller = Residents::IdOf(place / SlotsOfEach);
            const auto offer = _books.OfferIn(seller, slot);
            if (offer && offer->SellTime.AddHours(offer->ListingDuration) > DateTime::UtcNow()) continue;

            As(seller, [&](Account& resident) {
                if (_books.UncollectedBill(seller, slot)) Trading::Collect(_store, resident, slot);
                if (offer) return PutUpAgain(resident, *offer);
                place < cars ? OfferCar(resident, slot, place) : OfferPart(resident, slot, place - cars);
            });
        }
    }

    /// Whatever players offer as cheaply as residents do goes within a few minutes.
    void BuyFromPlayers() {
        for (const auto type : {MarketItemType::Car, MarketItemType::Accessory}) {
            for (const auto& offer : _books.Running(type)) {
                if (IsOfResident(*offer)) continue;
                const auto patience = TimeSpan::FromMinutes(1 + static_cast<int>(offer->SellTime.Ticks() % 3));
                if (offer->SellTime + patience <= DateTime::UtcNow()) Buy(*offer);
            }
        }
    }

    void BuyFromEachOther() {
        const auto type = Random::Value() < 0.3f ? MarketItemType::Car : MarketItemType::Accessory;
        const auto offers = _books.Running(type).Where([this](const auto& offer) { return IsOfResident(*offer); });
        if (!offers.IsEmpty()) Buy(*offers[Random::Range(0, offers.Count())]);
    }

private:
    bool IsOfResident(const MarketSellData& offer) const { return _residents.contains(offer.SellerId.Str()); }

    /// Has a resident make a deal. A refused one leaves no trace.
    template <class Deal>
    void As(const String& residentId, Deal deal) {
        const auto resident = _store.Load(residentId);
        if (!resident) return;
        try {
            deal(*resident);
            _store.Save(resident);
        } catch (const Refusal&) {
            Log::Info("The market refuses {}", residentId);
        }
    }

    /// Sees to it that the resident has that much gold. They earn it elsewhere.
    static void BringGold(const Account& resident, int gold) {
        resident.Player->Gold = std::max<std::int64_t>(resident.Player->Gold, gold);
    }

    void Buy(const MarketSellData& offer) {
        const auto buyer = Residents::IdOf(Random::Range(0, Residents::Count));
        if (buyer == offer.SellerId) return;
        if (!IsOfResident(offer) && offer.Price->Gold > Rules::MostResidentsPay(_plan, offer)) return;
        As(buyer, [&](Account& resident) {
            BringGold(resident, offer.Price->Gold);
            _books.NoteLook(buyer, offer.GetMarketItemType());
            const auto bought =
                Trading::Buy(_store, resident, {offer.GetMarketItemType(), offer.SellerId, offer.SlotIndex});
            SellOn(resident, *bought->MarketSellData);
            if (!IsOfResident(offer))
                _books.Announce({offer.SellerId, buyer, offer.GetMarketItemType(), offer.SlotIndex});
        });
    }

    /// Sells the goods to the game, as players do with what they no longer need. So the residents' garages stay small.
    static void SellOn(const Account& resident, const MarketSellData& goods) {
        if (goods.CarData) resident.RemoveCar(resident.OwnedCar(goods.CarData->InstanceID));
        const auto isOfGoods = [&](const auto& part) {
            const auto isSame = [&](const auto& other) { return other && other->instanceId == part->instanceId; };
            return isSame(goods.AccessoryData) || goods.AttachedAccessories.Any(isSame);
        };
        resident.Player->AccessoryDatas.RemoveAll(isOfGoods);
    }

    int AskingPrice(const MarketSellData& goods, const List<Shared<PriceRange>>& ranges) {
        float roll = Random::Value() * ranges.Sum([](const auto& range) { return range->Rate; });
        const auto chosen = ranges.Find([&](const auto& range) { return (roll -= range->Rate) <= 0; });
        const float factor = (chosen ? chosen : ranges.Last())->Range.At(Random::Value());
        return std::max(1, Math::RoundToInt(Rules::MarketWorth(_plan, goods) * factor));
    }

    void PutUp(Account& resident, const MarketSellData& goods, int slot) {
        const bool isCar = static_cast<bool>(goods.CarData);
        const auto& sells = *_plan.BotMarketConfig->BotSellItemToMarketInfo;
        const auto times = isCar ? sells.CarSellInfo->ItemLifeTime : sells.AccessorySellInfo->ItemLifeTime;
        const auto ranges = isCar ? _plan.CarMarketPrice->PriceRange : _plan.AccessoryMarketPrice->PriceRange;
        constexpr int enoughForDeposit = 20;
        BringGold(resident, enoughForDeposit);
        Trading::PutUp(_store, resident,
                       {.MarketItemType = goods.GetMarketItemType(),
                        .ItemInstanceId = isCar ? goods.CarData->InstanceID : goods.AccessoryData->instanceId,
                        .Price = New<Price>({.Gold = AskingPrice(goods, ranges)}),
                        .SlotIndex = slot,
                        .ListingDuration = times[Random::Range(0, times.Count())]});
    }

    void PutUpAgain(Account& resident, const MarketSellData& offer) {
        BringGold(resident, offer.DepositFee->Gold);
        Trading::PutUpAgain(
            _store, resident,
            {.MarketItemType = offer.GetMarketItemType(),
             .ItemInstanceId = offer.CarData ? offer.CarData->InstanceID : offer.AccessoryData->instanceId,
             .Price = offer.Price,
             .SlotIndex = offer.SlotIndex,
             .ListingDuration = offer.ListingDuration});
    }

    void OfferCar(Account& resident, int slot, int place) {
        const auto designs = ConfigData::GetCarList();
        const auto design = designs[place % designs.Count()];
        const auto quality = static_cast<Quality>(1 + place / designs.Count() % Qualities);
        const auto car = CarHelper::CreateCarData(*design, quality, Uuid::New());
        car->Level = 1 + (3 * place) % design->LevelMaxUpgrade();
        car->IndexMaxValue = New<CarBaseIndex>({Random::Value(), Random::Value(), Random::Value(), Random::Value()});
        auto items = ConfigData::GetCombatItemInfos().Select(&CombatItemInfo::Id);
        Random::Generator().Shuffle(items);
        for (const int id : items.Slice(0, CombatItemsOfACar))
            car->CombatItemLevels.Add(New<CombatItemLevel>({.CombatItemId = id, .Level = Random::Range(1, 4)}));

        const MarketSellData goods{.CarData = resident.AddCar(*car),
                                   .AttachedAccessories = place % 3 == 0 ? Dress(resident, *car) : nullptr};
        PutUp(resident, goods, slot);
    }

    /// As many parts as its open slots and its payload allow, up to four.
    List<Shared<AccessoryData>> Dress(Account& resident, const CarData& car) {
        auto worn = List<Shared<AccessoryData>>::New();
        const auto design = ConfigData::GetCarById(car.Id);
        for (const auto& slot : design->SlotCarParts) {
            const auto quality = static_cast<Quality>(1 + Random::Range(0, Qualities));
            const auto part = ConfigData::GetAccessoryByCarId(car.Id).Find(
                [&](const auto& each) { return each->Type == slot->Type && each->Quality == quality; });
            if (car.Level < slot->LevelUnlock || !part || worn.Count() == 4) continue;
            auto all = worn.Copy();
            all.Add(MakePart(*part));
            all.Last()->carDataEquipId = car.InstanceID;
            if (!TUtilitis::CheckOverPayload(New<CarData>(car), all)) worn.Add(resident.AddAccessory(*all.Last()));
        }
        return worn;
    }

    void OfferPart(Account& resident, int slot, int place) {
        const auto designs = ConfigData::GetCarList();
        const auto car = designs[(5 * place + static_cast<int>(_number % designs.Count())) % designs.Count()];
        const int types = car->SlotCarParts.Count();
        const auto type = car->SlotCarParts[place % types]->Type;
        const auto quality = static_cast<Quality>(1 + place / types % Qualities);
        const auto design = ConfigData::GetAccessoryByCarId(car->Id).Find(
            [&](const auto& each) { return each->Type == type && each->Quality == quality; });
        PutUp(resident, {.AccessoryData = resident.AddAccessory(*MakePart(*Found(design)))}, slot);
    }

    /// Makes a part as a chest would give it.
    static Shared<AccessoryData> MakePart(const Accessory& design) {
        const auto chest = ConfigData::GetAccessoryChestIds().First();
        const auto part = Rules::GetAccessoryData(*ConfigData::GetGachaConfigByChestId(chest), design);
        part->instanceId = Uuid::New();
        return part;
    }

    Database& _store;
    MarketBooks _books;
    const SchedulerConfig& _plan;
    std::int64_t _number;
    const std::set<std::string> _residents;
    const RandomGenerator _usualRandom;
};

}  // namespace

void CatchUp(Database& store, const SchedulerConfig& plan) {
    constexpr const char* note = "last turn";
    MarketBooks books(store);
    const std::int64_t now = DateTime::UtcNow().Ticks() / TurnLength.Ticks();
    const std::int64_t last = books.Note(note);
    if (now == last || !store.Load(Residents::IdOf(0))) return;

    books.SetNote(note, now);
    Turn(store, plan, now).BuyFromPlayers();
    for (std::int64_t turn = std::max(last + 1, now - MostDealsAtOnce + 1); turn <= now; ++turn)
        Turn(store, plan, turn).BuyFromEachOther();
    Turn(store, plan, now).FillPlaces();
}

}  // namespace standin::ResidentTraders
