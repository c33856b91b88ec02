#pragma once

#include <string>

#include "data/records/social/mail.h"
#include "standin/database.h"

/// The players' mails, which any route may add to.
namespace standin::Mailbox {

/// Fills in the mail's id, owner and time, an instance id for each car and accessory that it brings, and, where it
/// names none, a life of thirty days. Refuses an unknown account. A resident reads no mails, and gets none.
void Send(Database& database, const std::string& accountId, MailData mail);

/// The mails that a new player finds.
void Welcome(Database& database, const std::string& accountId);

/// The newest first, without those whose life has ended.
List<Shared<MailData>> Of(Database& database, const std::string& accountId);

/// Absent unless it is the account's. It may have expired.
Shared<MailData> Find(Database& database, const std::string& accountId, const std::string& mailId);
/// Keeps what has changed of a mail that was found.
void Save(Database& database, const Shared<MailData>& mail);
void Delete(Database& database, const Shared<MailData>& mail);

}  // namespace standin::Mailbox
