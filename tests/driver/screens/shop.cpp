#include "data/config/chest_queries.h"
#include "data/rules/chests/chest_opening.h"
#include "menu/shop/open.h"
#include "net/store/player.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

void OpenChest() {
    const OpenChestRequestData request{.ChestAmount = 3, .ChestId = "1002"};
    ShowOpenChestLayer(
        {.ChestRewardData = Rules::GenerateChestRewards(*DataManagerStatic::PlayerData(), request, "device"),
         .ChestItem = ConfigData::GetChestItemById(request.ChestId)});
}

const ScreenSet shopScreens{{LayerType::OpenChestLayer, OpenChest, "FlipCardsButton"}};

}  // namespace
}  // namespace driver
