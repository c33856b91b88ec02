#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// The outlines of the Material Design icons, by name.
class IconFont {
public:
    /// From a package in packages.txt.
    static constexpr const char* File =
        "/usr/share/fonts/svg/materialdesignicons-webfont/materialdesignicons-webfont.svg";

    /// `font` is the text of `File`.
    explicit IconFont(std::string_view font);

    /// An SVG element that fills the square from (0, 0) to (100, 100), in the inherited colour. An unknown name is a
    /// fault at `origin`.
    std::string Element(std::string_view name, const Node& origin) const;

private:
    std::map<std::string, std::string, std::less<>> _outlines;
};

}  // namespace pipeline
