#pragma once

#include "data/records/enums/profile_enums.h"
#include "data/records/record.h"

namespace data {

struct RewardItem;

struct MailData {
    DESCRIBED(MailData);

    /// One without a life time never does.
    bool HasExpired(DateTime now) const { return lifeTime > TimeSpan() && timeReceiveUTC + lifeTime <= now; }

    String mailObjectID{};
    String title{};    ///< A term, whose "{0}" receives the text of `productID`.
    String message{};  ///< A term, which is formatted with `infos`.
    DateTime timeReceiveUTC{};
    TimeSpan lifeTime{};  ///< From `timeReceiveUTC` until it expires.
    bool wasOpened{};
    List<String> owners{};
    int vCode{};
    String owner{};
    List<Shared<RewardItem>> reward{};
    bool wasClaimed{};
    List<int> infos{};   ///< After a market sale, the first is the amount earned.
    String productID{};  ///< The term of the item that it is about.
    MailType mailType{};
};

/// The mail box.
struct GetMailResponseData {
    DESCRIBED(GetMailResponseData);

    List<Shared<MailData>> mails{};
};

/// Names a mail to read or to claim.
struct ReadMailRequestData {
    DESCRIBED(ReadMailRequestData);

    String mailObjectID{};
    MailType mailType{};
};

/// Names mails to claim or to remove, sorted by kind.
struct UpdateMailRequestData {
    DESCRIBED(UpdateMailRequestData);

    List<String> mailNewsIds{};
    List<String> mailRewardIds{};
    List<String> mailMarketIds{};
};

}  // namespace data
