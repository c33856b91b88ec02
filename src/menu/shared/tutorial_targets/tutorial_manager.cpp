#include "menu/shared/tutorial_targets/tutorial_manager.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"

namespace menu {

DESCRIBE_ENUM(TutorialType, GarageTutorial, WorkShopTutorial);
DESCRIBE(TutorialGO, FIELD(TutorialType), FIELD(TutorialPF));
DESCRIBE(TutorialManager, FIELD(tutorialGOs));

Weak<SceneObject> TutorialManager::GetTutorial(TutorialType type) {
    auto& tutorial = _tutorialHolder[type];
    const auto found = std::ranges::find(tutorialGOs, type, &TutorialGO::TutorialType);
    if (!tutorial && found != tutorialGOs.end()) tutorial = Instantiate(found->TutorialPF, GetObject());
    return tutorial;
}

}  // namespace menu
