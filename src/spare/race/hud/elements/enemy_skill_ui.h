#pragma once

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Shows and hides a panel, for a button.
class EnemySkillUI : public Component {
public:
    DESCRIBED(EnemySkillUI);

    void HandleOnClick() { _skillPanel->SetActive(!_skillPanel->IsActiveSelf()); }

private:
    Weak<SceneObject> _skillPanel;
};

}  // namespace race
