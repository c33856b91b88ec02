#pragma once

#include <span>
#include <vector>

#include "engine/render/picture.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Pictures side by side on one, far enough apart that filtering does not mix them.
struct Sheet {
    static constexpr int MaxSide = 4096;

    struct Corner {
        int X = 0;
        int Y = 0;
    };

    /// Throws `FormatError` when they do not fit.
    static Sheet Pack(std::span<const Picture> pictures);

    Picture Pixels;
    std::vector<Corner> Corners;  ///< The bottom left of each picture, in the order given.
};

}  // namespace pipeline
