#include "data/records/player/player_data.h"
#include "engine/platform/preferences.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/red_dots/notification_node.h"
#include "menu/shared/red_dots/notification_system.h"
#include "net/store/player.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

class RedDots : public test::GuiTest {
protected:
    void SetUp() override {
        LoadObjects("{name: System, NotificationSystem: {}}");
        ShowScreen(R"(
          - {name: Side, children: {use: menu/RedDot, name: SideDot, id: SIDE}}
          - {name: Mail, children: {use: menu/RedDot, name: MailDot, id: MAIL, parent: SIDE}}
          - {name: Gift, children: {use: menu/RedDot, name: GiftDot, id: GIFT, parent: SIDE}}
          - {name: Letter, children: {use: menu/RedDot, name: LetterDot, id: LETTER, parent: MAIL}}
          - {name: Stray, children: {use: menu/RedDot, name: StrayDot, id: STRAY, parent: NOWHERE}}
          - {name: Cell, children: {use: menu/RedDot, name: CellDot, parent: SIDE}})");
    }

    static void Set(std::string_view dot, bool isLit) { Named<NotificationNode>(dot)->SetState(isLit); }
    static std::string Lit() {
        std::string names;
        for (const char* const dot : {"SideDot", "MailDot", "GiftDot", "LetterDot", "StrayDot", "CellDot"})
            if (Named(dot)->IsActiveSelf()) names += std::string(dot).substr(0, std::string(dot).size() - 3) + " ";
        return names;
    }
};

TEST_F(RedDots, LightAllAboveThemAndGoOutWithTheLastBelow) {
    EXPECT_EQ(Lit(), "");
    Set("LetterDot", true);
    EXPECT_EQ(Lit(), "Side Mail Letter ");
    Set("GiftDot", true);
    Set("LetterDot", false);
    EXPECT_EQ(Lit(), "Side Gift ");
    Set("GiftDot", false);
    EXPECT_EQ(Lit(), "");

    Set("LetterDot", true);
    Set("GiftDot", true);
    Set("SideDot", false);
    EXPECT_EQ(Lit(), "");
    Set("StrayDot", true);
    EXPECT_EQ(Lit(), "Stray ");
}

TEST_F(RedDots, ACellsDotBelongsToTheItemThatItShows) {
    Set("CellDot", true);
    EXPECT_EQ(Lit(), "");
    Named<NotificationNode>("CellDot")->SetId(NotificationNodeHelper::GenerateId("mail_7"));
    EXPECT_EQ(Named<NotificationNode>("CellDot")->Id(), "MAIL_7");
    Set("CellDot", true);
    EXPECT_EQ(Lit(), "Side Cell ");

    Named<NotificationNode>("CellDot")->SetId("MAIL_8");
    NotificationSystem::Instance()->SetState("MAIL_7", false);
    EXPECT_EQ(Lit(), "Side Cell ") << "The former id is still driven.";
}

TEST_F(RedDots, FollowTheirItemsWhenTheRowsOfAListChangePlaces) {
    const auto fill = [](const char* row, const char* item, bool isNew) {
        Named<NotificationNode>(row)->SetId(item, "SIDE");
        Named<NotificationNode>(row)->SetState(isNew);
    };
    fill("CellDot", "MAIL_7", false);
    fill("StrayDot", "MAIL_8", true);
    EXPECT_EQ(Lit(), "Side Stray ");
    fill("CellDot", "MAIL_8", true);
    fill("StrayDot", "MAIL_9", false);
    EXPECT_EQ(Lit(), "Side Cell ");
}

TEST_F(RedDots, ASecondOneOfTheSameIdIsIgnoredAlsoWhenItGoes) {
    ShowScreen("{name: Twin, children: {use: menu/RedDot, name: TwinDot, id: GIFT}}");
    DestroyNow(Named("TwinDot"));
    Set("GiftDot", true);
    EXPECT_EQ(Lit(), "Side Gift ");
}

TEST_F(RedDots, AParentThatGoesLeavesItsChildrenAsRoots) {
    DestroyNow(Named("MailDot"));
    Set("LetterDot", true);
    EXPECT_TRUE(Named("LetterDot")->IsActiveSelf());
    EXPECT_FALSE(Named("SideDot")->IsActiveSelf());
}

TEST_F(RedDots, CannotHangInACircle) {
    ShowScreen(R"({children: [{use: menu/RedDot, name: HenDot, id: HEN, parent: EGG},
                              {use: menu/RedDot, name: EggDot, id: EGG, parent: HEN}]})");
    Errors.Expect("cannot hang below itself");
    Set("HenDot", true);
    EXPECT_TRUE(Named("EggDot")->IsActiveSelf());
}

using MissionDots = test::WithRoot<test::GuiTest>;

TEST_F(MissionDots, ShowThatTheQuestsHaveOpenedUntilThePlayerHasSeenIt) {
    DataManagerStatic::SetPlayerData(New<PlayerData>({.Level = 2}));
    LoadObjects("{name: System, NotificationSystem: {}}");
    ShowScreen("{children: {use: menu/RedDot, name: Dot, id: SIDE_MISSION}}");
    const auto isLit = [] { return Named("Dot")->IsActiveSelf(); };

    NotificationSystem::Instance()->SetState("SIDE_MISSION", true);
    EXPECT_FALSE(isLit());
    DataManagerStatic::PlayerData()->Level = 3;
    EventManager::EndUnlockFeature.Raise();
    EXPECT_TRUE(isLit());

    Preferences::SetInt("DailyQuest", 1);
    NotificationSystem::Instance()->SetState("SIDE_MISSION", false);
    EXPECT_FALSE(isLit());
}

}  // namespace
}  // namespace menu
