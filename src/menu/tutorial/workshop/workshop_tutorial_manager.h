#pragma once

#include <map>
#include <vector>

#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

enum class WSTutType { Fuse, Schematic };
DESCRIBED_ENUM(WSTutType);

/// A tutorial of the workshop.
class WSTutBase : public Component {
public:
    DESCRIBED(WSTutBase);

    virtual void Play() = 0;
    virtual void Close() { GetObject()->SetActive(false); }
};

struct WSTutGO {
    DESCRIBED(WSTutGO);

    WSTutType Type = WSTutType::Fuse;
    Weak<WSTutBase> Template;
};

/// Makes the workshop's tutorials, each when it is first played.
class WorkShopTutorialManager : public Component {
public:
    DESCRIBED(WorkShopTutorialManager);

    /// Nothing for one that the player has completed, or that content has no template for.
    void PlayTutorial(WSTutType type);
    Weak<WSTutBase> GetWorkShopTutorial(WSTutType type);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    std::vector<WSTutGO> workShopTutorials;
    std::map<WSTutType, Weak<WSTutBase>> _wsTutHolder;
};

}  // namespace menu
