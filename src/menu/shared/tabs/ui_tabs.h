#pragma once

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// A section that folds open.
class UITabBase : public Component {
public:
    DESCRIBED(UITabBase);

    void SetActive(bool active);
    /// Opening one that is open fills its panel again.
    virtual void SetActiveWithoutNotify(bool active);
    virtual void OnInitPanel() {}  ///< Fills the panel, each time that it opens.
    bool IsActive() const { return _isActive; }

    Event<Weak<UITabBase>, bool> OnActive;

private:
    Weak<SceneObject> panel;
    bool _isActive = false;
};

}  // namespace menu
