#include "data/config/progression_queries.h"
#include "data/records/player/player_data.h"
#include "menu/progression/open.h"
#include "net/store/player.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

void ShowLevelUp() {
    const auto player = DataManagerStatic::PlayerData();
    player->Level = 7;
    player->Exp = ConfigData::GetLevelUpExpOfLevel(player->Level) * 2;
    ShowPopupLevelUp();
}

const ScreenSet progressionScreens{{LayerType::LevelUpLayer, ShowLevelUp, "ButtonNoThanks"}};

}  // namespace
}  // namespace driver
