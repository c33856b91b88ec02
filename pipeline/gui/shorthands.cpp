// The lower-case keys of GUI objects; docs/gui.md lists them.

#include "pipeline/gui/fields.h"
#include "pipeline/gui/rect_wish.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/objects/shorthand.h"

namespace pipeline {
namespace {

// Covers a key with nothing after it as well as a written `true`.
bool IsBareSwitch(const Node& value) {
    return value.IsNull() || (value.IsScalar() && value.Text() == "true");
}

Node WordAt(const char* word, const Node& origin) {
    return Node::Scalar(word, origin.Where());
}

/// A map gives fields of the component; anything else is the value of its `mainField`.
void SetComponent(ObjectDraft& draft, std::string_view component, const char* mainField, const Node& value) {
    Node& fields = draft.Component(component, value);
    if (value.IsMap()) {
        Merge(fields, value);
    } else {
        fields.Set(mainField, value);
    }
}

/// The same, where `true` only adds the component.
void SwitchOnComponent(ObjectDraft& draft, std::string_view component, const char* mainField, const Node& value) {
    // The component is requested before the test, so a bare switch adds it without touching its
    // main field.
    draft.Component(component, value);
    if (!IsBareSwitch(value)) SetComponent(draft, component, mainField, value);
}

// The value is stored under the key it was written with, which lets one function serve six
// shorthands. `ResolveRectWish` interprets them later.
void CollectWish(const Node& value, ObjectDraft& draft) {
    draft.Component(RectWishKey, value).Set(value.Key(), value);
}

// One value goes to both axes, so `size: 40` is 40 by 40 and `size: fit` fits both ways. A list
// must have exactly two entries, the width first.
void ExpandSize(const Node& value, ObjectDraft& draft) {
    if (value.IsList() && value.Items().size() != 2) value.Fail("expected a size, or [width, height]");

    Node& wish = draft.Component(RectWishKey, value);
    wish.Set("width", value.IsList() ? value.Items()[0] : value);
    wish.Set("height", value.IsList() ? value.Items()[1] : value);
}

// A width or height collected earlier would take precedence over stretching in `ResolveRectWish`,
// so both are removed. One that is expanded after this still takes effect. `fill: 10` keeps a
// margin of 10, while a bare `fill` writes 0 to replace a margin collected before.
void ExpandFill(const Node& value, ObjectDraft& draft) {
    Node& wish = draft.Component(RectWishKey, value);
    wish.Set("anchor", WordAt("fill", value));
    wish.Set("margin", IsBareSwitch(value) ? WordAt("0", value) : value);
    wish.Remove("width");
    wish.Remove("height");
}

/// A text and a term take each other's place.
void ExpandText(const Node& value, ObjectDraft& draft) {
    // Only a plain text ousts the term; a map is merged without removing anything first.
    if (!value.IsMap()) draft.Component("Text", value).Remove("term");
    SetComponent(draft, "Text", "text", value);
}

void ExpandTerm(const Node& value, ObjectDraft& draft) {
    draft.Component("Text", value).Remove("text");
    draft.Component("Text", value).Set("term", value);
}

void ExpandImage(const Node& value, ObjectDraft& draft) {
    SetComponent(draft, "Image", "sprite", value);
    // As a default, this yields to a `keepAspect` that is already there. A map gets no such
    // default and has to state the field itself.
    if (!value.IsMap()) SetDefault(draft.Object, "Image", "keepAspect", "true");
}

/// Which graphic it is for may not be known yet. Once it is, `color` and the graphic's own field override each other.
void ExpandColor(const Node& value, ObjectDraft& draft) {
    // `Text` is tried first, so an object with both graphics has its text coloured. With neither,
    // the colour stays on the object under its own key.
    for (const char* const graphic : {"Text", "Image"}) {
        if (Node* const fields = draft.Object.Find(graphic)) return void(fields->Set("color", value));
    }
    draft.Object.Set("color", value);
}

// The other two layouts are removed first, so a `column` replaces a `row` from earlier instead of
// joining it. The layout asked for is not removed.
void ExpandLayout(ObjectDraft& draft, std::string_view layout, const char* mainField, const Node& value) {
    for (const std::string_view other : {"RowLayout", "ColumnLayout", "GridLayout"}) {
        if (other != layout) draft.Object.Remove(other);
    }
    SwitchOnComponent(draft, layout, mainField, value);
}

// Both directions are written each time, so that `vertical` also turns off a horizontal scroll set
// earlier. The clip is added alongside the view for each of the three words.
void ExpandScroll(const Node& value, ObjectDraft& draft) {
    const std::string& way = value.Text();
    if (way != "vertical" && way != "horizontal" && way != "both") value.Fail("expected vertical, horizontal or both");

    Node& fields = draft.Component("ScrollView", value);
    fields.Set("horizontal", WordAt(way == "vertical" ? "false" : "true", value));
    fields.Set("vertical", WordAt(way == "horizontal" ? "false" : "true", value));
    draft.Component("RectClip", value);
}

void ExpandCanvas(const Node& value, ObjectDraft& draft) {
    SwitchOnComponent(draft, "Canvas", "sortingOrder", value);
    // A plain sorting order also turns on `overrideSorting`, unless the object has set that field.
    // A bare switch or a map leaves it alone.
    if (value.IsScalar() && !IsBareSwitch(value)) SetDefault(draft.Object, "Canvas", "overrideSorting", "true");
}

void ExpandButton(const Node& value, ObjectDraft& draft) {
    SwitchOnComponent(draft, "Button", "OnClick", value);
}

// Several keys share a component but write different main fields. Given plain values, `image`,
// `box` and `radius` set the sprite, colour and radius of one `Image`, so they add to each other.
constexpr Shorthand GuiShorthands[] = {
    {"anchor", CollectWish},
    {"width", CollectWish},
    {"height", CollectWish},
    {"margin", CollectWish},
    {"pivot", CollectWish},
    {"at", CollectWish},
    {"size", ExpandSize},
    {"fill", ExpandFill},
    {"flex", [](const Node& value, ObjectDraft& draft) { SetComponent(draft, "LayoutElement", "flex", value); }},
    {"row", [](const Node& value, ObjectDraft& draft) { ExpandLayout(draft, "RowLayout", "spacing", value); }},
    {"column", [](const Node& value, ObjectDraft& draft) { ExpandLayout(draft, "ColumnLayout", "spacing", value); }},
    {"grid", [](const Node& value, ObjectDraft& draft) { ExpandLayout(draft, "GridLayout", "cellSize", value); }},
    {"text", ExpandText},
    {"term", ExpandTerm},
    {"font", [](const Node& value, ObjectDraft& draft) { SetComponent(draft, "Text", "font", value); }},
    {"fontSize", [](const Node& value, ObjectDraft& draft) { SetComponent(draft, "Text", "size", value); }},
    {"align", [](const Node& value, ObjectDraft& draft) { SetComponent(draft, "Text", "align", value); }},
    {"image", ExpandImage},
    {"box", [](const Node& value, ObjectDraft& draft) { SetComponent(draft, "Image", "color", value); }},
    {"radius", [](const Node& value, ObjectDraft& draft) { SetComponent(draft, "Image", "radius", value); }},
    {"color", ExpandColor},
    {"canvas", ExpandCanvas},
    {"button", ExpandButton},
    {"scroll", ExpandScroll},
};

// The lambda runs once during static initialisation, for its side effect; the bool only gives it a
// place to run. The table is constexpr, so it is ready by then, and it outlives the temporary
// registration objects.
[[maybe_unused]] const bool guiShorthandsRegistered = [] {
    for (const Shorthand& shorthand : GuiShorthands) ShorthandRegistration{shorthand};
    return true;
}();

}  // namespace
}  // namespace pipeline
