#pragma once

#include "engine/core/asset.h"
#include "race/basics/ability.h"

namespace race {

class Attachment;

/// What a layout's triggers can do for the car that touches them.
class ToolObject : public Asset {
public:
    DESCRIBED(ToolObject);

    void GetThroughTimeGate(Weak<BaseCarController> vehicle);
    void GiveBonusTimeItem(Weak<BaseCarController> vehicle);
    void GiveMisteryBox(Weak<BaseCarController> vehicle);
    /// Attaches `DebugAttachment` to every car but the player's.
    void AddDebugAttachment();

    Weak<Attachment> DebugAttachment;
};

/// Gives one chosen item. Online it gives an ordinary box, since the match server decides what is in it.
class ToolObjectSpecifically : public Asset {
public:
    DESCRIBED(ToolObjectSpecifically);

    void GiveSpecificallyBox(Weak<BaseCarController> vehicle);

private:
    Ability::Identity _idItem{};
    int _level = 0;
};

}  // namespace race
