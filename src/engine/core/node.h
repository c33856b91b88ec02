#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/errors.h"

namespace engine {

/// A fault in content. Its message begins with the file and line.
class ContentError : public FormatError {
public:
    using FormatError::FormatError;
};

/// One value of a content file as it was written: nothing, a scalar's text, a list or a map. It remembers where it came
/// from, and every reader here throws `ContentError` with that place when the value is not what was asked for. A track
/// has tens of thousands of them, so they are small and share their texts.
class Node {
public:
    enum class Kind : std::uint8_t { Null, Scalar, List, Map };
    using SharedText = std::shared_ptr<const std::string>;

    struct Place {
        SharedText File;
        int Line = 0;
    };

    Node() = default;
    Node(Kind kind, Place place) : _kind(kind), _line(place.Line), _file(std::move(place.File)) {}
    static Node Scalar(std::string text, Place place);
    static Node Scalar(SharedText text, Place place);

    Kind GetKind() const { return _kind; }
    bool IsNull() const { return _kind == Kind::Null; }
    bool IsScalar() const { return _kind == Kind::Scalar; }
    bool IsList() const { return _kind == Kind::List; }
    bool IsMap() const { return _kind == Kind::Map; }
    Place Where() const { return {_file, _line}; }

    /// The key under which a map holds this value; empty elsewhere.
    const std::string& Key() const;

    const std::string& Text() const;
    bool Bool() const;
    std::int64_t Integer() const;
    double Number() const;
    int Int() const;
    float Float() const { return static_cast<float>(Number()); }

    /// The values of a list; nothing counts as an empty one.
    const std::vector<Node>& Items() const;
    /// The values of a map in their written order, each with its `Key`; nothing counts as an empty one.
    const std::vector<Node>& Members() const;

    /// Null when the map has no such key.
    const Node* Find(std::string_view key) const;
    Node* Find(std::string_view key);
    const Node& At(std::string_view key) const;

    Node& Append(Node item);
    /// Adds a member to a map, or replaces the one with that key.
    Node& Set(std::string key, Node value);
    Node& Set(SharedText key, Node value);
    void Remove(std::string_view key);

    [[noreturn]] void Fail(std::string_view message) const;

private:
    void Expect(Kind kind, std::string_view what) const;
    const std::vector<Node>& Children() const { return std::get<std::vector<Node>>(_value); }
    std::vector<Node>& Children() { return std::get<std::vector<Node>>(_value); }

    Kind _kind = Kind::Null;
    int _line = 0;
    SharedText _file;
    SharedText _key;
    std::variant<std::vector<Node>, SharedText> _value;  ///< Its children, or a scalar's text.
};

}  // namespace engine
