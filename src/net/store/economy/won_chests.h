#pragma once

#include "net/store/economy/chests.h"

// Chests that came as rewards. They open for nothing, and once. The device remembers each win until the server has
// answered for it, because a win without a network may hold chests that only the server can open.
namespace net::DataManagerStatic {

/// Opens the chests of one win, given as an amount for each chest id. Without a success they stay owed.
ChestCall OpenWonChests(Dictionary<String, int> chests);

/// The first chest that is still owed from an earlier win; empty when there is none.
String OwedChestId();
/// Opens them all. The reply has the contents of all; it is absent when nothing could be opened.
ChestCall OpenOwedChests();

}  // namespace net::DataManagerStatic
