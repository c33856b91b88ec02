#include "tools/fakes/fake_end_game_result.h"

#include "engine/core/global.h"

namespace tools {
namespace {

constexpr const char* AchievementIds[] = {"FIRST_BLOOD", "FIRST_PLACE", "ITEM_USED", "COLLISION",
                                          "DRIFTED",     "NITRO",       "TOO_FAST",  "TOO_FURIOUS",
                                          "DOMINATING",  "INCREDIBLE",  "UNSTOPABLE"};

struct Racer {
    const char* Name;
    int Avatar;
    int Region;
    int Border;
    float Seconds;
    float Units[std::size(AchievementIds)];
};

constexpr Racer Racers[] = {{"Faker1", 1, 1, 1, 120.5F, {1, 2, 3, 3, 12, 9, 2, 1, 0, 1, 1}},
                            {"Faker2", 2, 2, 2, 122, {0, 1, 3, 3, 1, 1, 1, 1, 0, 0, 0}},
                            {"Faker3", 3, 3, 3, 125, {0, 2, 3, 3, 1, 1, 3, 1, 1, 2, 1}},
                            {"Faker4", 4, 4, 4, 127.7F, {0, 5, 3, 3, 1, 1, 1, 1, 1, 1, 1}},
                            {"Faker5", 4, 5, 6, 130.2F, {0, 5, 3, 3, 1, 1, 1, 2, 1, 1, 1}},
                            {"Faker6", 5, 5, 5, 140, {0, 5, 3, 2, 1, 1, 1, 1, 1, 1, 1}}};

}  // namespace

GameResult& GameResult::Current() {
    return Global<GameResult>();
}

void FakeDataEndGameResult::GenerateFakeData() {
    auto results = List<Shared<race::PersonalResult>>::New();
    for (const auto& racer : Racers) {
        auto achievements = List<Shared<AchivementResult>>::New();
        for (std::size_t index = 0; index < std::size(AchievementIds); ++index)
            achievements.Add(New<AchivementResult>({AchievementIds[index], racer.Units[index]}));
        results.Add(New<race::PersonalResult>({.Name = racer.Name,
                                               .AvatarId = racer.Avatar,
                                               .RegionId = racer.Region,
                                               .BorderId = racer.Border,
                                               .Time = racer.Seconds,
                                               .IsPlayer = results.IsEmpty(),
                                               .AchivementResults = achievements}));
    }
    GameResult::Current().PersonalResults = results;
}

}  // namespace tools
