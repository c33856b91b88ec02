#pragma once

#include "data/records/rewards/reward_claims.h"
#include "data/records/social/mail.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// The mail box. A claim grants nothing here: the reward popup does.

/// Null until it has been fetched.
List<Shared<MailData>> MailDatas();
/// Fetches it unless it is held.
Task<List<Shared<MailData>>> GetMailBoxData();
/// Fetches it anew, into the list and the mails that screens hold.
Task<> RegainMailDataOnServer();

// These two do not save.
/// Empties the former list.
void SaveMailDataOverride(List<Shared<MailData>> mailDatas);
void AddNewMailData(const Shared<MailData>& mailData);

/// Marks every mail that has rewards as claimed and read.
ApiCall<Shared<ClaimsRewardsResponseData>> ClaimAllMail(Shared<UpdateMailRequestData> request);
/// Marks the mail as claimed and read.
ApiCall<Shared<ClaimRewardsResponseData>> ClaimMail(Shared<ReadMailRequestData> request);
// These leave the list to the screen, and answer 200 or 500.
Task<int> ReadMail(Shared<ReadMailRequestData> request);
Task<int> DeleteAllReadMail(Shared<UpdateMailRequestData> request);

}  // namespace net::DataManagerStatic
