#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/icons/quality_displays.h"

namespace menu {

/// A card that says everything about an accessory by itself: what it is and for which car, its combat item, its stats
/// and its passive effects.
class MarketAccessoryInfo : public Component {
public:
    DESCRIBED(MarketAccessoryInfo);

    void SetupData(const Shared<AccessoryData>& accessoryData);

private:
    void SetupTitle(const Shared<AccessoryData>& accessory, const Accessory& design);
    void SetupItemIndex(const Shared<AccessoryData>& accessory);

    Weak<AccessoryQualityDisplaySO> accessoryQualityDisplaySO;
    Weak<CombatItemIconSO> combatItemIconSO;
    Weak<Text> qualityTxt;
    Weak<Text> accessoryNameTxt;
    Weak<Text> combatItemNameTxt;
    Weak<Text> combatItemLevelTxt;
    Weak<Image> qualityBGImg;
    Weak<Image> accessoryBGImg;
    Weak<Image> accessoryIconImg;
    Weak<Image> combatItemImg;
    Weak<Image> carIcon;
    Weak<Text> speedTxt;
    Weak<Text> accelerationTxt;
    Weak<Text> durableTxt;
    Weak<Text> nitroTxt;
    Weak<Text> advantageStatTxt;
    Weak<Text> disadvantageStatTxt;
};

}  // namespace menu
