/*
 * Loads fonts, picks the face that can draw a character, and resolves sprite tags. A font is first
 * made from its file's bytes; its bold form and fallbacks are filled in by a function that the
 * loader hands back. `FaceFor` searches the font itself, then its direct fallbacks, then the rare
 * fonts.
 */
#include "engine/gui/text/font.h"

#include <algorithm>
#include <charconv>

#include "engine/content/content.h"
#include "engine/content/content_loader.h"
#include "engine/content/load_value.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"

namespace engine {

/// Large fonts with the characters that no other one has. Each is loaded when a text first needs it.
class RareFonts : public Asset {
public:
    DESCRIBED(RareFonts);

    static constexpr std::string_view Key = "fonts/rare";

    std::vector<std::string> Keys;
};

DESCRIBE(Font, FIELD(_bold).Optional(), FIELD(_fallbacks));
DESCRIBE(RareFonts, FIELD(Keys));
DESCRIBE(TextSprites, FIELD(_sprites));

namespace {

LoadedContent LoadFont(ContentEntry& entry, std::string_view /*part*/) {
    const auto font = Asset::Create<Font>(std::move(entry.Payload));
    // The function owns the moved field data, so it does not depend on `entry` later.
    return {font, [font, fields = std::move(entry.Data)] { LoadFields(fields, InstanceOf(*font)); }};
}

const LoaderRegistration fontLoader({EntryKind::Font, &Font::DescribedClass, LoadFont});

}  // namespace

Weak<Font> Font::Default() {
    return Content::Load<Font>(DefaultKey);
}

void Font::AddFallback(Weak<Font> font) {
    if (std::ranges::find(_fallbacks, font) == _fallbacks.end()) _fallbacks.push_back(font);
}

Weak<FontFace> Font::FaceFor(char32_t character, bool bold) const {
    const auto faceOf = [&](const Font& font) -> Weak<FontFace> {
        // A bold face without the character gives way to the same font's regular face, before any
        // fallback is tried.
        if (bold && font._bold && font._bold->_face->Has(character)) return font._bold->_face;
        return font._face->Has(character) ? font._face : nullptr;
    };
    if (const auto own = faceOf(*this)) return own;
    for (const auto& fallback : _fallbacks) {
        if (const auto face = faceOf(*fallback)) return face;
    }
    if (const auto rare = Content::Find<RareFonts>(RareFonts::Key)) {
        for (const auto& key : rare->Keys) {
            // Loading stops at the first font that has the character; one that none has loads them
            // all.
            if (const auto face = faceOf(*Content::Load<Font>(key))) return face;
        }
    }
    return _face;
}

Weak<Sprite> TextSprites::Find(const std::string& tag) {
    std::size_t index = 0;
    // Leading digits are enough for a place in the list: "12abc" means 12. Other tags, and numbers
    // too large for the type, are looked up as keys.
    if (std::from_chars(tag.data(), tag.data() + tag.size(), index).ec != std::errc())
        return Content::Find<Sprite>(tag);

    const auto list = Content::Find<TextSprites>(Key);
    return list && index < list->_sprites.size() ? list->_sprites[index] : nullptr;
}

}  // namespace engine
