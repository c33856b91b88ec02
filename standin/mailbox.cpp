#include "standin/mailbox.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/values/reward_item.h"
#include "data/rules/player/new_account.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/platform/uuid.h"
#include "engine/text/encoding.h"

namespace standin::Mailbox {
namespace {

constexpr int UsualDays = 30;

Shared<MailData> Read(const SqlRow& row) {
    return ProtobufSerializer::Deserialize<Shared<MailData>>(BytesOf(row.front()));
}

/// The device takes what it claims from its copy of the mail, so the ids have to be settled before.
Shared<RewardItem> WithInstanceId(const Shared<RewardItem>& reward, const String& accountId) {
    const auto item = reward->Clone();
    if (!item->CarData && !item->AccessoryData) return item;
    auto& id = item->CarData ? item->CarData->InstanceID : item->AccessoryData->instanceId;
    if (id.IsNullOrEmpty()) id = item->ObjectID.IsNullOrEmpty() ? Rules::NewInstanceId(accountId) : item->ObjectID;
    item->ObjectID = id;
    return item;
}

void ForgetExpired(Database& database, const std::string& accountId) {
    for (const auto& row : database.Run("SELECT mail FROM mails WHERE account = ?", {accountId})) {
        if (const auto mail = Read(row); mail->HasExpired(DateTime::UtcNow())) Delete(database, mail);
    }
}

}  // namespace

void Send(Database& database, const std::string& accountId, MailData mail) {
    Require(!database.Run("SELECT id FROM accounts WHERE id = ?", {accountId}).empty(), ReturnCode::NotFound);
    if (!database.Run("SELECT account FROM residents WHERE account = ?", {accountId}).empty()) return;
    ForgetExpired(database, accountId);
    mail.mailObjectID = Uuid::New();
    mail.owner = accountId;
    mail.timeReceiveUTC = DateTime::UtcNow();
    if (mail.lifeTime <= TimeSpan()) mail.lifeTime = TimeSpan::FromDays(UsualDays);
    mail.reward = mail.reward.Select([&](const auto& reward) { return WithInstanceId(reward, accountId); });
    // The device counts every unclaimed mail among the news, whether or not there is anything to claim.
    mail.wasClaimed = mail.reward.IsEmpty();
    database.Run("INSERT INTO mails (id, account, mail) VALUES (?, ?, ?)",
                 {mail.mailObjectID.Str(), accountId, ProtobufSerializer::Serialize(mail)});
}

void Welcome(Database& database, const std::string& accountId) {
    constexpr int cash = 1500, gold = 40, chestId = 7;
    const auto part = ConfigData::GetAccessoryByCarId(ConfigData::GetCarDefaultId()).First();
    const auto accessory = New<AccessoryData>({.itemId = part->Id,
                                               .speed = 0.5f,
                                               .acceleration = 0.5f,
                                               .durable = 0.5f,
                                               .nitro = 0.5f,
                                               .carDefaultId = part->CarId,
                                               .combatItemId = 1,
                                               .Type = part->Type,
                                               .Quality = part->Quality});
    const auto one = [](RewardType type, int id, int quantity = 1) { return RewardItem::Granted(type, id, quantity); };

    Send(database, accountId,
         {.title = "Mail/NewsTitle", .message = "Mail/NewsText", .mailType = MailType::SystemNews});
    Send(database, accountId,
         {.title = "Mail/PartTitle",
          .message = "Mail/PartText",
          .reward = {RewardItem::Granted(RewardType::Accessory, part->Id, 1, {}, {}, accessory,
                                         static_cast<int>(part->Quality))},
          .mailType = MailType::PersonReward});
    Send(database, accountId,
         {.title = "Mail/ChestTitle",
          .message = "Mail/ChestText",
          .reward = {one(RewardType::Chest, chestId)},
          .mailType = MailType::SystemReward});
    Send(database, accountId,
         {.title = "Mail/WelcomeTitle",
          .message = "Mail/WelcomeText",
          .reward = {one(RewardType::Currency, static_cast<int>(CurrencyId::Cash), cash),
                     one(RewardType::Currency, static_cast<int>(CurrencyId::Gold), gold)},
          .mailType = MailType::SystemReward});
}

List<Shared<MailData>> Of(Database& database, const std::string& accountId) {
    List<Shared<MailData>> mails = List<Shared<MailData>>::New();
    for (const auto& row : database.Run("SELECT mail FROM mails WHERE account = ? ORDER BY rowid DESC", {accountId})) {
        if (const auto mail = Read(row); !mail->HasExpired(DateTime::UtcNow())) mails.Add(mail);
    }
    return mails;
}

Shared<MailData> Find(Database& database, const std::string& accountId, const std::string& mailId) {
    const auto rows = database.Run("SELECT mail FROM mails WHERE id = ? AND account = ?", {mailId, accountId});
    return rows.empty() ? nullptr : Read(rows.front());
}

void Save(Database& database, const Shared<MailData>& mail) {
    database.Run("UPDATE mails SET mail = ? WHERE id = ?",
                 {ProtobufSerializer::Serialize(mail), mail->mailObjectID.Str()});
}

void Delete(Database& database, const Shared<MailData>& mail) {
    database.Run("DELETE FROM mails WHERE id = ?", {mail->mailObjectID.Str()});
}

}  // namespace standin::Mailbox
