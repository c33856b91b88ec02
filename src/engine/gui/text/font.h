#pragma once

#include <string>
#include <vector>

#include "engine/core/asset.h"
#include "engine/gui/text/font_face.h"

namespace engine {

class Sprite;

/// A typeface, with the fonts that stand in for its bold form and for the characters that it lacks.
class Font : public Asset {
public:
    DESCRIBED(Font);

    /// The font of a text that names none.
    static constexpr std::string_view DefaultKey = "fonts/text";
    static Weak<Font> Default();

    Font() = default;
    /// Throws `FormatError` when the bytes are not a font.
    explicit Font(Bytes file) : _face(New<FontFace>(std::move(file))) {}

    Weak<FontFace> Face() const { return _face; }
    /// The first face that has the character, or else the font's own.
    Weak<FontFace> FaceFor(char32_t character, bool bold) const;
    /// After the others, unless it is among them.
    void AddFallback(Weak<Font> font);

private:
    Shared<FontFace> _face;
    Weak<Font> _bold;
    std::vector<Weak<Font>> _fallbacks;  ///< Their own fall-backs are not searched.
};

/// The pictures that `<sprite=0>`, `<sprite=1>` and so on show. The content has one, under `Key`.
class TextSprites : public Asset {
public:
    DESCRIBED(TextSprites);

    static constexpr std::string_view Key = "fonts/sprites";

    /// `tag` is a place in the list or the key of any sprite. Absent when the content has no such picture.
    static Weak<Sprite> Find(const std::string& tag);

private:
    std::vector<Weak<Sprite>> _sprites;
};

}  // namespace engine
