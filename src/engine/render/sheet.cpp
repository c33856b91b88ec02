/*
 * Packs pictures into one larger picture, in rows with a gutter around each. `Arrange` tries
 * several row widths and keeps the smallest result, working with sizes alone. `Fits` and `Pack`
 * both rely on it, and the same input gives the same arrangement, so what `Fits` accepts is what
 * `Pack` draws. Pixels are only touched at the end, when `PasteWithGutter` spreads colour into
 * clear pixels and copies each picture with its rim.
 */
#include "engine/render/sheet.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numeric>
#include <optional>

#include <fmt/core.h>

#include "engine/core/errors.h"
#include "engine/math/scalar.h"

namespace engine {
namespace {

/// Filtering also reads the colour of clear pixels, so each takes that of the nearest visible one in its line.
void BleedAlong(std::span<PackedColor> pixels, std::vector<bool>& hasColor, int first, int step, int count) {
    // The last place with a colour, or -1 before the first. The loop runs one step past the line
    // to close the gap that may be left at its end.
    int previous = -1;
    for (int place = 0; place <= count; ++place) {
        if (place < count && !hasColor[first + place * step]) continue;
        // A line without any colour stays as it is, for the pass in the other direction to fill.
        if (previous < 0 && place == count) return;

        for (int gap = previous + 1; gap < place; ++gap) {
            // The nearer side wins, and the previous one at equal distance. With colours at 2 and
            // 6, places 3 and 4 take from 2, and 5 takes from 6.
            const bool takesPrevious = place == count || (previous >= 0 && gap - previous <= place - gap);
            const PackedColor source = pixels[first + (takesPrevious ? previous : place) * step];
            // Alpha stays 0, so the pixel remains invisible and only its colour changes. Marking
            // it lets the pass over the columns use it as a source.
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
    // After this pass each row is either wholly coloured or wholly clear. The columns then fill
    // the clear rows, so only a picture with no visible pixel keeps its clear colours. The order
    // of the two passes decides which colour wins.
    for (int y = 0; y < height; ++y) BleedAlong(pixels, hasColor, y * width, 1, width);
    for (int x = 0; x < width; ++x) BleedAlong(pixels, hasColor, x, width, height);

    for (int y = -gutter; y < height + gutter; ++y) {
        for (int x = -gutter; x < width + gutter; ++x) {
            // Places outside the picture are clamped to its nearest edge pixel, which is what
            // fills the gutter; the corners of the gutter repeat the corner pixels.
            const int source = std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1);
            sheet.Set(corner.X + x, corner.Y + y, pixels[source]);
        }
    }
}

struct Arrangement {
    /// Infinite when it does not fit.
    double Area(int maxSide) const {
        // Multiplied as doubles, so that large sides do not overflow an int.
        return std::max(Width, Height) <= maxSide ? static_cast<double>(Width) * Height : Math::Infinity;
    }

    int Width = 0;
    int Height = 0;
    std::vector<Sheet::Corner> Corners;
};

using Order = std::vector<std::size_t>;

/// In rows of at most that width.
Arrangement ArrangeInRows(std::span<const Picture> pictures, const Order& order, int gutter, int width) {
    Arrangement result{.Corners{pictures.size()}};
    Sheet::Corner next;
    for (const std::size_t index : order) {
        const int cellWidth = pictures[index].Width() + 2 * gutter;
        // A picture wider than the row still gets one to itself, because a row is never broken
        // while it is empty. The result can therefore be wider than `width`, and the caller has to
        // check it.
        if (next.X > 0 && next.X + cellWidth > width) next = {0, result.Height};
        // Stored under the picture's own index, not in the order of placing, and past the gutter,
        // so it is the corner of the picture and not of its cell.
        result.Corners[index] = {next.X + gutter, next.Y + gutter};
        next.X += cellWidth;
        result.Width = std::max(result.Width, next.X);
        result.Height = std::max(result.Height, next.Y + pictures[index].Height() + 2 * gutter);
    }
    return result;
}

/// The smallest sheet of several about as wide as high, with the tallest pictures first.
Arrangement Arrange(std::span<const Picture> pictures, SheetLimits limits) {
    Order tallestFirst(pictures.size());
    std::iota(tallestFirst.begin(), tallestFirst.end(), 0);
    // A stable sort keeps pictures of equal height in the order given. Similar heights in a row
    // waste little space above the shorter ones.
    std::ranges::stable_sort(tallestFirst, std::greater(), [&](std::size_t index) { return pictures[index].Height(); });

    double area = 0;
    for (const Picture& picture : pictures) {
        area += (picture.Width() + 2.0 * limits.Gutter) * (picture.Height() + 2.0 * limits.Gutter);
    }
    std::optional<Arrangement> best;
    for (const double stretch : {1.1, 0.7, 0.8, 0.9, 1.0, 1.2, 1.3, 1.4, 1.5}) {
        const int width = std::min(static_cast<int>(std::sqrt(area) * stretch), limits.MaxSide);
        auto arrangement = ArrangeInRows(pictures, tallestFirst, limits.Gutter, width);
        // Only a strictly smaller area replaces the best, so the earlier stretch wins a tie. Two
        // pictures of 56 by 56 with a gutter of 4 give 64 by 128 at 1.1, and 128 by 64 at 1.5 does
        // not replace it. When nothing fits, all areas are infinite and the first arrangement
        // stays, so `best` is set in any case.
        if (!best || arrangement.Area(limits.MaxSide) < best->Area(limits.MaxSide)) best = std::move(arrangement);
    }
    return *std::move(best);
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
