#pragma once

#include "data/records/rewards/reward_claims.h"
#include "data/records/social/mail.h"
#include "net/http/api_call.h"

/// The mail box. Only the list can be had offline.
namespace net::ApiManager {

/// A list of `MailData`.
BytesCall GetMailBoxData();
ApiCall<Shared<ClaimRewardsResponseData>> ClaimMail(Shared<ReadMailRequestData> request);
ApiCall<Shared<ClaimsRewardsResponseData>> ClaimAllMail(Shared<UpdateMailRequestData> request);

// These answer 200 when the server has done it, and otherwise 500.

Task<int> ReadMail(Shared<ReadMailRequestData> request);
Task<int> DeleteAllReadMail(Shared<UpdateMailRequestData> request);

}  // namespace net::ApiManager
