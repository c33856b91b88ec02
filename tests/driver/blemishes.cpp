#include "tests/driver/blemishes.h"

#include <algorithm>

#include <glm/common.hpp>

#include "engine/gui/canvas.h"
#include "engine/gui/controls/control.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/gui/plane_geometry.h"
#include "engine/gui/screen_reader.h"
#include "engine/gui/text/text.h"
#include "engine/scene/scene.h"
#include "engine/text/regex.h"
#include "engine/text/strings.h"
#include "menu/shared/texts/moving_text.h"
#include "ui/pressing/back_key.h"

namespace driver {
namespace {

constexpr float Leeway = 4;  // Units.
constexpr float SeenAlpha = 0.1f;

/// Whether a text that is too long moves sideways, by itself or when the player drags it, so that all of it can be
/// read.
bool ScrollsSideways(const Text& text) {
    if (text.Find<menu::AutoMovingText_PingPong>()) return true;
    const auto view = text.FindInParents<ScrollView>();
    return view && view->Scrolls(AxisX);
}

/// Whether a word is broken where this line begins. One that repeats a single letter is a player's, and may be of any
/// length.
bool SplitsWord(Text& text, const TextLine& line) {
    const auto& shaped = text.Shaped();
    if (line.Begin == 0 || line.Begin >= shaped.Count() || shaped.Characters[line.Begin].MayBeginLine) return false;

    const auto last = shaped.Source.Characters[line.Begin - 1];
    return last != U'\n' && last != shaped.Source.Characters[line.Begin];
}

/// The longest name that a player can have.
bool RepeatsOneLetter(std::string_view words) {
    return words.find_first_not_of(words.front()) == std::string_view::npos;
}

std::string_view TextBlemish(Text& text, const VisibleGraphics::Item& item, bool isOnScreen) {
    // The design's version, such as V01_0001, is meant to be read.
    static const Regex keyOrGap(
        R"(^(?!V\d+_\d+$)\w+_\w+$|^[A-Z]\w*[a-z]/[A-Z][a-z]\w+$|\{\w*\}|</?(color|b|size|sprite))");
    const auto words = text.PlainText();
    const auto field = text.FindInParents<InputField>();
    if (field && field->GetText() == words) return "";  // What the player types slides along.
    if (words.empty()) return text.Term().empty() ? "" : "has no text for its term";
    // A text with this tag is a player's own, who may write what they like.
    const bool isOwn = Strings::Contains(text.GetText(), "<lt>");
    if (!isOwn && keyOrGap.IsMatch(words)) return "shows a key or a placeholder";

    const Rect box = text.GetRectTransform()->LocalRect();
    const auto& lines = text.CurrentLayout().Lines();
    float height = 0;
    for (const auto& line : lines) {
        height += line.Height;
        if (line.IsCut) return RepeatsOneLetter(words) ? "" : "is cut short";
        if (SplitsWord(text, line)) return "splits a word";
        if (line.Width > box.width + Leeway) return "is wider than its box";

        const auto along = [&](float x) { return (item.ToSheet * Vector4(box.x + line.Origin.x + x, 0, 0, 1)).x; };
        const bool isOut = along(0) < item.Window.x - Leeway || along(line.Width) > item.Window.Max().x + Leeway;
        const bool isIn = along(line.Width) > item.Window.x && along(0) < item.Window.Max().x;
        if (isOnScreen && isOut && isIn && !ScrollsSideways(text)) return "is clipped";
    }
    return lines.size() > 1 && height > box.height + Leeway ? "has more lines than fit" : "";
}

/// An image without its picture is a plain white box.
bool LacksPicture(const Image& image, const VisibleGraphics::Item& item) {
    const Vector2 size = image.GetRectTransform()->Size();
    return !image.GetSprite() && !image.GetTexture() && !image.GetMaterial() && image.Radius() == 0 &&
           image.GetColor() * item.Tint == Colors::White && image.GetGradient() == CornerColors() &&
           std::min(size.x, size.y) > 4 * Leeway;
}

std::string_view LookBlemish(const VisibleGraphics::Item& item, bool isOnScreen) {
    if (const auto image = item.Source.As<Image>()) return LacksPicture(*image, item) ? "has no picture" : "";

    const auto text = item.Source.As<Text>();
    return text ? TextBlemish(*text, item, isOnScreen) : "";
}

Rect OnSheet(const VisibleGraphics::Item& item, const Rect& area) {
    return BoundsOf(area, item.ToSheet).Intersection(item.Window);
}

/// The texts of one sheet that nothing has covered so far.
class TextsInView {
public:
    /// Gives a text that this one lies across, if there is one; the same words are its outline. Takes the items in
    /// their drawing order.
    Weak<Text> Add(const VisibleGraphics::Item& item) {
        const float alpha = item.Source->Alpha() * item.Tint.a;
        const auto text = item.Source.As<Text>();
        if (!text) {
            if (alpha > 1 - SeenAlpha) Cover(OnSheet(item, item.Source->GetRectTransform()->LocalRect()));
            return nullptr;
        }
        if (alpha < SeenAlpha) return nullptr;

        const auto areas = LinesOf(item);
        Weak<Text> crossed;
        for (const auto& other : _texts) {
            const auto overlaps = [&](const Rect& area) {
                const Rect common = area.Intersection(other.Area);
                return common.width > Leeway && common.height > Leeway;
            };
            if (std::ranges::any_of(areas, overlaps) && other.Source->GetText() != text->GetText())
                crossed = other.Source;
        }
        for (const auto& area : areas) _texts.push_back({text, area});
        return crossed;
    }

private:
    struct Line {
        Weak<Text> Source;
        Rect Area;
    };

    void Cover(const Rect& area) {
        std::erase_if(_texts, [&](const Line& line) { return area.Contains(line.Area.Center()); });
        for (auto& line : _texts) {  // Of the others, one end may be covered.
            const Rect common = line.Area.Intersection(area);
            if (common.IsEmpty() || common.height < line.Area.height) continue;
            const bool isLeftCovered = common.x <= line.Area.x;
            if (isLeftCovered) line.Area.x += common.width;
            line.Area.width -= common.width;
        }
    }

    std::vector<Line> _texts;
};

/// Inside a group that lets touches through, a control is off, however it looks.
bool IsOn(const Control& control) {
    for (auto object = control.GetObject(); object; object = object->Parent()) {
        const auto group = object->Find<CanvasGroup>();
        if (group && !group->BlocksTouches()) return false;
    }
    return control.AcceptsInput();
}

bool IsSeen(const Weak<Graphic>& graphic) {
    return graphic && !graphic.As<TouchArea>() && graphic->Alpha() > SeenAlpha;
}

/// Whether the player can see the object. A control may be seen by its parts alone.
bool IsSeen(Weak<SceneObject> object) {
    if (!object->Find<Control>()) return IsSeen(object->Find<Graphic>());
    return std::ranges::any_of(object->FindAllInChildren<Graphic>(), [](const auto& part) { return IsSeen(part); });
}

/// At most a badge at the control's edge still shows then.
bool IsBeyondItsList(const Weak<Control>& control) {
    const auto list = control->FindInParents<ScrollView>();
    return list &&
           RectTransform::Of(control)->ScreenRect().Intersection(RectTransform::Of(list)->ScreenRect()).IsEmpty();
}

/// A scroll view takes touches without a picture of its own, and is seen by the panel that it stands on. So does what
/// closes a small choice when the player taps beside it, as the back key does.
bool IsSeenToCover(Weak<SceneObject> hit, const Weak<SceneObject>& control) {
    for (; hit && !control->IsWithin(hit); hit = hit->Parent()) {
        if (IsSeen(hit) || hit->Find<BackKeyHides>()) return true;
    }
    return false;
}

}  // namespace

std::vector<Rect> LinesOf(const VisibleGraphics::Item& item) {
    constexpr float capitals = 0.7f;
    const auto text = item.Source.As<Text>();
    const Rect box = text->GetRectTransform()->LocalRect();
    std::vector<Rect> lines;
    for (const auto& line : text->CurrentLayout().Lines()) {
        const Vector2 start = box.Min() + line.Origin;
        lines.push_back(OnSheet(item, {start.x, start.y, line.Width, capitals * text->CurrentLayout().FontSize()}));
    }
    return lines;
}

std::vector<Blemish> FindBlemishesToSee(const VisibleGraphics& visible) {
    std::vector<Blemish> findings;
    for (const auto& sheet : visible.Sheets()) {
        const bool isOnScreen = sheet.Root->Space() != DrawSpace::World;
        TextsInView texts;
        for (const auto& item : visible.ItemsOf(sheet)) {
            const auto path = [&] { return item.Source->GetObject()->Path(); };
            const auto crossed = isOnScreen ? texts.Add(item) : nullptr;
            if (crossed) findings.push_back({fmt::format("{} lies across {}", path(), crossed->GetObject()->Path())});

            const auto blemish = item.Source->Alpha() > 0 ? LookBlemish(item, isOnScreen) : "";
            if (blemish.empty()) continue;
            const auto text = item.Source.As<Text>();
            findings.push_back({fmt::format("{} {}", path(), blemish), text ? ": " + text->GetText() : ""});
        }
    }
    return findings;
}

std::vector<Blemish> FindBlemishesToTouch() {
    std::vector<Blemish> findings;
    Weak<SceneObject> cover;
    bool isAnyInReach = false;
    for (const auto& control : Scenes::FindAll<Control>()) {
        const auto object = control->GetObject();
        const auto area = IsOn(*control) ? ScreenReader::VisibleArea(object) : std::nullopt;
        if (!area) continue;
        const auto hit = PointerRouter::HitTest(area->Center());
        // What has just opened lies on top, and takes taps a moment later.
        if (ScreenReader::PressPoint(object) || (hit && hit->IsWithin(object))) {
            isAnyInReach = true;
            continue;
        }
        if (!hit || IsBeyondItsList(control)) continue;  // The game takes no touches there now.
        if (IsSeenToCover(hit, object)) {
            cover = hit;
        } else {
            findings.push_back({fmt::format("{} cannot be tapped, because of {}", object->Path(), hit->Path())});
        }
    }
    if (cover && !isAnyInReach) findings.push_back({cover->Path() + " keeps everything from being tapped"});
    return findings;
}

}  // namespace driver
