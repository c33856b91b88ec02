#include "engine/core/node.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include <fmt/core.h>

namespace engine {
namespace {

template <class Number>
bool ParseWhole(std::string_view text, Number& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

/// Trees are built once and then kept, and a track's has tens of thousands of nodes, so they get little room to spare.
void MakeRoomForOneMore(std::vector<Node>& nodes) {
    if (nodes.size() == nodes.capacity()) nodes.reserve(nodes.size() + nodes.size() / 4 + 1);
}

}  // namespace

Node Node::Scalar(std::string text, Place place) {
    Node node(Kind::Scalar, std::move(place));
    node._text = std::move(text);
    return node;
}

const std::string& Node::Text() const {
    Expect(Kind::Scalar, "text");
    return _text;
}

bool Node::Bool() const {
    Expect(Kind::Scalar, "true or false");
    if (_text != "true" && _text != "false") Fail(fmt::format("expected true or false, found '{}'", _text));
    return _text == "true";
}

std::int64_t Node::Integer() const {
    Expect(Kind::Scalar, "a whole number");
    std::int64_t number = 0;
    if (!ParseWhole(_text, number)) Fail(fmt::format("expected a whole number, found '{}'", _text));
    return number;
}

double Node::Number() const {
    Expect(Kind::Scalar, "a number");
    double number = 0;
    if (!ParseWhole(_text, number)) Fail(fmt::format("expected a number, found '{}'", _text));
    return number;
}

int Node::Int() const {
    const auto number = Integer();
    if (!std::in_range<int>(number)) Fail(fmt::format("{} is out of range", number));
    return static_cast<int>(number);
}

const std::vector<Node>& Node::Items() const {
    if (!IsNull()) Expect(Kind::List, "a list");
    return _children;
}

const std::vector<Node>& Node::Members() const {
    if (!IsNull()) Expect(Kind::Map, "a map");
    return _children;
}

const Node* Node::Find(std::string_view key) const {
    const auto found = std::ranges::find(Members(), key, &Node::_key);
    return found == _children.end() ? nullptr : &*found;
}

Node* Node::Find(std::string_view key) {
    return const_cast<Node*>(std::as_const(*this).Find(key));
}

const Node& Node::At(std::string_view key) const {
    const Node* const found = Find(key);
    if (!found) Fail(fmt::format("'{}' is missing", key));
    return *found;
}

Node& Node::Append(Node item) {
    if (IsNull()) _kind = Kind::List;
    Expect(Kind::List, "a list");
    item._key.clear();
    MakeRoomForOneMore(_children);
    return _children.emplace_back(std::move(item));
}

Node& Node::Set(std::string key, Node value) {
    if (IsNull()) _kind = Kind::Map;
    Node* const existing = Find(key);
    value._key = std::move(key);
    if (existing) return *existing = std::move(value);

    MakeRoomForOneMore(_children);
    return _children.emplace_back(std::move(value));
}

void Node::Remove(std::string_view key) {
    if (const Node* const found = Find(key)) _children.erase(_children.begin() + (found - _children.data()));
}

void Node::Fail(std::string_view message) const {
    const std::string subject = _key.empty() ? "" : _key + ": ";
    throw ContentError(
        fmt::format("{}:{}: {}{}", _place.File ? *_place.File : "content", _place.Line, subject, message));
}

void Node::Expect(Kind kind, std::string_view what) const {
    if (_kind == kind) return;

    const std::string found = IsScalar() ? fmt::format("'{}'", _text)
                              : IsList() ? "a list"
                              : IsMap()  ? "a map"
                                         : "nothing";
    Fail(fmt::format("expected {}, found {}", what, found));
}

}  // namespace engine
