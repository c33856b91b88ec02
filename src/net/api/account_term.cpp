#include "net/api/account_term.h"

#include "data/device/config.h"

namespace net::ApiManager {
namespace {

struct PlayedAccount {
    std::string Id;  ///< Empty until the device has learned it.
    int Term = 0;
};

}  // namespace

int AccountTerm() {
    auto& played = Global<PlayedAccount>();
    const auto& id = Config::Current().AccountID;
    if (id != played.Id) {
        if (!played.Id.empty()) ++played.Term;
        played.Id = id;
    }
    return played.Term;
}

void PlayAccount(const String& accountId) {
    ++Global<PlayedAccount>().Term;  // The server may have taken the device for another one so far.
    Config::SetAccountID(accountId);
}

}  // namespace net::ApiManager
