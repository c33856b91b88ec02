#pragma once

#include "engine/gui/graphics/image.h"
#include "menu/layer.h"

namespace menu {

/// Marks a new level of the workshop: a glow, and a star that flares up in it.
class WSAnimLevelUp : public Component {
public:
    DESCRIBED(WSAnimLevelUp);

    void PlayAnim();

private:
    Weak<Image> glowCircle;
    Weak<Image> flareStar;
};

}  // namespace menu
