#pragma once

#include "engine/core/dictionary.h"
#include "menu/tutorial/mask/dim_tutorial.h"

namespace menu {

/// Shows the hints of the menu's tutorials, by name, and the one dim behind them. Both give way while a popup lies over
/// the screen that they point into.
class UiTutorialController : public Component {
public:
    DESCRIBED(UiTutorialController);

    enum class UiName {
        TapPlay,
        FistLevelTapRace,
        SecondLevelTapRace,
        AfterGaraTapRace,
        TapNoneLinear,
        GotoWorkshop,
        GotoQuest,
        GotoQuestNoClaim,
        IntroduceQuest,
        ClaimQuest,
        ClaimRewardQuest,
        RememberCheckQuest,
        GotoShop,
        GotoChest,
        OpenChest,
        GotoPvP,
        PvPDownloadBundle,
        PvPDownloadBundleComplete,
        PvPGotoFindMatch,
        PVPStartFindMatch,
        GotoCampaing,
        TapRacePvP,
        TapPlayRank,
        TapFindMatch,
    };

    /// Throws for a name that content has no template for. A hint that is closed is made anew the next time.
    void OpenUi(UiName name, bool isOpen);
    /// The dim is kept, with whatever has been set on it.
    void ActiveDim(bool isActive, bool dontEnableOverlay);

    // The dim's operations. They do nothing until it has first been shown.

    void SetRectAllowDim(Weak<RectTransform> rect) { OnDim(&DimTutorial::SetRectAllow, rect); }
    void AddRectAllowDim(Weak<RectTransform> rect) { OnDim(&DimTutorial::AddRectAllow, rect); }
    void RemoveRectAllowDim(Weak<RectTransform> rect) { OnDim(&DimTutorial::RemoveRectAllow, rect); }
    void RemoveAllRectAllowDim() { OnDim(&DimTutorial::RemoveAllRectAllow); }
    void SetBlock(bool isBlock) { OnDim(&DimTutorial::SetBlock, isBlock); }
    void AddInteractEvent(const Action<>& action) { OnDim(&DimTutorial::AddInteractEvent, action); }
    void RemoveInteractEvent(const Action<>& action) { OnDim(&DimTutorial::RemoveInteractEvent, action); }
    void AddSkipEvent(const Action<>& action) { OnDim(&DimTutorial::AddListenerSkip, action); }
    void RemoveSkipEvent(const Action<>& action) { OnDim(&DimTutorial::RemoveListenerSkip, action); }

private:
    void EachFrame() override;
    bool IsCovered() const;

    template <class... Params, class... Args>
    void OnDim(void (DimTutorial::*operation)(Params...), const Args&... args) {
        if (_dimTutorial) ((*_dimTutorial).*operation)(args...);
    }

    Weak<RectTransform> _container;
    Weak<DimTutorial> _dimPrefab;
    Dictionary<UiName, Weak<SceneObject>> _prefabs;

    Dictionary<UiName, Weak<SceneObject>> _cacheUis;
    Weak<DimTutorial> _dimTutorial;
};
DESCRIBED_ENUM(UiTutorialController::UiName);

}  // namespace menu
