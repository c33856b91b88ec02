#include "engine/render/quick_picture.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <string_view>

#include "engine/core/errors.h"

namespace engine::QuickPicture {
namespace {

// The mark, the sides in two bytes each, and the steps. A step begins with its kind, in the first two bits or in the
// whole byte, and has at most five bytes, so that many follow the last one for a reader to run into.
constexpr std::string_view Mark = "TQP1";
constexpr std::size_t HeaderBytes = Mark.size() + 4;
constexpr std::size_t LongestStep = 5;

constexpr std::uint8_t KindBits = 0xC0;
constexpr std::uint8_t Recent = 0x00;      ///< A colour met before, by its place among the recent ones.
constexpr std::uint8_t SmallMove = 0x40;   ///< Each channel moves by -2 to 1.
constexpr std::uint8_t LargerMove = 0x80;  ///< Green moves by -32 to 31, and the others by -8 to 7 more than green.
constexpr std::uint8_t Repeat = 0xC0;      ///< The last colour, 1 to 62 times more.
constexpr std::uint8_t NewColor = 0xFE;    ///< With the last alpha.
constexpr std::uint8_t NewColorAndAlpha = 0xFF;
constexpr int LongestRepeat = 62;

constexpr PackedColor FirstColor(0, 0, 0, 255);

class RecentColors {
public:
    RecentColors() { _colors.fill({0, 0, 0, 0}); }

    PackedColor& operator[](std::size_t place) { return _colors[place]; }
    static std::size_t PlaceOf(PackedColor color) {
        return (color.r * 3 + color.g * 5 + color.b * 7 + color.a * 11) % Count;
    }

private:
    static constexpr std::size_t Count = 64;

    std::array<PackedColor, Count> _colors;
};

bool IsWithin(int value, int least, int most) {
    return value >= least && value <= most;
}

/// How far a channel moves, the short way round.
int Move(std::uint8_t from, std::uint8_t to) {
    return static_cast<std::int8_t>(to - from);
}

void AppendStep(std::vector<std::uint8_t>& file, PackedColor last, PackedColor next) {
    const auto append = [&file](auto... bytes) { (file.push_back(static_cast<std::uint8_t>(bytes)), ...); };
    if (next.a != last.a) return append(NewColorAndAlpha, next.r, next.g, next.b, next.a);

    const int red = Move(last.r, next.r);
    const int green = Move(last.g, next.g);
    const int blue = Move(last.b, next.b);
    if (IsWithin(red, -2, 1) && IsWithin(green, -2, 1) && IsWithin(blue, -2, 1)) {
        append(SmallMove | (red + 2) << 4 | (green + 2) << 2 | (blue + 2));
    } else if (IsWithin(green, -32, 31) && IsWithin(red - green, -8, 7) && IsWithin(blue - green, -8, 7)) {
        append(LargerMove | (green + 32), (red - green + 8) << 4 | (blue - green + 8));
    } else {
        append(NewColor, next.r, next.g, next.b);
    }
}

int SideAt(File file, std::size_t offset) {
    return file[offset] | file[offset + 1] << 8;
}

/// Reads the pixels of a file one stretch after the other.
class Reader {
public:
    explicit Reader(File file) : _end(file.data() + file.size() - LongestStep) {
        _place.Next = file.data() + HeaderBytes;
    }

    void Read(std::span<std::uint8_t> pixels) {
        Place place = _place;  // The compiler keeps it in registers, since no pixel can overwrite it.
        std::uint8_t* to = pixels.data();
        const std::uint8_t* const toEnd = to + pixels.size();
        while (to != toEnd) {
            if (place.Times == 0) {
                if (place.Next >= _end) throw FormatError("The picture is cut short");
                place.TakeStep(_recent);
            }
            for (; place.Times > 0 && to != toEnd; --place.Times, to += sizeof(PackedColor)) {
                std::memcpy(to, &place.Color, sizeof(PackedColor));
            }
        }
        _place = place;
    }

private:
    struct Place {
        void TakeStep(RecentColors& recent) {
            const std::uint8_t step = *Next++;
            Times = 1;
            if (step == NewColor || step == NewColorAndAlpha) {
                Color = {Next[0], Next[1], Next[2], step == NewColor ? Color.a : Next[3]};
                Next += step == NewColor ? 3 : 4;
            } else if ((step & KindBits) == Recent) {
                Color = recent[step];
            } else if ((step & KindBits) == SmallMove) {
                Color.r += (step >> 4 & 3) - 2;
                Color.g += (step >> 2 & 3) - 2;
                Color.b += (step & 3) - 2;
            } else if ((step & KindBits) == LargerMove) {
                const int green = (step & 0x3F) - 32;
                const std::uint8_t others = *Next++;
                Color.r += green + (others >> 4) - 8;
                Color.g += green;
                Color.b += green + (others & 0xF) - 8;
            } else {
                Times = (step & 0x3F) + 1;
            }
            recent[RecentColors::PlaceOf(Color)] = Color;
        }

        const std::uint8_t* Next = nullptr;
        PackedColor Color = FirstColor;
        int Times = 0;  ///< How many pixels are left to get that colour.
    };

    Place _place;
    RecentColors _recent;
    const std::uint8_t* _end;
};

}  // namespace

std::vector<std::uint8_t> Encode(const Picture& picture) {
    if (picture.Format() != PixelFormat::Rgba) throw InvalidOperationError("The picture has no colours");

    std::vector<std::uint8_t> file(Mark.begin(), Mark.end());
    for (const int side : {picture.Width(), picture.Height()}) {
        file.push_back(static_cast<std::uint8_t>(side));
        file.push_back(static_cast<std::uint8_t>(side >> 8));
    }
    RecentColors recent;
    PackedColor last = FirstColor;
    int repeats = 0;
    const auto endRepeat = [&] {
        if (repeats > 0) file.push_back(static_cast<std::uint8_t>(Repeat | (repeats - 1)));
        repeats = 0;
    };
    const auto data = picture.Data();
    for (std::size_t offset = 0; offset < data.size(); offset += sizeof(PackedColor)) {
        const PackedColor next(data[offset], data[offset + 1], data[offset + 2], data[offset + 3]);
        if (next == last) {
            if (++repeats == LongestRepeat) endRepeat();
            continue;
        }
        endRepeat();
        const std::size_t place = RecentColors::PlaceOf(next);
        if (recent[place] == next) {
            file.push_back(static_cast<std::uint8_t>(Recent | place));
        } else {
            AppendStep(file, last, next);
        }
        last = recent[place] = next;
    }
    endRepeat();
    file.insert(file.end(), LongestStep, 0);
    return file;
}

bool IsOne(File file) {
    return file.size() >= Mark.size() && std::equal(Mark.begin(), Mark.end(), file.begin());
}

PictureSize Measure(File file) {
    if (!IsOne(file) || file.size() < HeaderBytes + LongestStep) throw FormatError("The picture is damaged");
    const PictureSize size{.Width = SideAt(file, Mark.size()), .Height = SideAt(file, Mark.size() + 2)};
    const auto pixels = static_cast<std::size_t>(size.Width) * size.Height;
    if (std::max(size.Width, size.Height) > Picture::MaxSide || pixels > file.size() * LongestRepeat) {
        throw FormatError("The picture is damaged");
    }
    return size;
}

Picture Decode(File file) {
    const auto [width, height] = Measure(file);
    Picture picture(width, height);
    Reader(file).Read(picture.Data());
    return picture;
}

Picture DecodeHalf(File file) {
    const auto [width, height] = Measure(file);
    if (std::min(width, height) < 2) return Decode(file).Halved();

    constexpr int mostRows = 64;
    Picture half(width / 2, height / 2);
    Reader reader(file);
    for (int y = 0; y < half.Height(); y += mostRows / 2) {
        Picture rows(width, std::min(mostRows, 2 * (half.Height() - y)));
        reader.Read(rows.Data());
        half.Paste(0, y, half.Width(), rows.Height() / 2, rows.Halved().Data());
    }
    return half;
}

}  // namespace engine::QuickPicture
