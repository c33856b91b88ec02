// The mail box.

#include <set>
#include <vector>

#include "data/records/rewards/reward_claims.h"
#include "standin/mailbox.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

Shared<Bytes> GetMails(Call& call) {
    return Wire(Mailbox::Of(call.Store, call.Caller->Id()));
}

Shared<ClaimRewardsResponseData> Claim(Call& call, const std::string& mailId) {
    const auto mail = Mailbox::Find(call.Store, call.Caller->Id(), mailId);
    Require(mail && !mail->reward.IsEmpty(), ReturnCode::MailRewardInvalid);
    Require(!mail->wasClaimed, ReturnCode::MailRewardWasClaimed);
    Require(!mail->HasExpired(DateTime::UtcNow()), ReturnCode::MailRewardExpired);
    call.Caller->Grant(mail->reward);
    mail->wasClaimed = mail->wasOpened = true;
    Mailbox::Save(call.Store, mail);
    return ClaimRewardsResponseData::FromRewards(mail->reward, false);
}

Shared<ClaimRewardsResponseData> ClaimMail(Call& call, const ReadMailRequestData& request) {
    return Claim(call, request.mailObjectID);
}

/// Each once, in the device's order, in which it also adds what they bring.
std::vector<std::string> AllIds(const UpdateMailRequestData& request) {
    std::vector<std::string> ids;
    std::set<std::string> known;
    for (const auto& list : {request.mailNewsIds, request.mailRewardIds, request.mailMarketIds}) {
        for (const auto& id : list) {
            if (known.insert(id).second) ids.push_back(id);
        }
    }
    return ids;
}

/// All or nothing: the device shows the rewards of every mail that it has named.
ClaimsRewardsResponseData ClaimMails(Call& call, const UpdateMailRequestData& request) {
    ClaimsRewardsResponseData claims;
    for (const auto& id : AllIds(request)) claims.rewards.GetOrAdd(id) = Claim(call, id);
    return claims;
}

void ReadMail(Call& call, const ReadMailRequestData& request) {
    const auto mail = Found(Mailbox::Find(call.Store, call.Caller->Id(), request.mailObjectID));
    mail->wasOpened = true;
    Mailbox::Save(call.Store, mail);
}

/// Passes over those that are gone already.
void RemoveMails(Call& call, const UpdateMailRequestData& request) {
    for (const auto& id : AllIds(request)) {
        const auto mail = Mailbox::Find(call.Store, call.Caller->Id(), id);
        if (!mail) continue;
        Require(mail->wasClaimed || mail->HasExpired(DateTime::UtcNow()), ReturnCode::NotAllowed);
        Mailbox::Delete(call.Store, mail);
    }
}

}  // namespace

Routes MailRoutes() {
    return {
        On(ApiList::GetMails, GetMails),     On(ApiList::ReadMail, ReadMail),       On(ApiList::ClaimMail, ClaimMail),
        On(ApiList::ClaimMails, ClaimMails), On(ApiList::RemoveMails, RemoveMails),
    };
}

}  // namespace standin
