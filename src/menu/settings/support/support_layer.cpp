#include "menu/settings/support/support_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/profile_queries.h"
#include "engine/core/describe.h"
#include "engine/platform/device.h"
#include "menu/settings/support/support_mail.h"
#include "services/analytics/analytics.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {

DESCRIBE(SupportUIControll, METHOD(FeedBackHandle), METHOD(HideSupportLayer));
DESCRIBE(SettingPolicyAndTermsControl, FIELD(titlePolicyKeyI2), FIELD(contentPolicyKeyI2), FIELD(titleTermsKeyI2),
         FIELD(ContentTermsKeyI2), METHOD(CheckAndOpenPrivacyPolicy), METHOD(CheckAndOpenTerms));

namespace {

/// The pages and the mail don't need the game's server, and matter most while that is dead.
bool CheckNoNetwork() {
    return Device::AreRequestsAnswered() && NoInternetHelper::CheckNoInternet();
}

void AskToOpenPage(const TermKey& title, const TermKey& content, void (*open)()) {
    if (CheckNoNetwork()) return;
    ShowPopupOk({.Title = title.Text(),
                 .Content = content.Text(),
                 .OkAction = open,
                 .OkButtonText = UITextContent::GetI2("ui_popup_yes"),
                 .CancelAction = [] {},
                 .CancelButtonText = UITextContent::GetI2("ui_popup_no")});
}

}  // namespace

void SupportUIControll::FeedBackHandle() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_other_support");
    if (!CheckNoNetwork()) OpenSupportMail();
}

void SupportUIControll::HideSupportLayer() {
    CloseTopLayer();
}

void SettingPolicyAndTermsControl::CheckAndOpenPrivacyPolicy() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_other_information_privacypolicy");
    AskToOpenPage(titlePolicyKeyI2, contentPolicyKeyI2, &ConfigData::OpenPolicyUrl);
}

void SettingPolicyAndTermsControl::CheckAndOpenTerms() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_other_information_termsofservice");
    AskToOpenPage(titleTermsKeyI2, ContentTermsKeyI2, &ConfigData::OpenTermUrl);
}

}  // namespace menu
