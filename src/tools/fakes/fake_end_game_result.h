#pragma once

#include "race/results/result_records.h"
#include "tools/layer.h"

namespace tools {

/// What the race's results screens can be shown with.
struct GameResult {
    static GameResult& Current();

    List<Shared<race::PersonalResult>> PersonalResults = List<Shared<race::PersonalResult>>::New();
};

namespace FakeDataEndGameResult {

/// Six racers, the first of whom is the player.
void GenerateFakeData();

}  // namespace FakeDataEndGameResult

}  // namespace tools
