#pragma once

#include <vector>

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

/// Keeps at most one of its tabs open.
class UITabGroup : public Component {
public:
    DESCRIBED(UITabGroup);

private:
    void WhenCreated() override;
    void CloseOthers(Weak<UITabBase> tab, bool isOn);

    std::vector<Weak<UITabBase>> tabBases;  ///< By default those on and below the object.
};

}  // namespace menu
