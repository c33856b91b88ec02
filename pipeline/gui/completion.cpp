// Gives each GUI object what goes without saying: its rectangle, something to press, a scroll view's content.

#include <algorithm>

#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/gui/input/pointer_trigger.h"
#include "engine/gui/layout/layout_group.h"
#include "pipeline/gui/fields.h"
#include "pipeline/gui/rect_wish.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/objects/object_tree.h"
#include "pipeline/objects/shorthand.h"

namespace pipeline {
namespace {

template <class T>
std::string KeyOfComponent(const Node& object) {
    // The key is empty if the object has no component of this class or one derived from it, which
    // HasComponent relies on.
    return FindComponentKey(object, T::DescribedClass());
}

template <class T>
bool HasComponent(const Node& object) {
    return !KeyOfComponent<T>(object).empty();
}

bool NeedsRect(const Node& object, const Node* parent) {
    // An object under a GUI parent becomes part of the GUI unless it has a Transform of its own. A
    // wish for a rectangle or a GUI component makes it one in any case.
    const bool isInGui = parent && parent->Find("RectTransform") && !object.Find("Transform");
    return isInGui || object.Find(RectWishKey) || HasComponent<GuiComponent>(object);
}

void ApplyColor(Node& object) {
    const Node* const color = object.Find("color");
    if (!color) return;
    if (!HasComponent<Graphic>(object)) color->Fail("the object has no text or image to colour");

    // Moves the shorthand into the graphic as a default, so a colour written there directly is
    // kept.
    SetDefault(object, KeyOfComponent<Graphic>(object), "color", *color);
    object.Remove("color");
}

/// An object has one graphic, so a text on a box becomes its child.
void SplitOffLabel(Node& object) {
    if (!object.Find("Text") || !object.Find("Image")) return;

    Node label(Node::Kind::Map, object.Where());
    label.Set("name", Node::Scalar("Label", object.Where()));
    label.Set("Text", object.At("Text"));
    SetDefault(label, "Text", "align", "center");
    object.Remove("Text");
    // The label goes behind the children that are already there.
    ChildrenOf(object).Append(std::move(label));
}

void MakePressable(Node& object) {
    if (!HasComponent<Control>(object) && !HasComponent<ScrollView>(object) && !HasComponent<PointerTrigger>(object)) {
        return;
    }
    const std::string graphic = KeyOfComponent<Graphic>(object);
    // Touches are caught by the object's graphic. An object without one, such as a bare button,
    // gets a TouchArea for it.
    SetDefault(object, graphic.empty() ? "TouchArea" : graphic, "catchesTouches", "true");
}

bool NamesScrollContent(const Node& object) {
    const Node& view = object.At("ScrollView");
    const Node* const children = object.Find("children");
    const auto isPart = [](const Node& child) {
        const std::string& name = child.At("name").Text();
        return name == "Content" || name == "Viewport";
    };
    // Either a content named in the view or a child called Content or Viewport means that the
    // parts were laid out by hand, so nothing is wrapped.
    return view.Find("content") || view.Find("_content") ||
           (children && std::ranges::any_of(children->Items(), isPart));
}

Node MakeScrollContent(const Node& view, const Node::Place& place) {
    const Node* const horizontal = view.Find("horizontal");
    const Node* const vertical = view.Find("vertical");
    const bool across = horizontal && horizontal->Bool();
    // A view scrolls down unless told otherwise, but across only if asked to.
    const bool down = !vertical || vertical->Bool();

    Node content(Node::Kind::Map, place);
    content.Set("name", Node::Scalar("Content", place));
    // The content is fixed to the edge where scrolling starts: "top" when it doesn't scroll
    // across, "left" when it scrolls only across, and "top-left" when it does both.
    SetDefault(content, RectWishKey, "anchor", !across ? "top" : down ? "top-left" : "left");
    return content;
}

/// Moves the layout and the children of a scroll view into a new child, which is what then scrolls.
void WrapScrollContent(Node& object) {
    if (!object.Find("ScrollView") || NamesScrollContent(object)) return;

    Node content = MakeScrollContent(object.At("ScrollView"), object.Where());
    const std::string layout = KeyOfComponent<LayoutGroup>(object);
    if (layout.empty()) {
        // Code gives it a size.
        SetDefault(content, "FitToContent", "enabled", "false");
    } else {
        // The layout has to move along with the children that it arranges.
        content.Set(layout, object.At(layout));
        object.Remove(layout);
    }

    Node staying(Node::Kind::List, object.Where());
    for (const Node& child : ChildrenOf(object).Items()) {
        // Scrollbars stay outside, or they would scroll away with the content. Where there is a
        // layout, anchored children stay too, as they aren't arranged by it.
        const bool stays = HasComponent<Scrollbar>(child) || (!layout.empty() && IsAnchored(child));
        (stays ? staying : ChildrenOf(content)).Append(child);
    }
    // Replaces the old list, so the children must have been sorted into the two groups before
    // this. The content comes first, followed by those that stay.
    Node& children = object.Set("children", Node(Node::Kind::List, object.Where()));
    children.Append(std::move(content));
    for (const Node& child : staying.Items()) children.Append(child);

    // A scroll view further down must not lend this one its parts.
    SetDefault(object, "ScrollView", "viewport", Node(Node::Kind::Null, object.Where()));
}

void CompleteGuiObject(Node& object, const Node* parent) {
    // Comes before the test for a rectangle, so a colour without a graphic is a fault on objects
    // outside the GUI as well.
    ApplyColor(object);
    if (!NeedsRect(object, parent)) return;

    // A child that says where it wants to be is kept out of its parent's layout, which would
    // otherwise place it.
    if (parent && HasComponent<LayoutGroup>(*parent) && IsAnchored(object)) {
        SetDefault(object, "LayoutElement", "ignoreLayout", "true");
    }
    // The label is split off first, so that only the box is left as the graphic that MakePressable
    // lets catch touches.
    SplitOffLabel(object);
    MakePressable(object);
    WrapScrollContent(object);
    ResolveRectWish(object);
}

const ObjectHookRegistration guiCompletion(CompleteGuiObject);

}  // namespace
}  // namespace pipeline
