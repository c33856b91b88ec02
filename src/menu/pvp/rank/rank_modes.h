#pragma once

#include <vector>

#include "data/records/enums/lobby_enums.h"
#include "engine/core/list.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "ui/layers/layer_base.h"

namespace menu {

struct PVPModeDisplayInfo {
    DESCRIBED(PVPModeDisplayInfo);

    MultiPlayMode Mode{};
    Weak<Sprite> BGSprite;
};

/// The pictures of the ranked modes. The game's is the asset `PVPModeDisplaySO`.
class PVPModeDisplaySO : public Asset {
public:
    DESCRIBED(PVPModeDisplaySO);

    /// A blank one, without a picture, for a mode that is not listed.
    PVPModeDisplayInfo GetDisplayInfo(MultiPlayMode mode) const;

private:
    std::vector<PVPModeDisplayInfo> DisplayInfos;
};

/// One ranked mode, which the player selects, or asks about. One at least stays selected.
class RankModeItem : public Component {
public:
    DESCRIBED(RankModeItem);

    void SetupData(MultiPlayMode mode);
    void OnSelected(bool isSelected);
    MultiPlayMode Data() const { return _data; }
    bool IsSelected() const { return _isSelected; }

private:
    void ToggleSelection();
    void ShowInfo();

    Weak<PVPModeDisplaySO> pvpModeDisplaySO;
    Weak<Text> modeTxt;
    Weak<Image> modeBG;
    Weak<SceneObject> border;
    Weak<SceneObject> borderSelect;
    Weak<SceneObject> dim;
    Weak<SceneObject> checkSign;

    MultiPlayMode _data = MultiPlayMode::Classic;
    bool _isSelected = false;
};

/// Explains the ranked modes, one after the other.
class RankModeInfoPanel : public Component {
public:
    DESCRIBED(RankModeInfoPanel);

    void SetupData(MultiPlayMode mode);

private:
    void OnShowModeInfo(int modeIndex);
    void ShowPrevious() { OnShowModeInfo(_currentModeIndex + 1); }
    void ShowNext() { OnShowModeInfo(_currentModeIndex - 1); }
    void Close() { GetObject()->SetActive(false); }

    Weak<PVPModeDisplaySO> pvpModeDisplaySO;
    Weak<Image> modeBG;
    Weak<Text> modeTxt;
    Weak<Text> descriptionTxt;
    std::vector<Weak<SceneObject>> _leafButtons;  ///< For several modes.

    int _currentModeIndex = 0;
};

/// The row of ranked modes. Each time that the menu opens, it starts with the classic race selected.
class RankModeSelector : public Component {
public:
    DESCRIBED(RankModeSelector);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void OnInitLayout();
    void OnShowRankModeInfo(Weak<RankModeItem> item);

    Weak<Transform> rankModeContainer;
    Weak<RankModeItem> rankModeItemPF;
    Weak<Transform> rankModeItemComingSoon;  ///< The last in the row.
    Weak<LayerBase> pvpMenuLayer;
    Weak<RankModeInfoPanel> rankModeInfoPanelPF;

    Weak<RankModeInfoPanel> _rankModeInfoPanel;
    std::vector<Weak<RankModeItem>> _rankModeItems;
};

}  // namespace menu
