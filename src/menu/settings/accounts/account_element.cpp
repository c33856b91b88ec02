/*
 * Fills one row of an account list and lets its button switch to that account. SetupData must come
 * first, since both the row's id and SignIn read the data it keeps.
 */
#include "menu/settings/accounts/account_element.h"

#include "common/text/ui_text_content.h"
#include "data/device/config.h"
#include "data/display/level_texts.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "menu/settings/accounts/account_switch.h"

namespace menu {
namespace {

// Lists the platforms in a fixed order, with a comma only between names: ids for Google and
// GameCenter alone give "Google, GameCenter" after the label.
std::string LinkText(const UserInfo& account) {
    std::string platforms;
    for (const auto& [name, id] : {std::pair("Facebook", &account.FacebookID), std::pair("Google", &account.GoogleID),
                                   std::pair("GameCenter", &account.GameCenterID)}) {
        if (id->IsNullOrEmpty()) continue;
        if (!platforms.empty()) platforms += ", ";
        platforms += name;
    }
    if (platforms.empty()) return UITextContent::GetI2("ui_setting_notlinked");
    return UITextContent::GetI2("ui_setting_linked") + " " + platforms;
}

}  // namespace

DESCRIBE(AccountElement, FIELD(portrait), FIELD(nickNameTxt), FIELD(levelTxt), FIELD(googleStatTxt),
         FIELD(signInButton), FIELD(inUseButton), METHOD(SignIn));

void AccountElement::SetupData(Shared<UserInfo> data) {
    _data = std::move(data);
    portrait->Show(_data->AvatarId, _data->BorderId, _data->RegionId);
    // Players choose their own names, so markup in them is escaped and shown as plain characters.
    nickNameTxt->SetText(EscapeRichText(_data->Name.Str()));
    levelTxt->SetText(QuorUtils::GetLevelTxt(_data->Level));
    googleStatTxt->SetText(LinkText(*_data));

    // Exactly one of the two buttons shows. The comparison is made only here, so a row does not
    // follow a later change of the device's account.
    const bool isInUse = _data->AccountID == Config::Current().AccountID;
    signInButton->SetActive(!isInUse);
    inUseButton->SetActive(isInUse);
}

void AccountElement::SignIn() {
    SwitchToAccount(_data->AccountID);
}

}  // namespace menu
