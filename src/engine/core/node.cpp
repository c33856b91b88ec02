/*
 * Builds, reads and edits the tree that content is parsed into. The typed readers go through
 * `Expect`, which compares the kind before the variant is touched, and end in `Fail`, which puts
 * the node's own place into the error. A node without a value holds an empty child vector, so it
 * reads as an empty list or map, and the first `Append` or `Set` decides which of the two it
 * becomes.
 */
#include "engine/core/node.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include <fmt/core.h>

namespace engine {
namespace {

// Succeeds only when the whole text is the number: "12 " and "" fail, as do "1.5" for an integer
// and a value too large for the type.
template <class Number>
bool ParseWhole(std::string_view text, Number& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

/// Trees are built once and then kept, and a track's has tens of thousands of nodes, so they get little room to spare.
void MakeRoomForOneMore(std::vector<Node>& nodes) {
    // Grows by a quarter: 8 full places become 11, and an empty vector gets 1.
    if (nodes.size() == nodes.capacity()) nodes.reserve(nodes.size() + nodes.size() / 4 + 1);
}

}  // namespace

Node Node::Scalar(std::string text, Place place) {
    return Scalar(std::make_shared<const std::string>(std::move(text)), std::move(place));
}

Node Node::Scalar(SharedText text, Place place) {
    Node node(Kind::Scalar, std::move(place));
    node._value = std::move(text);
    return node;
}

// The static empty string lets a node without a key still return a reference that stays valid.
const std::string& Node::Key() const {
    static const std::string none;
    return _key ? *_key : none;
}

const std::string& Node::Text() const {
    Expect(Kind::Scalar, "text");
    return *std::get<SharedText>(_value);
}

// Checks the kind before `Text` does, so that the error names what was wanted. Only the exact
// lower-case words pass.
bool Node::Bool() const {
    Expect(Kind::Scalar, "true or false");
    const std::string& text = Text();
    if (text != "true" && text != "false") Fail(fmt::format("expected true or false, found '{}'", text));
    return text == "true";
}

std::int64_t Node::Integer() const {
    Expect(Kind::Scalar, "a whole number");
    std::int64_t number = 0;
    if (!ParseWhole(Text(), number)) Fail(fmt::format("expected a whole number, found '{}'", Text()));
    return number;
}

double Node::Number() const {
    Expect(Kind::Scalar, "a number");
    double number = 0;
    if (!ParseWhole(Text(), number)) Fail(fmt::format("expected a number, found '{}'", Text()));
    return number;
}

int Node::Int() const {
    const auto number = Integer();
    if (!std::in_range<int>(number)) Fail(fmt::format("{} is out of range", number));
    return static_cast<int>(number);
}

const std::vector<Node>& Node::Items() const {
    if (!IsNull()) Expect(Kind::List, "a list");
    return Children();
}

const std::vector<Node>& Node::Members() const {
    if (!IsNull()) Expect(Kind::Map, "a map");
    return Children();
}

// Searches from front to back. The pointer leads into the child vector, so adding or removing
// members may invalidate it.
const Node* Node::Find(std::string_view key) const {
    const auto& members = Members();
    const auto found = std::ranges::find(members, key, &Node::Key);
    return found == members.end() ? nullptr : &*found;
}

Node* Node::Find(std::string_view key) {
    return const_cast<Node*>(std::as_const(*this).Find(key));
}

const Node& Node::At(std::string_view key) const {
    const Node* const found = Find(key);
    if (!found) Fail(fmt::format("'{}' is missing", key));
    return *found;
}

// The item loses its key, since it may have been copied out of a map. The returned reference holds
// until the vector next grows.
Node& Node::Append(Node item) {
    if (IsNull()) _kind = Kind::List;
    Expect(Kind::List, "a list");
    item._key = nullptr;
    MakeRoomForOneMore(Children());
    return Children().emplace_back(std::move(item));
}

Node& Node::Set(std::string key, Node value) {
    return Set(std::make_shared<const std::string>(std::move(key)), std::move(value));
}

// `Find` throws on a list or a scalar, which guards the kind here. It must read `key` before that
// is moved away. A replaced member keeps its position in the written order.
Node& Node::Set(SharedText key, Node value) {
    if (IsNull()) _kind = Kind::Map;
    Node* const existing = Find(*key);
    value._key = std::move(key);
    if (existing) return *existing = std::move(value);

    MakeRoomForOneMore(Children());
    return Children().emplace_back(std::move(value));
}

void Node::Remove(std::string_view key) {
    const Node* const found = Find(key);
    if (found) Children().erase(Children().begin() + (found - Children().data()));
}

// Gives, for example, `file:12: Width: expected a number, found 'x'`.
void Node::Fail(std::string_view message) const {
    const std::string subject = Key().empty() ? "" : Key() + ": ";
    throw ContentError(fmt::format("{}:{}: {}{}", _file ? *_file : "content", _line, subject, message));
}

void Node::Expect(Kind kind, std::string_view what) const {
    if (_kind == kind) return;

    // `Text` calls `Expect` again, but only for a scalar, so this does not recurse further.
    const std::string found = IsScalar() ? fmt::format("'{}'", Text())
                              : IsList() ? "a list"
                              : IsMap()  ? "a map"
                                         : "nothing";
    Fail(fmt::format("expected {}, found {}", what, found));
}

}  // namespace engine
