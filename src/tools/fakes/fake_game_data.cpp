#include "tools/fakes/fake_game_data.h"

#include <algorithm>

#include "data/config/shop_queries.h"
#include "data/records/shop/energy.h"
#include "engine/math/random.h"
#include "net/store/player.h"

namespace tools {
namespace {

constexpr int Maps = 31;
constexpr int MatchesOnMap = 6;
constexpr int ChatMessages = 31;

char RandomCharacter() {
    const int kind = Random::Range(0, 100);
    if (kind < 30) return static_cast<char>('0' + Random::Range(0, 10));
    return static_cast<char>((kind < 60 ? 'A' : 'a') + Random::Range(0, 26));
}

}  // namespace

Shared<PlayerData> FakeGameDataEditor::GetPlayerDataEditor() {
    return New<PlayerData>(
        {.NickName = "TestAccount",
         .Level = 1,
         .Gold = 100'000,
         .Cash = 100'000,
         .EnergyData = New<EnergyData>(
             {.Amount = 100, .LastTimeGetEnergy = DateTime::UtcNow(), .MaxEnergy = ConfigData::GetMaxEnergy()}),
         .AvatarId = 2,
         .OwnedAvatar = {0, 1, 2, 3},
         .BorderId = 3,
         .OwnedBorder = {0, 1, 3},
         .RegionID = 2});
}

Shared<GetDailyGiftResponseData> FakeGameDataEditor::GetDailyGiftDataEditor() {
    return New<GetDailyGiftResponseData>({.RewardDay = 1});
}

Shared<GetDailyGiftResponseData> FakeGameDataEditor::GetClaimDailyGiftEditor() {
    const auto gift = GetDailyGiftDataEditor();
    gift->Rewards = GetRewardItemEditor(3);
    return gift;
}

List<Shared<RewardItem>> FakeGameDataEditor::GetRewardItemEditor(int count) {
    constexpr struct {
        RewardType Type;
        int Item;
        int Quantity;
    } rows[] = {{RewardType::Currency, 1, 1000}, {RewardType::Currency, 2, 1000}, {RewardType::Accessory, 10110, 3},
                {RewardType::Car, 101, 1},       {RewardType::Chest, 101, 1},     {RewardType::Exp, 0, 1000},
                {RewardType::Level, 0, 10},      {RewardType::Energy, 0, 1000}};
    auto rewards = List<Shared<RewardItem>>::New();
    for (const auto& [type, item, quantity] : rows) {
        if (rewards.Count() < count) rewards.Add(RewardItem::Granted(type, item, quantity));
    }
    return rewards;
}

List<Shared<MapProcessData>> FakeGameDataEditor::GetMapProcessDatas() {
    constexpr struct {
        int Place;
        float Seconds;
    } played[MatchesOnMap] = {{1, 500}, {3, 300}, {5, 382}, {10, 456}, {2, 250}, {0, 0}};
    auto maps = List<Shared<MapProcessData>>::New();
    for (int map = 0; map < Maps; ++map) {
        auto matches = List<Shared<MatchProcessData>>::New();
        for (const auto& [place, seconds] : played) {
            matches.Add(map > 0 ? New<MatchProcessData>()
                                : New<MatchProcessData>({.RaceTime = seconds, .RaceResultValue = place}));
        }
        maps.Add(New<MapProcessData>({.MatchProcessData = matches}));
    }
    return maps;
}

List<Shared<ChatItemData>> FakeGameDataEditor::GetListChatItemData() {
    auto messages = List<Shared<ChatItemData>>::New();
    while (messages.Count() < ChatMessages) messages.Add(GetChatItemData());
    return messages;
}

Shared<ChatItemData> FakeGameDataEditor::GetChatItemData() {
    const bool isOwn = Random::Range(0, 100) > 50;
    return New<ChatItemData>({.TimeSend = DateTime::UtcNow(),
                              .AccountId = isOwn ? DataManagerStatic::AccountID() : "sdfsdfs456",
                              .NickName = GetRandomString(10),
                              .RegionId = 1,
                              .FrameId = 1,
                              .AvatarId = 1,
                              .Message = GetRandomString(0)});
}

std::string FakeGameDataEditor::GetRandomString(int length) {
    if (length == 0) length = Random::Range(30, 100);
    std::string text(std::max(length, 0), ' ');
    std::ranges::generate(text, RandomCharacter);
    return text;
}

List<Shared<MailData>> FakeGameDataEditor::GetMailBoxDataEditor() {
    const String longText =
        "Congratulations on reaching on top 3 of Global Ranking - 2.BURRIED CITY.\nHere is your rewards.\n"
        "Keep trying, more attractive rewards are waitting ahead.";
    constexpr auto purchaseNews = static_cast<MailType>(6);
    const auto now = DateTime::UtcNow();
    const auto days = [](double count) { return TimeSpan::FromDays(count); };
    const auto mail = [](MailData data) { return New<MailData>(std::move(data)); };
    return {
        mail({.title = "SystemNews",
              .message = "mail_ranked_country",
              .timeReceiveUTC = now - days(1),
              .lifeTime = days(1),
              .wasClaimed = true,
              .infos = {1, 2},
              .mailType = MailType::SystemNews}),
        mail({.title = "SystemReward",
              .message = longText,
              .timeReceiveUTC = now,
              .lifeTime = days(3),
              .reward = GetRewardItemEditor(1),
              .mailType = MailType::SystemReward}),
        mail({.title = "Purchase",
              .message = "mail_purchased",
              .timeReceiveUTC = now - days(4) - TimeSpan::FromHours(5),
              .lifeTime = days(5),
              .reward = GetRewardItemEditor(8),
              .wasClaimed = true,
              .mailType = purchaseNews}),
        mail({.title = "PersonNews",
              .message = longText,
              .timeReceiveUTC = now - days(1),
              .lifeTime = days(7),
              .wasClaimed = true,
              .mailType = MailType::PersonNews}),
        mail({.title = "PersonReward",
              .message = longText,
              .timeReceiveUTC = now,
              .lifeTime = days(9),
              .reward = GetRewardItemEditor(3),
              .mailType = MailType::PersonReward}),
        mail({.title = "ClanNews",
              .message = longText,
              .timeReceiveUTC = now,
              .lifeTime = days(2),
              .wasClaimed = true,
              .mailType = MailType::ClanNews}),
        mail({.title = "ClanReward",
              .message = longText,
              .timeReceiveUTC = now,
              .lifeTime = days(4),
              .reward = GetRewardItemEditor(5),
              .mailType = MailType::ClanReward}),
    };
}

}  // namespace tools
