#pragma once

#include <optional>

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "menu/pvp/maps/map_chooser.h"
#include "menu/pvp/rank/rank_points.h"
#include "menu/pvp/section_panel.h"
#include "ui/icons/icon_tables.h"

namespace menu {

/// The season, and the player's rank in the last one, now, and at its best.
class PVPRankPanelInfo : public Component {
public:
    DESCRIBED(PVPRankPanelInfo);

    void SetupData();

private:
    void WhenDestroyed() override { _countdown.Cancel(); }

    Task<> SetupTitle();
    void SetupPreviousRank();
    void SetupCurrentRank();
    void SetupBestRank();
    /// Dots stand for a rank that there is not.
    void ShowRank(Weak<Image> icon, Weak<Text> name, std::optional<int> score) const;

    Weak<RankIconSO> rankIconSO;
    Weak<Text> seasonTimeLeftTxt;
    Weak<Text> seasonTxt;
    Weak<Text> rankPointTxt;
    Weak<Image> preRankIcon;
    Weak<Text> preRankName;
    Weak<Image> currentRankIcon;
    Weak<Text> currentRankName;
    Weak<Image> bestRankIcon;
    Weak<Text> bestRankName;

    CancellationSource _countdown;
};

/// Ties the chooser of a map to the ranked search.
class PVPRankSettingPanel : public Component {
public:
    DESCRIBED(PVPRankSettingPanel);

    void SetupData();
    Weak<menu::SettingChooseMapPanel> SettingChooseMapPanel() const { return settingChooseMapPanel; }

private:
    void WhenCreated() override;
    static void OnSelectRace(int mapId, int raceId);

    Weak<menu::SettingChooseMapPanel> settingChooseMapPanel;
};

/// The section of the PvP menu in which the player sets out for a ranked race.
class RankMenuPanel : public PvpSectionPanel {
public:
    DESCRIBED(RankMenuPanel);

    void SetActive(bool isOn) override;

private:
    Task<> OnPlayRankButtonClick();
    List<String> GetBundleNames() const;

    Weak<PVPRankPanelInfo> rankPanelInfo;
    Weak<PVPRankSettingPanel> rankSettingPanel;
    Weak<Button> playRankButton;
    Weak<UpgradeRankPointAnimation> upgradeRankPointAnimation;
};

}  // namespace menu
