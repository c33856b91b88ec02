#pragma once

#include <vector>

#include "engine/core/asset.h"
#include "engine/core/list.h"
#include "engine/math/color.h"
#include "engine/render/sprite.h"
#include "engine/scene/transform.h"
#include "services/events/menu_enums.h"
#include "ui/layer.h"

namespace ui {

// Lists that several templates read.

class SharedColors : public Asset {
public:
    DESCRIBED(SharedColors);

    List<Color> Colors;
};

class SharedSprites : public Asset {
public:
    DESCRIBED(SharedSprites);

    /// Fills the list up to that count with repeats of its first half.
    void CopySpritesToSelf(int targetCount);

    List<Weak<Sprite>> Sprites;
};

class SharedVector2 : public Asset {
public:
    DESCRIBED(SharedVector2);

    List<Vector2> ListPos;
};

class SharedVector3 : public Asset {
public:
    DESCRIBED(SharedVector3);

    List<Vector3> ListPos;
};

struct MatchStateColor {
    DESCRIBED(MatchStateColor);

    MatchState State = MatchState::Locked;
    Weak<engine::Sprite> Sprite;
};

class SharedMatchStateColor : public Asset {
public:
    DESCRIBED(SharedMatchStateColor);

    List<MatchStateColor> MatchStateColors;
};

/// Publishes where some objects are, in every frame.
class SetupSharedVector2 : public Component {
public:
    DESCRIBED(SetupSharedVector2);

private:
    void EachFrame() override;

    Weak<SharedVector2> sharedVector2;
    std::vector<Weak<Transform>> listItemPos;
    bool isRectTrans = false;  ///< Anchored positions, not those in the world.
};

}  // namespace ui
