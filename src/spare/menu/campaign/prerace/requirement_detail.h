#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace data {
struct EntranceRequirement;
}

namespace menu {

/// Says which power and which cars a stage asks for.
class PopUpRequirementDetail : public Component {
public:
    DESCRIBED(PopUpRequirementDetail);

    void UpdateUI(const Shared<EntranceRequirement>& entranceRequirement, bool isEnoughPower);

private:
    Weak<Text> PowerText;
    Weak<Text> CarAvailableText;
};

/// A way back that also returns the menu to its base camera.
class PlayMatchUIControll : public Component {
public:
    DESCRIBED(PlayMatchUIControll);

    std::string OnCampaignID(int id) { return CampaignID = std::to_string(id); }

private:
    void ShowBaseCamera();

    std::string CampaignID;
};

}  // namespace menu
