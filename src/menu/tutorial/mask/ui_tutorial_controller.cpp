#include "menu/tutorial/mask/ui_tutorial_controller.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "menu/tutorial/mask/tutorial_view.h"

namespace menu {

DESCRIBE_ENUM(UiTutorialController::UiName, TapPlay, FistLevelTapRace, SecondLevelTapRace, AfterGaraTapRace,
              TapNoneLinear, GotoWorkshop, GotoQuest, GotoQuestNoClaim, IntroduceQuest, ClaimQuest, ClaimRewardQuest,
              RememberCheckQuest, GotoShop, GotoChest, OpenChest, GotoPvP, PvPDownloadBundle, PvPDownloadBundleComplete,
              PvPGotoFindMatch, PVPStartFindMatch, GotoCampaing, TapRacePvP, TapPlayRank, TapFindMatch);
DESCRIBE(UiTutorialController, DESCRIBED_AS("MenuTutorialController"), FIELD(_container), FIELD(_dimPrefab),
         FIELD(_prefabs));

void UiTutorialController::OpenUi(UiName name, bool isOpen) {
    if (_prefabs.IsEmpty()) throw InvalidOperationError("Null or empty prefabs!");
    const auto prefab = _prefabs.GetOrDefault(name);
    if (!prefab) throw InvalidOperationError("Null prefab!");

    auto view = _cacheUis.GetOrDefault(name);
    if (!isOpen) {
        DestroyNow(view);
        view = nullptr;
    } else if (view) {
        view->SetActive(true);
    } else {
        view = Instantiate(prefab, _container);
    }
    _cacheUis.Set(name, view);
}

void UiTutorialController::ActiveDim(bool isActive, bool dontEnableOverlay) {
    if (!isActive) {
        if (_dimTutorial) _dimTutorial->Show(false);
        return;
    }
    if (!_dimTutorial) _dimTutorial = Instantiate(_dimPrefab, _container);
    _dimTutorial->Show(true);
    _dimTutorial->GetObject()->SetAsLastSibling();
    _dimTutorial->EnableOverlay(!dontEnableOverlay);
}

void UiTutorialController::EachFrame() {
    _container->GetObject()->SetActive(!IsCovered());
}

bool UiTutorialController::IsCovered() const {
    return std::ranges::any_of(_cacheUis, [](const auto& entry) {
        const auto hint = entry.second ? entry.second->template Find<TutorialView>() : nullptr;
        return hint && hint->IsCovered();
    });
}

}  // namespace menu
