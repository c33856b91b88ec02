#include <algorithm>
#include <array>

#include <glm/common.hpp>

#include "engine/core/log.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/control.h"
#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/gui/plane_geometry.h"
#include "engine/gui/text/text.h"
#include "engine/platform/screen.h"
#include "engine/scene/hidden.h"
#include "engine/scene/scene.h"
#include "engine/text/strings.h"
#include "menu/campaign/map/match_item.h"
#include "services/user/user_data.h"
#include "tests/driver/blemishes.h"
#include "ui/scrolling/drag_movers.h"

namespace driver {
namespace {

constexpr float SmallestTarget = 120;  // Units, each way, but for what a neighbour needs.
constexpr float NeighboursPart = 16;
constexpr float PartInReach = 0.8f;       // Of a control; a badge or a button may lie on the rest.
constexpr float PartThatMayHide = 0.15f;  // Of a line of text.
constexpr float VeilAlpha = 0.3f;

/// What is meant to be so, by a part of "PATH lies under PATH" or of the path of a control.
constexpr std::pair<std::string_view, std::string_view> Exceptions[]{
    {"VerticalScrollbar", "the list itself can be dragged"},
    {"Row/InfoButton", "the figures stand close, and a neighbour's explanation shows at once that it is one"},
    {"PopupFeedback/", "a notice goes by itself"},
    {"UnSelectButton", "it is whatever the rows of the garage leave free"},
    {"PopupChestInfoLayer/Window/Body/Area/", "the titles of the list wait at its ends for their turn"},
    {"Players/BottomItem", "the player's own row stays in view"},
    {"Racers/BottomItem", "the same"},
    {"Racers/TopItem", "the same"},
    {"Hero/Changes", "the choice opens over the profile, and closes at the next tap on its button"},
    {"ShortcutLayer/Safe/Side/More/", "the list of shortcuts opens over the screen, and closes at the next tap"},
    {"CarGarageItemSelect/", "the card repeats the row that it lies on"},
    {"MarketSellItemLayer/", "a summary, whose parts are named where they are chosen"},
    {"Shelf/List/Behind", "it is whatever the parts leave free"},
    {"Shelf/List/Content/Choice", "the card repeats the part that it lies on"},
    {"FinishList/Content/FinishChoice", "the card repeats the finish that it lies on"},
    {"PopupEmoteConfigure/Window/Body/Info/Hint", "the chosen emote takes its place"},
    {"ChestArea/BlockImage", "the cards wait until all of them are dealt"},
    {"MatchItem lies under "
     "LayerHost/Layers/CampaignHorizontalLayer/Map/Content/NormalMap/Cells/MatchItem/Root/RootImage",
     "the next stages stand beside a chosen one, below its bubble"},
    {"Selected/Bubble/Facts", "the map can be dragged, from under the shortcuts"},
    {"Cells/MatchItem lies under LayerHost/Layers/ShortcutLayer/", "the same"},
    {"Cells/MatchItem_NonLinear lies under LayerHost/Layers/ShortcutLayer/", "the same"},
    {"Selected/Explain lies under LayerHost/Layers/ShortcutLayer/", "the same"},
    {"MatchItem/Root/Unselected/Number", "the same"},
    {"MatchItem/Root/ChosenNumber", "the same"},
    {"Car/HideGO", "the cell of a car that is still to come hides the one that it showed before"},
    {"FilledSlot/SoldSlot/Gold", "what a sale brings takes the price's place"},
    {"StatBubble/", "an explanation closes at the next tap"},
    {"TopBar/InfoBubble", "an explanation closes at the next tap"},
    {"PayloadDescriptionGO/", "an explanation closes at the next tap"},
    {"PackBubble/", "what opens a car's pack is told for three seconds"},
    {"Players/Actions/", "what one can do with a player opens over the list, and closes at the next tap"},
    {"Body/List/Selection/", "a button lies on the car that was chosen for it"},
    {"CarParts/Selection/", "the same, on a part"},
    {"Bench/LockGO", "what is not open yet lies behind its lock"},
    {"Rate/MaxFuseRateSignGO", "the sign of the highest rate takes the place of its words"},
    {"MenuTutorials/Container/", "a lesson lies over whatever it is not about"},
    {"Tutorials/Garage/", "the same"},
    {"UpgradeCarButton/UpgradeHand/", "its hand lies on what to tap"},
    {"Workshop/WorkshopOffline", "offline, nothing can be downloaded either"},
    {"Garage/Art/Picture", "a new part flies to the garage, over its lock"},
    {"lies under Screen/Hud/BottomBar/Garage", "the showroom shows the garage only while something flies to it"},
    {"OpenChestLayer/Safe/Page/Title lies under LayerHost/Layers/TopBarLayer/",
     "money flies there, and the counter goes after it"},
    {"LayoutSetting/LayoutLock", "it tells why the buttons cannot be changed in a lesson"},
    {"RevDial/PointerRoot/", "a needle passes over its dial"},
    {"NitroButton/Offer", "the offer takes the button's place"},
    {"LeaderBoardTab/Strike", "who has dropped out is crossed out"},
    {"EliminatedBanner/Band/NameTag/CrossImage", "here, too"},
    {"RaceSelector/Content/Race lies under", "the list of tracks opens over their races, and closes at the next tap"},
    {"StartCountdown/Banner", "the countdown to a race lies above whatever screen the player is on"},
};

bool IsExcepted(std::string_view path) {
    return std::ranges::any_of(Exceptions,
                               [&](const auto& exception) { return Strings::Contains(path, exception.first); });
}

void NoteCover(std::vector<Blemish>& findings, const std::string& path, const std::string& cover) {
    const auto finding = fmt::format("{} lies under {}", path, cover);
    if (!cover.empty() && !IsExcepted(finding)) findings.push_back({finding});
}

Rect WholeScreen() {
    return Rect::FromMinMax({}, Screen::Size());
}

float PartOf(const Rect& area, const Rect& cover) {
    const Rect common = area.Intersection(cover);
    return area.IsEmpty() || common.IsEmpty() ? 0 : common.width * common.height / (area.width * area.height);
}

/// Whatever covers the whole screen, such as a backdrop or what dims it below a popup, begins a picture of its own.
bool FillsScreen(const Rect& area) {
    return PartOf(WholeScreen(), area) > 0.95f;
}

struct Piece : VisibleGraphics::Item {
    Rect Area;        ///< In pixels, as far as it shows.
    Rect Hides = {};  ///< Where nothing can be seen through it.
    float Alpha = 1;  ///< With that of the groups around it.
};

float LeastAlpha(const CornerColors& colors) {
    return std::min({colors.TopLeft.a, colors.TopRight.a, colors.BottomLeft.a, colors.BottomRight.a});
}

/// The part of a picture that surely hides what is behind it: most pictures are round at their corners, and a camera's
/// may have nothing at all behind its models.
Rect SolidArea(const Piece& piece) {
    const auto image = piece.Source.As<Image>();
    if (!image || piece.Alpha * LeastAlpha(image->GetGradient()) < 0.9f || image->GetMaterial() ||
        image->GetTexture() || image->FillAmount() < 1)
        return {};

    // A frame hides nothing.
    const auto isInside = [](const DrawVertex& vertex) {
        return vertex.Extra.x != VertexKind::RoundedShape || vertex.Uv == Vector2();
    };
    if (std::ranges::none_of(image->CurrentMesh().Vertices(), isInside)) return {};

    Rect drawn = image->MeshBounds();
    if (image->GetSprite() && !image->GetSprite()->HasBorder()) {
        const Vector2 edge = drawn.Size() * 0.15f;
        drawn = Rect::FromMinMax(drawn.Min() + edge, drawn.Max() - edge);
    }
    return BoundsOf(drawn, piece.ToSheet).Intersection(piece.Area);
}

/// From back to front.
std::vector<Piece> PiecesOf(const VisibleGraphics& visible) {
    std::vector<Piece> pieces;
    for (const auto& sheet : visible.Sheets()) {
        if (sheet.Root->Space() == DrawSpace::World) continue;
        for (const auto& item : visible.ItemsOf(sheet)) {
            Piece piece{item};
            piece.Window = item.Window.Intersection(WholeScreen());
            piece.Area =
                BoundsOf(item.Source->GetRectTransform()->LocalRect(), item.ToSheet).Intersection(piece.Window);
            piece.Alpha = item.Source->Alpha() * item.Tint.a;
            piece.Hides = SolidArea(piece);
            pieces.push_back(std::move(piece));
        }
    }
    return pieces;
}

/// Whether that is a bar at the end of the text's list. The text then comes out from under it when the list is dragged.
bool IsBarAtListsEnd(const Weak<Graphic>& text, const Weak<Graphic>& cover) {
    const auto list = text->FindInParents<ScrollView>();
    if (!list || cover->GetObject()->IsWithin(list->GetObject())) return false;
    const Rect view = list->GetRectTransform()->ScreenRect();
    const Rect common = view.Intersection(cover->GetRectTransform()->ScreenRect());
    return common.width > 0.95f * view.width || common.height > 0.95f * view.height;
}

/// Whether that belongs to a list of choices that is open. It lies over the screen, and closes at the next tap.
bool IsOfOpenChoices(const Weak<Graphic>& cover) {
    const auto dropdown = cover->FindInParents<Dropdown>();
    return dropdown && dropdown->IsOpen();
}

/// What hides most of one of the text's lines.
std::string CoverOf(std::span<const Piece> above, const Piece& text) {
    for (const Rect& line : LinesOf(text)) {
        if (!line.IsEmpty() && PartOf(line, Screen::SafeArea()) < 1 - PartThatMayHide) return "the notch";
        for (const auto& piece : above) {
            if (PartOf(line, piece.Hides) <= PartThatMayHide || IsOfOpenChoices(piece.Source)) continue;
            if (IsBarAtListsEnd(text.Source, piece.Source)) break;
            return piece.Source->GetObject()->Path();
        }
    }
    return "";
}

void FindHiddenTexts(std::vector<Blemish>& findings) {
    VisibleGraphics visible;
    visible.Collect(VisibleGraphics::Purpose::Drawing);
    const auto all = PiecesOf(visible);
    const auto veil = std::ranges::find_if(all.rbegin(), all.rend(), [](const Piece& piece) {
        return piece.Alpha > VeilAlpha && !piece.Source.As<Text>() && FillsScreen(piece.Area);
    });
    const std::span picture(veil.base(), all.end());
    for (std::size_t index = 0; index < picture.size(); ++index) {
        const auto& piece = picture[index];
        if (piece.Source.As<Text>() && piece.Alpha > 0.1f)
            NoteCover(findings, piece.Source->GetObject()->Path(), CoverOf(picture.subspan(index + 1), piece));
    }
}

/// What catches the presses of a control.
struct Target {
    Weak<Control> Owner;
    Rect Whole;   ///< In pixels.
    Rect InView;  ///< Without what is clipped off.
    float PixelsToUnit;
    Weak<SceneObject> Cover;  ///< What lies on too much of it, if anything does.
};

Rect Around(const Rect& one, const Rect& other) {
    if (one.IsEmpty()) return other;
    if (other.IsEmpty()) return one;
    return Rect::FromMinMax(glm::min(one.Min(), other.Min()), glm::max(one.Max(), other.Max()));
}

/// What a control's own list holds can lie beyond the control, and be dragged into view.
bool IsInListOf(const Control& control, const Weak<Graphic>& part) {
    const auto list = part->FindInParents<ScrollView>();
    return list && list->GetObject()->IsWithin(control.GetObject());
}

std::vector<Target> FindTargets(const VisibleGraphics& touchable) {
    std::vector<Target> targets;
    for (const auto& sheet : touchable.Sheets()) {
        if (sheet.Root->Space() == DrawSpace::World) continue;
        for (const auto& item : touchable.ItemsOf(sheet)) {
            const auto owner = item.Source->FindInParents<Control>();
            if (!owner || !owner->AcceptsInput() || IsInListOf(*owner, item.Source)) continue;

            const Rect local = item.Source->GetRectTransform()->LocalRect();
            const Insets padding = item.Source->TouchPadding();
            const Rect area =
                BoundsOf(Rect::FromMinMax(local.Min() + padding.Low(), local.Max() - padding.High()), item.ToSheet);
            auto target = std::ranges::find(targets, owner, &Target::Owner);
            if (target == targets.end())
                target = targets.insert(target, {.Owner = owner, .PixelsToUnit = sheet.Root->ScaleFactor()});
            target->Whole = Around(target->Whole, area);
            target->InView = Around(target->InView, area.Intersection(item.Window).Intersection(WholeScreen()));
        }
    }
    return targets;
}

struct Reach {
    bool IsInPlay = true;  ///< Off below a popup, whose surroundings take the presses.
    Weak<SceneObject> Cover;
};

Reach ReachOf(const Target& target, const VisibleGraphics& touchable) {
    constexpr int steps = 5;
    const auto object = target.Owner->GetObject();
    Weak<SceneObject> cover;
    int covered = 0;
    for (int step = 0; step < steps * steps; ++step) {
        const Vector2 place = (Vector2(step % steps, step / steps) + 0.5f) / static_cast<float>(steps);
        Weak<SceneObject> topmost;
        for (const auto& graphic : touchable.FindAt(target.InView.PointAt(place))) {
            const auto hit = graphic->GetObject();
            if (hit->IsWithin(object) || object->IsWithin(hit)) {
                if (topmost && !IsExcepted(topmost->Path())) {
                    cover = topmost;
                    ++covered;
                }
                break;
            }
            if (FillsScreen(graphic->GetRectTransform()->ScreenRect()) || IsOfOpenChoices(graphic))
                return {.IsInPlay = false};
            if (!topmost) topmost = hit;
        }
    }
    return {.Cover = covered > (1 - PartInReach) * steps * steps ? cover : nullptr};
}

/// The units along one axis at which a finger reaches it, up to what is enough.
float ReachAlong(Axis axis, const Target& target) {
    constexpr int steps = 30;
    const auto object = target.Owner->GetObject();
    const float whole = target.InView.Size()[axis] / target.PixelsToUnit;
    if (whole >= SmallestTarget) return whole;

    int reached = 0;
    for (int step = 0; step < steps; ++step) {
        Vector2 place = target.InView.Center();
        place[axis] += SmallestTarget * target.PixelsToUnit * ((step + 0.5f) / steps - 0.5f);
        const auto hit = PointerRouter::HitTest(place);
        if (hit && hit->IsWithin(object)) ++reached;
    }
    return SmallestTarget * reached / steps;
}

/// Without those that fill the screen, and those below a popup.
std::vector<Target> FindTargetsInPlay() {
    VisibleGraphics touchable;
    touchable.Collect(VisibleGraphics::Purpose::HitTest);
    auto targets = FindTargets(touchable);
    std::erase_if(targets, [&](Target& target) {
        if (target.InView.IsEmpty() || FillsScreen(target.Whole)) return true;
        const auto reach = ReachOf(target, touchable);
        target.Cover = reach.Cover;
        return !reach.IsInPlay;
    });
    return targets;
}

/// So it can be dragged into view.
bool IsInList(const Target& target) {
    return target.Owner->FindInParents<ScrollView>() || target.Owner->FindInParents<ui::TorvicScroll>();
}

bool IsWhole(const Target& target) {
    return PartOf(target.Whole, target.InView) > 0.99f;
}

/// While a difficulty is chosen, the campaign's map is up close, and its stages lie wherever that takes them. A tap on
/// the ground brings them all back.
bool IsStageOfMapUpClose(const Control& control) {
    return control.Find<menu::MatchItem>() && UserData::CurrentCampaignModeType() != CampaignModeType::Normal;
}

void FindHiddenTargets(std::vector<Blemish>& findings) {
    for (const auto& target : FindTargetsInPlay()) {
        const auto path = target.Owner->GetObject()->Path();
        if (!IsExcepted(path) && !IsInList(target) && PartOf(target.Whole, target.InView) < PartInReach)
            findings.push_back({path + " lies partly beyond the screen, or its frame"});
        if (target.Cover && IsWhole(target) && !IsStageOfMapUpClose(*target.Owner))
            NoteCover(findings, path, target.Cover->Path());
    }
}

/// Faded out or folded away on the way up to the list, as what a row shows only when it is open.
bool IsShutInList(const Weak<Graphic>& part, const Weak<ScrollView>& list) {
    for (auto object = part->GetObject(); object != list->GetObject(); object = object->Parent()) {
        const auto group = object->Find<CanvasGroup>();
        const bool isFolded = object->Find<RectClip>() && RectTransform::Of(object)->ScreenRect().IsEmpty();
        if (isFolded || (group && group->Alpha() == 0)) return true;
    }
    return false;
}

/// A list goes as far as its content does. What lies beyond can never be dragged into view. Lists that wait to be
/// opened count too.
void FindRowsOutOfReach(std::vector<Blemish>& findings) {
    for (const auto& list : Scenes::FindAll<ScrollView>()) {
        if (!list->Content() || IsHidden(*list)) continue;
        const Rect reach = Around(list->Viewport()->ScreenRect(), list->Content()->ScreenRect());
        for (const auto& text : list->Content()->GetObject()->FindAllInChildren<Text>()) {
            const Vector2 middle = text->GetRectTransform()->ScreenRect().Center();
            const Vector2 past = glm::max(reach.Min() - middle, middle - reach.Max());
            const bool isBeside = past.x > 0;
            if (isBeside == past.y > 0) continue;  // In reach, or parked far off until a row needs it.
            if (list->Scrolls(isBeside ? AxisX : AxisY) && text->FindInParents<ScrollView>() == list &&
                !IsShutInList(text, list))
                findings.push_back({text->GetObject()->Path() + " lies beyond the end of its list"});
        }
    }
}

}  // namespace

std::vector<Blemish> FindBlemishesOfLayout() {
    Layout::Flush();
    std::vector<Blemish> findings;
    FindRowsOutOfReach(findings);
    FindHiddenTexts(findings);
    FindHiddenTargets(findings);
    return findings;
}

std::vector<Blemish> FindSmallControls() {
    std::vector<Blemish> findings;
    for (const auto& target : FindTargetsInPlay()) {
        const auto path = target.Owner->GetObject()->Path();
        if (target.Cover || !IsWhole(target) || IsExcepted(path)) continue;
        const Vector2 reach(ReachAlong(AxisX, target), ReachAlong(AxisY, target));
        if (std::min(reach.x, reach.y) < SmallestTarget - NeighboursPart)
            findings.push_back({path + " is small to touch", fmt::format(": {:.0f}x{:.0f}", reach.x, reach.y)});
    }
    return findings;
}

void Report(const Blemish& blemish) {
    Log::Error("{}{}", blemish.What, blemish.Detail);
}

}  // namespace driver
