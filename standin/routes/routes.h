#pragma once

#include "standin/route.h"

// The table of routes, by domain.
namespace standin {

Routes AccountRoutes();
Routes DesignRoutes();
Routes ProfileRoutes();
Routes FriendRoutes();
Routes MailRoutes();
Routes ProgressRoutes();
Routes RaceRoutes();
Routes ShopRoutes();
Routes ChestRoutes();
Routes BattleChestRoutes();
Routes CarRoutes();
Routes AccessoryRoutes();
Routes QuestRoutes();
Routes EventRoutes();
Routes DeveloperRoutes();
Routes RankRoutes();
Routes MarketRoutes();
Routes ShowRoomRoutes();
Routes EmptyRoutes();

}  // namespace standin
