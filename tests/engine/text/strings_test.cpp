/*
 * Checks the helpers for UTF-8 text: splitting, counting, casing, percent-encoding and regular
 * expressions. They work on characters rather than bytes, and the malformed text tried here is
 * replaced or refused instead of being passed on. The tests share no state, so each can be read by
 * itself.
 */
#include "engine/text/strings.h"

#include <gmock/gmock.h>

#include "engine/core/errors.h"
#include "engine/text/encoding.h"
#include "engine/text/regex.h"

namespace {

using namespace engine;
using testing::ElementsAre;

TEST(Strings, SplitAndReplaceKeepEmptyPiecesUnlessAsked) {
    EXPECT_THAT(Strings::Split(",a,,b,", ","), ElementsAre("", "a", "", "b", ""));
    EXPECT_THAT(Strings::Split("--a----b", "--", Strings::EmptyPieces::Drop), ElementsAre("a", "b"));
    // Inserted text is not searched again, or this would never end.
    EXPECT_EQ(Strings::Replace("aXa", "a", "aa"), "aaXaa");
    // An empty search text would match everywhere, so the input comes back unchanged.
    EXPECT_EQ(Strings::Replace("abc", "", "x"), "abc");
}

TEST(Strings, CountCodePointsAndSurviveMalformedText) {
    EXPECT_EQ(Strings::Length("aé車🏁"), 4);
    EXPECT_EQ(Strings::Substring("aé車🏁", 1, 2), "é車");
    EXPECT_EQ(Strings::Substring("aé", 5, 2), "");
    EXPECT_EQ(Strings::Trim("\u3000 a é\u00A0\n"), "a é");
    // A stray byte and a character cut off after two of its three bytes each become one
    // replacement character, and the z between them survives.
    EXPECT_EQ(Strings::ToCodePoints("\xFFz\xE8\xBB"), U"\uFFFDz\uFFFD");
    EXPECT_EQ(Strings::FromCodePoints(std::u32string{U'🏁', 0xD800, 0x110000}), "🏁\uFFFD\uFFFD");
}

TEST(Strings, CasingKnowsUnicode) {
    // Upper case can be longer than its source, as ß becomes SS.
    EXPECT_EQ(Strings::ToUpper("đường ß"), "ĐƯỜNG SS");
    EXPECT_EQ(Strings::ToTitleCase("éCLAIR du nord"), "Éclair Du Nord");
    EXPECT_TRUE(Strings::EqualsIgnoringCase("Straße", "STRASSE"));
    // The Korean syllable must come back whole, although decomposing it in search of accents
    // splits it into letters.
    EXPECT_EQ(Strings::RemoveDiacritics("Việt 한"), "Viet 한");
}

TEST(Strings, PercentEncodingCoversEveryByteOfAValue) {
    EXPECT_EQ(PercentEncode("a-1 &#é"), "a-1%20%26%23%C3%A9");
    // A plus sign stays a plus sign and does not become a space.
    EXPECT_EQ(PercentDecode("a+%c3%A9"), "a+é");
    for (const auto* text : {"%", "%4", "%4G"}) EXPECT_FALSE(PercentDecode(text)) << text;
}

TEST(Regexes, MatchAndReplaceInUnicodeText) {
    // The digit is missing in the second match, but its group keeps its place as an empty text.
    EXPECT_THAT(Regex(R"((\w+)=(\d)?)").Matches("🏁é=1 b="),
                ElementsAre(ElementsAre("é=1", "é", "1"), ElementsAre("b=", "b", "")));
    EXPECT_EQ(Regex("([a-z])([A-Z0-9])").Replace("topSpeed2", "$1 $2"), "top Speed 2");
    const auto upper = [](const Regex::Groups& match) { return Strings::ToUpper(match[0]); };
    EXPECT_EQ(Regex(R"((^\w)|(\s|\p{P})\w)").Replace("đua 🏁 xe-ôtô", upper), "Đua 🏁 Xe-Ôtô");

    // Escape makes the dot literal; otherwise the pattern would also match éxb.
    const Regex word(R"(\b)" + Regex::Escape("é.b") + R"(\b)", Regex::Case::Ignored);
    EXPECT_TRUE(word.IsMatch("an É.B!"));
    EXPECT_FALSE(word.IsMatch("éxb"));
}

TEST(Regexes, BadAndRunawayPatternsThrow) {
    EXPECT_THROW(Regex("(a"), FormatError);
    // Nested repetition can split 60 letters in exponentially many ways before it fails at the
    // exclamation mark, so the search must give up with an error.
    EXPECT_THROW(Regex("(a+)+$").IsMatch(std::string(60, 'a') + "!"), FormatError);
}

}  // namespace
