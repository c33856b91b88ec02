#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/icons/quality_displays.h"

// The parts of an accessory's sheet. Each ignores an absent accessory.
namespace menu {

/// Its quality, its name and the car that it fits.
class AccessoryTitleInfo : public Component {
public:
    DESCRIBED(AccessoryTitleInfo);

    void SetupData(Shared<AccessoryData> accessoryData);

private:
    Weak<AccessoryQualityDisplaySO> accessoryQualityDisplaySO;
    Weak<Image> qualityBg;
    Weak<Text> qualityTxt;
    Weak<Text> accessoryNameTxt;
    Weak<Text> carNameTxt;
};

/// Its combat power, and its combat item with the level that it adds.
class AccessoryPowerSkill : public Component {
public:
    DESCRIBED(AccessoryPowerSkill);

    void SetupData(Shared<data::AccessoryData> accessoryData);
    /// Colours the power against that of another accessory.
    void ComparePowerOtherItem(int comparePower);

    int Powervalue() const { return powerValues; }
    const Shared<data::AccessoryData>& AccessoryData() const { return _accessoryData; }
    const Shared<data::Accessory>& Accessory() const { return _accessory; }

private:
    void SetupPower();
    void SetupSkill();

    Weak<CombatItemIconSO> combatItemIconSO;
    Weak<Text> powerTxt;
    Weak<Text> skillLevelTxt;
    Weak<Image> skillIcon;
    int powerValues = 0;
    Shared<data::AccessoryData> _accessoryData;
    Shared<data::Accessory> _accessory;
};

/// One of its stats.
class AccessoryIndexElement : public Component {
public:
    DESCRIBED(AccessoryIndexElement);

    void SetupData(Shared<AccessoryData> accessoryData, ui::AccessoryIndexType type);
    void SetTextColor(Color color) { indexTxt->SetColor(color); }

    /// To two decimals.
    static float GetIndexValue(const Shared<AccessoryData>& accessoryData, ui::AccessoryIndexType type);

    ui::AccessoryIndexType AccessoryIndexType = ui::AccessoryIndexType::Speed;
    float IndexValue = 0;

private:
    void WhenCreated() override;
    Weak<Sprite> GetIcon(ui::AccessoryIndexType type) const;

    Weak<AccessoryIndexIconSO> accessoryIndexIconSO;
    Weak<Image> iconImg;
    Weak<Text> indexTxt;
    Weak<Sprite> _iconDefault;
};

/// What a passive effect is shown with. Its line is hidden while there is none.
struct PassiveLine {
    DESCRIBED(PassiveLine);

    Weak<SceneObject> Line;
    Weak<engine::Text> Text;
    Weak<Image> CombatItemIcon;
    Weak<Image> ArrowIcon;
    Weak<Sprite> ArrowSprite;
};

/// Its first advantage and its first disadvantage.
class AccessoryPassiveElement : public Component {
public:
    DESCRIBED(AccessoryPassiveElement);

    void SetupData(Shared<AccessoryData> accessoryData);

private:
    Weak<CombatItemIconSO> _combatItemIconSO;
    PassiveLine Advantage;
    PassiveLine Disadvantage;
};

}  // namespace menu
