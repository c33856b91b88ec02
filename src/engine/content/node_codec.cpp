/*
 * Packs a tree of nodes into bytes and rebuilds it. `NodeWriter` and `NodeReader` walk the tree in
 * the same depth-first order, so a change to one needs the matching change in the other. Both
 * number the texts by first appearance, which lets a repeated key or file name shrink to an index.
 * The reader treats its input as possibly damaged: it checks each number before relying on it and
 * charges the work to a budget.
 */
#include "engine/content/node_codec.h"

#include <string_view>
#include <unordered_map>
#include <vector>

// A node is its kind, file and line, then its text or its children; a map's children each follow their key. Numbers
// are varints. A text is its index among the texts seen so far; the next free index is followed by a new text.

namespace engine {
namespace {

constexpr int MaxNodeDepth = 160;
constexpr std::size_t MaxMapMembers = 16'384;
constexpr std::size_t MaxDecodedBytes = std::size_t{256} << 20;

class NodeWriter {
public:
    void Write(const Node& node) {
        WriteNumber(static_cast<std::size_t>(node.GetKind()));
        WriteText(node.Where().File ? std::string_view(*node.Where().File) : std::string_view());
        WriteNumber(static_cast<std::size_t>(node.Where().Line));
        if (node.IsNull()) return;
        if (node.IsScalar()) return WriteText(node.Text());

        const auto& children = node.IsMap() ? node.Members() : node.Items();
        // The reader refuses larger maps, so the writer fails early, while the node can still tell
        // its place.
        if (node.IsMap() && children.size() > MaxMapMembers) node.Fail("the map has too many keys");
        WriteNumber(children.size());
        for (const Node& child : children) {
            if (node.IsMap()) WriteText(child.Key());
            Write(child);
        }
    }

    Bytes Output;

private:
    void WriteNumber(std::size_t number) {
        // Seven bits go out at a time, lowest first, with the high bit saying that more follow:
        // 300 becomes 0xAC 0x02.
        for (; number >= 0x80; number >>= 7) Output.push_back(static_cast<std::uint8_t>(number | 0x80));
        Output.push_back(static_cast<std::uint8_t>(number));
    }

    void WriteText(std::string_view text) {
        // The size is taken before the insertion, so a new text gets the next free index. As the
        // first text, "ab" is written as 0, 2, 'a', 'b', and later as just 0. The map holds views,
        // so the tree must outlive the writer.
        const auto [entry, isNew] = _texts.try_emplace(text, _texts.size());
        WriteNumber(entry->second);
        if (!isNew) return;

        WriteNumber(text.size());
        Output.insert(Output.end(), text.begin(), text.end());
    }

    std::unordered_map<std::string_view, std::size_t> _texts;
};

class NodeReader {
public:
    explicit NodeReader(std::span<const std::uint8_t> input) : _input(input) {}

    Node ReadAll() {
        Node root = Read(0);
        // Bytes left over after the root count as damage.
        Require(_input.empty());
        return root;
    }

private:
    static void Require(bool condition) {
        if (!condition) throw FormatError("The content data is damaged or too large");
    }

    Node Read(int depth) {
        // Bounds the recursion, and with it the stack; the root is at depth 0.
        Require(depth <= MaxNodeDepth);
        Spend(sizeof(Node));
        const std::size_t kindNumber = ReadNumber();
        Require(kindNumber <= static_cast<std::size_t>(Node::Kind::Map));
        const auto kind = static_cast<Node::Kind>(kindNumber);
        // Braces guarantee left-to-right evaluation, so the file is read before the line.
        Node::Place place{ReadText(), static_cast<int>(ReadNumber())};
        // The writer stores a missing file as an empty text; this turns it back into null.
        if (place.File->empty()) place.File = nullptr;
        if (kind == Node::Kind::Scalar) return Node::Scalar(ReadText(), std::move(place));

        Node node(kind, std::move(place));
        const std::size_t count = node.IsNull() ? 0 : ReadNumber();
        Require(node.IsList() || count <= MaxMapMembers);
        for (std::size_t index = 0; index < count; ++index) {
            if (node.IsList()) {
                node.Append(Read(depth + 1));
            } else {
                // A full map of 16,384 members spends 134,209,536 this way, about half of the
                // budget.
                Spend(index);  // Adding a member compares its key with all the earlier ones.
                // Copied, because reading the child can grow `_texts` and invalidate the
                // reference.
                Node::SharedText key = ReadText();
                node.Set(std::move(key), Read(depth + 1));
            }
        }
        return node;
    }

    std::size_t ReadNumber() {
        std::size_t number = 0;
        for (int shift = 0;; shift += 7) {
            // At most four bytes, or 28 bits, are accepted, so the result also fits the `int` used
            // for lines.
            Require(!_input.empty() && shift < 28);
            const std::uint8_t byte = _input.front();
            _input = _input.subspan(1);
            number |= std::size_t{byte & 0x7FU} << shift;
            if (byte < 0x80) return number;
        }
    }

    const Node::SharedText& ReadText() {
        const std::size_t index = ReadNumber();
        // An index equal to the count announces a new text; a larger one refers to nothing.
        Require(index <= _texts.size());
        if (index == _texts.size()) {
            const std::size_t size = ReadNumber();
            Require(size <= _input.size());
            _texts.push_back(std::make_shared<std::string>(reinterpret_cast<const char*>(_input.data()), size));
            _input = _input.subspan(size);
        }
        return _texts[index];
    }

    void Spend(std::size_t bytes) {
        _spent += bytes;
        Require(_spent <= MaxDecodedBytes);
    }

    std::span<const std::uint8_t> _input;
    std::vector<Node::SharedText> _texts;
    std::size_t _spent = 0;
};

}  // namespace

Bytes EncodeNode(const Node& root) {
    NodeWriter writer;
    writer.Write(root);
    // A member of a local is not moved implicitly, so without `std::move` the bytes would be
    // copied.
    return std::move(writer.Output);
}

Node DecodeNode(std::span<const std::uint8_t> bytes) {
    return NodeReader(bytes).ReadAll();
}

}  // namespace engine
