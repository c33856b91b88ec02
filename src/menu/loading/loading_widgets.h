#pragma once

#include <string>

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// "Version 1.2 (34)", with `label` as its first word.
std::string VersionLine(const std::string& label);

/// A term for the start-up screens: in English for a language whose fonts have yet to be loaded.
std::string StartupText(std::string_view term);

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
