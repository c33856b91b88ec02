#pragma once

#include <string>
#include <vector>

#include "engine/gui/rect_transform.h"
#include "engine/scene/component.h"
#include "race/basics/ability.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class CombatNotiCellUI;

/// What both feeds share: they hear of every car's kills, and reuse a few cells for them.
class CombatFeed : public Component {
public:
    DESCRIBED(CombatFeed);

    void OnKill(Ability::Identity identity, Weak<BaseCarController> attacker, Weak<BaseCarController> carTarget,
                int comboCount);

protected:
    void WhenCreated() override;
    void AddCell(Weak<CombatNotiCellUI> cell);
    /// Puts the notice where it belongs; 0 is the newest.
    virtual void Place(Weak<CombatNotiCellUI> cell, int age) = 0;
    virtual bool ShowsShields() const = 0;

private:
    /// A free one, or else the oldest; absent while there are no cells.
    Weak<CombatNotiCellUI> TakeCell();
    std::string NameOf(Weak<BaseCarController> car) const;

    Vector2 FirstOneScaleFactor{1, 1};
    Vector2 OthersScaleFactor{0.9f, 0.9f};

    std::vector<Weak<CombatNotiCellUI>> _cells;
    std::vector<Weak<CombatNotiCellUI>> activeCells;  ///< Newest first.
    std::string _playerNameText;
};

/// A feed whose slots are the places that content gives its cells.
class CombatNotiUIControllerManually : public CombatFeed {
public:
    DESCRIBED(CombatNotiUIControllerManually);

private:
    void WhenCreated() override;
    void Place(Weak<CombatNotiCellUI> cell, int age) override;
    bool ShowsShields() const override { return true; }

    std::vector<Weak<CombatNotiCellUI>> PreparedCells;  ///< The first stands in the slot of the newest notice.

    std::vector<Vector2> _slots;
};

}  // namespace race
