#pragma once

#include "data/records/campaign/campaign_progress.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/social/chat.h"
#include "data/records/social/mail.h"
#include "data/records/values/reward_item.h"
#include "tools/layer.h"

/// Made-up records, by which a menu's screens are judged without a server. Each call makes new ones.
namespace tools::FakeGameDataEditor {

Shared<PlayerData> GetPlayerDataEditor();
Shared<GetDailyGiftResponseData> GetDailyGiftDataEditor();
/// With three rewards.
Shared<GetDailyGiftResponseData> GetClaimDailyGiftEditor();
/// At most eight, one of each kind.
List<Shared<RewardItem>> GetRewardItemEditor(int count);
List<Shared<MapProcessData>> GetMapProcessDatas();
List<Shared<ChatItemData>> GetListChatItemData();
/// About half of them are the player's own.
Shared<ChatItemData> GetChatItemData();
/// Latin letters and digits. A length of 0 gives 30 to 99 of them.
std::string GetRandomString(int length);
List<Shared<MailData>> GetMailBoxDataEditor();

}  // namespace tools::FakeGameDataEditor
