#pragma once

#include <map>
#include <vector>

#include "common/components/singleton.h"
#include "menu/layer.h"

namespace menu {

enum class TutorialType { GarageTutorial, WorkShopTutorial };
DESCRIBED_ENUM(TutorialType);

struct TutorialGO {
    DESCRIBED(TutorialGO);

    menu::TutorialType TutorialType = menu::TutorialType::GarageTutorial;
    Weak<SceneObject> TutorialPF;
};

/// Makes the tutorials that the menu needs only once, each when somebody first asks for it.
class TutorialManager : public MonoSingleton<TutorialManager> {
public:
    DESCRIBED(TutorialManager);

    /// Absent for a type that content has no template for.
    Weak<SceneObject> GetTutorial(TutorialType type);

private:
    std::vector<TutorialGO> tutorialGOs;
    std::map<TutorialType, Weak<SceneObject>> _tutorialHolder;
};

}  // namespace menu
