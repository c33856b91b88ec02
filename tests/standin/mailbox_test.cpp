/*
 * Checks that a mail pays once, to its owner and within its life, and that a call for several
 * mails succeeds or fails as a whole. The fixture reads the mails straight from the server's store
 * to find ids by title, then claims or removes them over HTTP with the current Token. The effects
 * are read back from the account and the store.
 */
#include "standin/mailbox.h"

#include <gmock/gmock.h>

#include "data/records/accessories/accessory_data.h"
#include "data/records/values/reward_item.h"
#include "tests/standin/game_server_test.h"

namespace standin {
namespace {

using enum ReturnCode;

class MailboxTest : public GameServerTest {
protected:
    List<Shared<MailData>> Mails() { return Mailbox::Of(Server->Store(), "me"); }
    // A mail of this title has to be there, because the result is used without a check.
    String IdOf(const char* title) {
        return Mails().Find([&](const auto& mail) { return mail->title == title; })->mailObjectID;
    }
    ReturnCode One(std::string_view route, const String& id) {
        return Code(route, ToJson(ReadMailRequestData{.mailObjectID = id}));
    }
    ReturnCode All(std::string_view route, const List<String>& ids) {
        return Code(route, ToJson(UpdateMailRequestData{.mailRewardIds = ids}));
    }
};

TEST_F(MailboxTest, AMailPaysItsOwnerOnceAndWithinItsLife) {
    const auto money = IdOf("Mail/WelcomeTitle"), part = IdOf("Mail/PartTitle"), news = IdOf("Mail/NewsTitle");
    EXPECT_EQ(One(ApiList::ClaimMail, money), OK);
    EXPECT_EQ(Player()->Gold, 100 + 40);
    EXPECT_EQ(One(ApiList::ClaimMail, money), MailRewardWasClaimed);
    EXPECT_EQ(One(ApiList::ClaimMail, news), MailRewardInvalid);
    EXPECT_EQ(Player()->Gold, 100 + 40);

    const auto own = std::exchange(Token, TokenFor({.deviceId = "other phone"}));
    EXPECT_EQ(One(ApiList::ClaimMail, part), MailRewardInvalid);
    Token = own;

    // The wait outlasts the access token as well as the mail, so a new token is needed to get as
    // far as the mail's own refusal.
    LetPass(31 * 24 * 3600);
    Token = TokenFor({.deviceId = "phone"});
    EXPECT_EQ(One(ApiList::ClaimMail, part), MailRewardExpired);
    EXPECT_TRUE(Mails().IsEmpty());
}

TEST_F(MailboxTest, SeveralMailsPayTogetherOrNotAtAllAndOnlyThoseThatArePaidCanGo) {
    const auto money = IdOf("Mail/WelcomeTitle"), chest = IdOf("Mail/ChestTitle"), part = IdOf("Mail/PartTitle");
    EXPECT_EQ(One(ApiList::ClaimMail, chest), OK);
    // The chest is already paid, and that alone stops the other two: the gold stays at 100.
    EXPECT_EQ(All(ApiList::ClaimMails, {money, part, chest}), MailRewardWasClaimed);
    EXPECT_EQ(Player()->Gold, 100);
    // The money is still unclaimed, so the paid chest has to stay too.
    EXPECT_EQ(All(ApiList::RemoveMails, {chest, money}), NotAllowed);
    EXPECT_EQ(Mails().Count(), 4);

    // A mail that is named twice pays once, which leaves one accessory and not two.
    EXPECT_EQ(All(ApiList::ClaimMails, {money, part, part}), OK);
    EXPECT_EQ(Player()->Gold, 100 + 40);
    EXPECT_EQ(Player()->AccessoryDatas.Count(), 1);
    const auto sent = Mails().Find([&](const auto& mail) { return mail->mailObjectID == part; });
    EXPECT_EQ(Player()->AccessoryDatas.First()->instanceId, sent->reward.First()->AccessoryData->instanceId);

    // An id that no mail has does not spoil the call: 4 mails less 2 leave 2.
    EXPECT_EQ(All(ApiList::RemoveMails, {chest, money, "gone"}), OK);
    EXPECT_EQ(Mails().Count(), 2);
}

// The game adds what they bring in that order too, and both have to hold the same.
TEST_F(MailboxTest, SeveralMailsPayInTheOrderOfTheCall) {
    const auto part = Mails().Find([](const auto& mail) { return mail->title == "Mail/PartTitle"; })->reward.First();
    // Kept before the next line renames the same reward object, which is then sent in a second
    // mail.
    const auto usual = part->ObjectID;
    part->AccessoryData->instanceId = part->ObjectID = "another";
    Mailbox::Send(Server->Store(), "me", {.title = "Another", .reward = {part}});

    const auto one = IdOf("Mail/PartTitle"), other = IdOf("Another");
    // The larger id goes first in the call. If the ids were "m2" and "m1", the call would name
    // "m2" first, and a server that pays by ascending id would put the wrong accessory first.
    const bool isOneFirst = one.Str() > other.Str();  // Against the order of their ids.
    EXPECT_EQ(All(ApiList::ClaimMails, isOneFirst ? List{one, other} : List{other, one}), OK);
    EXPECT_EQ(Player()->AccessoryDatas.First()->instanceId, isOneFirst ? usual : "another");
}

}  // namespace
}  // namespace standin
