#include "menu/settings/support/support_mail.h"

#include "data/config/config_store.h"
#include "data/device/config.h"
#include "engine/platform/desktop.h"
#include "engine/text/encoding.h"
#include "engine/text/strings.h"
#include "net/store/player.h"
#include "services/settings/deployment.h"

namespace menu {

void OpenSupportMail() {
    const auto subject = fmt::format("Tessaloon {} {}", ConfigData::GetDataVersion().Str(), Config::VCode);
    const auto body = "Hi there!. My account is " + DataManagerStatic::NickName().Str();
    // The name is the player's own, and could otherwise add recipients and texts to the mail.
    auto link = fmt::format("mailto:{}?subject={}&body={}", Deployment::Get("SupportAddress"), PercentEncode(subject),
                            PercentEncode(body));

    // A web page that takes the mail in place of a mail program reads a blank as "+".
    const auto webPage = Deployment::Get("SupportWebPage");
    if (!webPage.empty() && Strings::Contains(link, webPage)) link = Strings::Replace(link, "%20", "+");
    Desktop::OpenUrl(link);
}

}  // namespace menu
