#pragma once

#include "engine/core/asset.h"
#include "engine/core/list.h"
#include "engine/math/color.h"
#include "engine/render/sprite.h"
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

}  // namespace ui
