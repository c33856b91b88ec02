#pragma once

#include <span>
#include <vector>

#include "engine/render/picture.h"

namespace engine {

struct SheetLimits {
    int MaxSide = 4096;
    int Gutter = 4;  ///< Around each picture. So much lets it be drawn at a quarter of its size.
};

/// Pictures side by side on one, far enough apart that filtering does not mix them.
struct Sheet {
    struct Corner {
        int X = 0;
        int Y = 0;
    };

    static bool Fits(std::span<const Picture> pictures, SheetLimits limits = {});
    /// Throws `FormatError` when they do not fit.
    static Sheet Pack(std::span<const Picture> pictures, SheetLimits limits = {});

    Picture Pixels;
    std::vector<Corner> Corners;  ///< The bottom left of each picture, in the order given.
};

}  // namespace engine
