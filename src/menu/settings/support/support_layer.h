#pragma once

#include "engine/content/terms.h"
#include "menu/layer.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Offers to write to the game's support.
class SupportUIControll : public Component {
public:
    DESCRIBED(SupportUIControll);

private:
    void FeedBackHandle();
    void HideSupportLayer();
};

/// Leads to the privacy policy and the terms of service, which are web pages, and asks before it leaves the game.
class SettingPolicyAndTermsControl : public Component {
public:
    DESCRIBED(SettingPolicyAndTermsControl);

private:
    void CheckAndOpenPrivacyPolicy();
    void CheckAndOpenTerms();

    TermKey titlePolicyKeyI2{"ui_setting_policy"};
    TermKey contentPolicyKeyI2;
    TermKey titleTermsKeyI2{"ui_setting_terms"};
    TermKey ContentTermsKeyI2;
};

}  // namespace menu
