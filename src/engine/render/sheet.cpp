#include "engine/render/sheet.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numeric>

#include <fmt/core.h>

#include "engine/core/errors.h"

namespace engine {
namespace {

/// Filtering also reads the colour of clear pixels, so each takes that of the nearest visible one in its line.
void BleedAlong(std::span<PackedColor> pixels, std::vector<bool>& hasColor, int first, int step, int count) {
    int previous = -1;
    for (int place = 0; place <= count; ++place) {
        if (place < count && !hasColor[first + place * step]) continue;
        if (previous < 0 && place == count) return;

        for (int gap = previous + 1; gap < place; ++gap) {
            const bool takesPrevious = place == count || (previous >= 0 && gap - previous <= place - gap);
            const PackedColor source = pixels[first + (takesPrevious ? previous : place) * step];
            pixels[first + gap * step] = {source.r, source.g, source.b, 0};
            hasColor[first + gap * step] = true;
        }
        previous = place;
    }
}

/// The gutter repeats the picture's edge, so one that is stretched or sliced stays solid up to its rim.
void PasteWithGutter(Picture& sheet, const Picture& picture, Sheet::Corner corner, int gutter) {
    const int width = picture.Width();
    const int height = picture.Height();
    std::vector<PackedColor> pixels;
    std::vector<bool> hasColor;
    for (int index = 0; index < width * height; ++index) {
        pixels.push_back(picture.At(index % width, index / width));
        hasColor.push_back(pixels.back().a > 0);
    }
    for (int y = 0; y < height; ++y) BleedAlong(pixels, hasColor, y * width, 1, width);
    for (int x = 0; x < width; ++x) BleedAlong(pixels, hasColor, x, width, height);

    for (int y = -gutter; y < height + gutter; ++y) {
        for (int x = -gutter; x < width + gutter; ++x) {
            const int source = std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1);
            sheet.Set(corner.X + x, corner.Y + y, pixels[source]);
        }
    }
}

/// About that of a square which holds them all.
int SheetWidthFor(std::span<const Picture> pictures, SheetLimits limits) {
    double area = 0;
    int widest = 0;
    int inOneRow = 0;
    for (const Picture& picture : pictures) {
        area += (picture.Width() + 2.0 * limits.Gutter) * (picture.Height() + 2.0 * limits.Gutter);
        widest = std::max(widest, picture.Width() + 2 * limits.Gutter);
        inOneRow += picture.Width() + 2 * limits.Gutter;
    }
    return std::max(widest, std::min({static_cast<int>(std::sqrt(area) * 1.1), inOneRow, limits.MaxSide}));
}

struct Arrangement {
    int Width = 0;
    int Height = 0;
    std::vector<Sheet::Corner> Corners;
};

/// In rows, the tallest first.
Arrangement Arrange(std::span<const Picture> pictures, SheetLimits limits) {
    std::vector<std::size_t> tallestFirst(pictures.size());
    std::iota(tallestFirst.begin(), tallestFirst.end(), 0);
    std::ranges::stable_sort(tallestFirst, std::greater(), [&](std::size_t index) { return pictures[index].Height(); });

    Arrangement result{.Width = SheetWidthFor(pictures, limits), .Corners{pictures.size()}};
    Sheet::Corner next;
    for (const std::size_t index : tallestFirst) {
        const int cellWidth = pictures[index].Width() + 2 * limits.Gutter;
        if (next.X + cellWidth > result.Width) next = {0, result.Height};
        result.Corners[index] = {next.X + limits.Gutter, next.Y + limits.Gutter};
        next.X += cellWidth;
        result.Height = std::max(result.Height, next.Y + pictures[index].Height() + 2 * limits.Gutter);
    }
    return result;
}

}  // namespace

bool Sheet::Fits(std::span<const Picture> pictures, SheetLimits limits) {
    const Arrangement arrangement = Arrange(pictures, limits);
    return std::max(arrangement.Width, arrangement.Height) <= limits.MaxSide;
}

Sheet Sheet::Pack(std::span<const Picture> pictures, SheetLimits limits) {
    if (!Fits(pictures, limits)) {
        throw FormatError(fmt::format("the sprites do not fit on {0} by {0} pixels", limits.MaxSide));
    }
    Arrangement arrangement = Arrange(pictures, limits);
    Sheet sheet{Picture(arrangement.Width, arrangement.Height), std::move(arrangement.Corners)};
    for (std::size_t index = 0; index < pictures.size(); ++index) {
        PasteWithGutter(sheet.Pixels, pictures[index], sheet.Corners[index], limits.Gutter);
    }
    return sheet;
}

}  // namespace engine
