#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// Shows the version line.
class LoadingLayer : public Component {
public:
    DESCRIBED(LoadingLayer);

private:
    void WhenCreated() override;

    Weak<Text> versionText;
};

/// An image that spins.
class LoadingImage_Extend : public Image {
public:
    DESCRIBED(LoadingImage_Extend);

private:
    void EachFrame() override;

    float _rotateSpeed = 2;  ///< Degrees counter-clockwise in a sixtieth of a second.
};

}  // namespace menu
