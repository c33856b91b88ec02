#pragma once

#include <array>
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "menu/showroom/shop/tab_content.h"

namespace menu {

/// The next level of the showroom, beside the present one.
struct ShowRoomLevelUpgrade {
    DESCRIBED(ShowRoomLevelUpgrade);

    struct LevelUpgradeInfor {
        DESCRIBED(LevelUpgradeInfor);

        void UpdateInfor(const std::string& level, const std::string& slot, const std::string& maxFloor,
                         const std::string& maximumDecoration) const;

        Weak<Text> Level;
        Weak<Text> Slot;
        Weak<Text> MaxFloor;
        Weak<Text> MaximumDecoration;  ///< The minutes of an income period.
    };

    void SetUpgradeInfor(int level, int ownedFloors);

    Weak<Button> UpgradeButton;
    int UpgradePrice = 0;
    Weak<Text> _upgradePriceTxt;
    std::vector<Weak<SceneObject>> _priceParts;  ///< What stands beside the price, and goes when there is none.
    LevelUpgradeInfor _currentLevelInfor;
    LevelUpgradeInfor _nextLevelInfor;
};

/// The floor that the present level offers.
struct ShowRoomFloorUpgrade {
    DESCRIBED(ShowRoomFloorUpgrade);

    void SetData(const data::ShowRoomData& data);
    /// Shows the price of leaving a level instead.
    void SetUpgradeInfor(int level);

    Weak<Button> UpgradeButton;
    int UpgradePrice = 0;
    Weak<Text> _upgradePriceTxt;
};

/// Sells the showroom's next level, or first the floor that the present one offers.
class ShowRoom_UpgradeTab : public ShowRoom_TabContent {
public:
    DESCRIBED(ShowRoom_UpgradeTab);

    void SetData(Shared<data::ShowRoomData> showRoomData, Shared<data::PlayerData> playerData) override;

private:
    void WhenCreated() override;
    void WhenEnabled() override { ReloadData(); }

    void ReloadData();
    Task<> UpgradeLevel();
    Task<> UpgradeFloor();
    void PlayUpgradeSound(bool isSuccess) const;

    ShowRoomLevelUpgrade _levelUpgrade;
    ShowRoomFloorUpgrade _floorUpgrade;
    Weak<AudioClip> _refusedSound;
    Weak<AudioClip> _upgradeSound;
};

}  // namespace menu
