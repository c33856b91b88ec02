#include "net/store/social/mail.h"

#include "data/device/config_helper.h"
#include "data/records/quest/collection.h"
#include "net/api/mail_calls.h"
#include "net/offline/cached_records.h"
#include "net/store/economy/won_chests.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/state.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

template <class Test>
void MarkClaimed(Test isClaimed) {
    if (MailDatas().IsNull()) return;
    for (const auto& mail : MailDatas()) {
        if (isClaimed(mail)) mail->wasClaimed = mail->wasOpened = true;
    }
    LocalDatabaseManager::SaveMailData(MailDatas());
}

/// The mail box works on the store's own list. So that list stays, and so does each mail that is still there. What the
/// player has read or claimed while the list was on its way stays so.
void TakeMails(const List<Shared<MailData>>& fetched) {
    auto mails = Ensure(Account()._mailDatas);
    for (const auto& mail : fetched) {
        const auto held = mail ? mails.Find(Having(&MailData::mailObjectID, mail->mailObjectID)) : nullptr;
        if (!held) continue;
        mail->wasOpened = mail->wasOpened || held->wasOpened;
        mail->wasClaimed = mail->wasClaimed || held->wasClaimed;
    }
    const auto renewed = Renewed(mails, fetched, &MailData::mailObjectID);
    mails.Clear();
    mails.AddRange(renewed);
}

}  // namespace

List<Shared<MailData>> MailDatas() {
    return Account()._mailDatas;
}

Task<List<Shared<MailData>>> GetMailBoxData() {
    if (MailDatas().IsNull()) co_await RegainMailDataOnServer();
    co_return MailDatas();
}

Task<> RegainMailDataOnServer() {
    const auto reply = co_await ApiManager::GetMailBoxData();
    if (!IsResponseSuccess(reply, true)) co_return;

    const auto mails = ConfigHelper::ByteArrayToInstance<List<Shared<MailData>>>(reply->data);
    TakeMails(mails);
    if (!mails.IsNull() && !reply->isLocal) LocalDatabaseManager::SaveMailData(MailDatas());
}

void SaveMailDataOverride(List<Shared<MailData>> mailDatas) {
    TakeMails(mailDatas);
    Tell(EventManager::InitializeMailBoxNotificationAction);
}

void AddNewMailData(const Shared<MailData>& mailData) {
    auto mails = Ensure(Account()._mailDatas);
    if (!mailData) return;

    mails.Add(mailData);
    Tell(EventManager::InitializeMailBoxNotificationAction);
}

ApiCall<Shared<ClaimsRewardsResponseData>> ClaimAllMail(Shared<UpdateMailRequestData> request) {
    const auto isOpen = [](const auto& mail) { return !mail->wasClaimed && !mail->reward.IsEmpty(); };
    ExpectChestsOf(MailDatas().Where(isOpen), &MailData::reward);
    const auto apply = [isOpen] { MarkClaimed(isOpen); };
    return Perform(ApiManager::ClaimAllMail(std::move(request)), apply, Save::Never);
}

ApiCall<Shared<ClaimRewardsResponseData>> ClaimMail(Shared<ReadMailRequestData> request) {
    const auto isMeant = Having(&MailData::mailObjectID, request->mailObjectID);
    if (const auto mail = MailDatas().Find(isMeant)) ExpectChests(mail->reward);
    const auto apply = [isMeant] { MarkClaimed(isMeant); };
    return Perform(ApiManager::ClaimMail(request), apply, Save::Never);
}

Task<int> ReadMail(Shared<ReadMailRequestData> request) {
    return ApiManager::ReadMail(std::move(request));
}

Task<int> DeleteAllReadMail(Shared<UpdateMailRequestData> request) {
    return ApiManager::DeleteAllReadMail(std::move(request));
}

}  // namespace net::DataManagerStatic
