/*
 * Checks how quick chat picks emotes by id and keeps the recent ones as comma-separated text in
 * the preferences.
 */
#include "ui/emotes/quick_chat_shared_properties.h"

#include <gmock/gmock.h>

#include "engine/platform/preferences.h"
#include "tests/support/engine_test.h"

namespace ui::QuickChatSharedProperties {
namespace {

using QuickChatTest = test::EngineTest;

std::string IdsOf(const List<Shared<Emote>>& emotes) {
    std::string ids;
    for (const auto& emote : emotes) ids += std::to_string(emote->Id);
    return ids;
}

TEST_F(QuickChatTest, PicksEmotesInEitherOrder) {
    auto all = List<Shared<Emote>>::New();
    for (const int id : {1, 2, 3}) all.Add(New<Emote>({.Id = id}));

    // With true the result follows the requested ids, repeats included; with false it follows the
    // full list and holds each match once. The unknown 9 is dropped in both, and an empty request
    // gives a null list.
    EXPECT_EQ(IdsOf(GetEmotesByID(all, {3, 1, 9, 3}, true)), "313");
    EXPECT_EQ(IdsOf(GetEmotesByID(all, {3, 1, 9, 3}, false)), "13");
    EXPECT_TRUE(GetEmotesByID(all, List<int>::New(), true).IsNull());
}

TEST_F(QuickChatTest, StoresRecentEmotesAndSkipsForeignPieces) {
    SaveRecentlyEmotesToPlayerPref(RecentlyUsedEmoteKey, {4, 11, 2});
    EXPECT_EQ(Preferences::GetString(RecentlyUsedEmoteKey), "4,11,2");

    // The empty piece and the x are skipped and the space before 7 is tolerated, which leaves 4
    // and 7.
    Preferences::SetString(RecentlyUsedEmoteKey, "4,,x, 7");
    const auto loaded = LoadRecentlyEmotesFromPlayerPref(RecentlyUsedEmoteKey);
    ASSERT_EQ(loaded.Count(), 2);
    EXPECT_EQ(loaded[1], 7);
}

}  // namespace
}  // namespace ui::QuickChatSharedProperties
