#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/color.h"

namespace engine {

struct CharacterStyle {
    std::optional<Color> Tint;  ///< Takes the place of the text's own colour.
    float Scale = 1.0f;         ///< Of the text's own size.
    bool Bold = false;
    bool Italic = false;
    int Sprite = -1;  ///< For a picture in the text, its place in `StyledText::Sprites`.
};

/// Text without its tags, and the style of each character.
struct StyledText {
    /// Stands in for a picture.
    static constexpr char32_t SpriteCharacter = U'\uFFFC';

    std::u32string Characters;
    std::vector<CharacterStyle> Styles;
    std::vector<std::string> Sprites;  ///< What each sprite tag says: a number or a name.
};

/// Reads `<b>`, `<i>`, `<color=#RRGGBB>`, `<color=red>`, `<size=40>`, `<size=80%>`, `<sprite=0>`, `<sprite=key>`,
/// `<br>` and `<lt>`. A tag that is never closed holds to the end; anything that is not a tag is shown as written.
/// The result takes over the memory of `spare`.
StyledText ParseRichText(std::string_view text, float fontSize, StyledText spare = {});
StyledText ParsePlainText(std::string_view text, StyledText spare = {});

/// Makes text that a player wrote show exactly as written, whatever tags it seems to hold.
std::string EscapeRichText(std::string_view text);

}  // namespace engine
