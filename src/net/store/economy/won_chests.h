#pragma once

#include "data/records/values/reward_item.h"
#include "net/store/economy/chests.h"

// Chests that came as rewards. They open for nothing, and once. The device remembers each win until the server has
// answered for it, because a win without a network may hold chests that only the server can open.
namespace net::DataManagerStatic {

/// How many of each chest are among them.
Dictionary<String, int> ChestsAmong(const List<Shared<RewardItem>>& rewards);

/// Notes the chests that a claim may bring, before it is sent. Should the game end before it knows the answer, the next
/// start asks for these chests, and the server says which of them were won.
void ExpectChests(const List<Shared<RewardItem>>& rewards);

/// The same for all that these bring together, such as mails.
template <class Source, class Rewards>
void ExpectChestsOf(const List<Shared<Source>>& sources, Rewards Source::* rewards) {
    auto all = List<Shared<RewardItem>>::New();
    for (const auto& source : sources) all.AddRange((*source).*rewards);
    ExpectChests(all);
}

/// Those that were noted and not opened since count as owed from now on, as nobody waits for their claims any longer.
void AskForExpectedChests();

/// Opens the chests of one win, given as an amount for each chest id. Without a success they stay owed.
ChestCall OpenWonChests(Dictionary<String, int> chests);

/// For a screen that waits no longer for what one of them holds. Once that is known, it counts as owed.
void ShowLater(String chestId, ChestCall opening);

/// The first chest that is still owed from an earlier win; empty when there is none.
String OwedChestId();
/// Opens them all. The reply has the contents of all; it is absent when nothing could be opened.
ChestCall OpenOwedChests();

}  // namespace net::DataManagerStatic
