/*
 * Makes a bot for a room from one of the residents. MakeBot averages the players' score and car
 * strength, picks a score nearby, and draws several residents of about that rank. Of these it
 * keeps the one whose car is closest in strength and least like those already in the room. The
 * resident's profile then gets the chosen score and the rank that belongs to it.
 */
#include "standin/matchmaking/bots.h"

#include <cmath>

#include "data/config/rank_queries.h"
#include "engine/math/random.h"
#include "standin/matchmaking/guest.h"
#include "standin/residents.h"

namespace standin {
namespace {

constexpr int RankSpread = 1;  ///< How many ranks a bot may be above or below the players.
constexpr int ScoreSpread = 40;
constexpr int Candidates = 8;
/// How much more unlike the players a car may be for each member that has the same model.
constexpr float VarietyBonus = 4;

/// How fast a car is, roughly, as far as the record tells it.
float StrengthOf(const NetVehicleInfo& car) {
    return car.MaxSpeed + car.MaxAcceleration;
}

struct Players {
    int Score = 0;
    float Strength = 0;
};

Players AverageOf(const Lobby& room) {
    Players average;
    for (const auto& member : room.Members()) {
        if (!member.As<Client>()) continue;
        // Each share is cut to a whole number before the next is added: scores of 15 and 20 give 7
        // + 10 = 17. A room without players leaves both averages at 0.
        average.Score += member->Data->ProfileData->RankPoint / room.ClientCount();
        average.Strength += StrengthOf(*member->Data->VehicleData) / static_cast<float>(room.ClientCount());
    }
    return average;
}

bool IsNameTaken(const Lobby& room, const String& name) {
    return room.Members().FindIndex([&](const auto& member) { return member->Data->ProfileData->Name == name; }) >= 0;
}

Shared<MatchParticipantData> DescribeResident(int rankId) {
    const int rankCount = ConfigData::GetRankTypeConverters().Count();
    const int generation = Random::Range(0, Residents::Count / rankCount);
    // Residents are laid out in blocks with one for each rank. With 10 ranks, block 2 and rank 3
    // give number 20 + 3 - 1 = 22. The clamp catches a rank that the spread has pushed below the
    // first or above the last.
    const auto account = Residents::Make(generation * rankCount + std::clamp(rankId, 1, rankCount) - 1);
    return ParticipantOf(*account, nullptr);
}

}  // namespace

Shared<Bot> MakeBot(int id, const Lobby& room) {
    const auto players = AverageOf(room);
    // An average of 100 gives 60 to 140. Near the bottom, the score stops at 0.
    const int score = std::max(players.Score + Random::Range(-ScoreSpread, ScoreSpread + 1), 0);
    const auto rank = ConfigData::GetRankTypeConverterByScore(score);

    Shared<MatchParticipantData> best;
    const auto distance = [&](const auto& data) {
        const auto& car = *data->VehicleData;
        const int alike = room.Members().Count(
            [&](const auto& member) { return member->Data->VehicleData->BaseModel == car.BaseModel; });
        // Lower is better. Two members with the same model add 8, so a car of another model that
        // is 7 off in strength still beats an exact match.
        return std::abs(StrengthOf(car) - players.Strength) + VarietyBonus * static_cast<float>(alike);
    };
    for (int candidate = 0; candidate < Candidates; ++candidate) {
        const auto data = DescribeResident(rank->RankId + Random::Range(-RankSpread, RankSpread + 1));
        if (IsNameTaken(room, data->ProfileData->Name)) continue;
        if (!best || distance(data) < distance(best)) best = data;
    }
    // If all the names drawn were taken, a repeated name is accepted rather than no bot at all.
    if (!best) best = DescribeResident(rank->RankId);

    auto& profile = *best->ProfileData;
    // The resident may be of a neighbouring rank, so score and rank are set together to agree with
    // each other.
    profile.RankPoint = score;
    profile.RankId = static_cast<std::uint8_t>(rank->RankId);
    profile.RankType = static_cast<std::uint8_t>(rank->RankType);
    return New<Bot>(id, best);
}

}  // namespace standin
