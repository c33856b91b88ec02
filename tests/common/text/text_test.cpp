#include "common/text/json_builder.h"
#include "common/text/text_extensions.h"
#include "common/text/ui_text_content.h"
#include "spare/common/text/format_rank.h"
#include "spare/common/text/language_name.h"
#include "tests/support/content/content_test.h"

namespace common {
namespace {

using TextTest = test::ContentTest;

TEST_F(TextTest, TextsAreFormattedOrFallBack) {
    using namespace UITextContent;
    using namespace TorvicExtensions;
    AddTerms("ui_lockmap: MAP is off-limits");
    const std::pair<std::string, std::string> cases[] = {
        {GetCurrencyFormat(0), "0"},
        {GetCurrencyFormat(-5), "-05"},
        {GetCurrencyFormat(1234567), "1,234,567"},
        {GetCurrencyFormatString("12,34"), "1,234"},
        {GetCurrencyFormatString("gold"), "Invalid Input"},
        {StringFormat("{1}", 1), "Format text error!"},
        {StringFormatList("{0}-{1}", List<int>{1, 2}), "1-2"},
        {StringFormatList("{0}", List<int>{1, 2, 3, 4}), "{0}"},
        {GetI2("no_such_term"), ""},
        {GetI2InEnglish("no_such_term", true), "no_such_term"},
        {GetStarContent(0), "Null"},
        {ui_lockmap(), "Map Is Off-Limits"},
        {ToUpperFirst("éCOLE dE"), "École de"},
        {ToUpperFirst(""), ""},
        {ToTitle("the GT isn't sLOW"), "The GT Isn't Slow"},
        {std::string(LanguageName::GetLanguageName("Japanese")), "japan"},
        {std::string(LanguageName::GetLanguageName("japanese")), "notdefine"},
        {FormatRank("GrandMasterAce"), "Grand Master Ace"},
        {FormatRank("Emerald1"), "Emerald 1"},
        {JsonBuilder().Build(), "{}"},
        {JsonBuilder().Append("car", 12).Append("parts", 3).Append("parts", List<std::string>{"4"}).Build(),
         R"({"car": "12","parts": ["3","4"]})"},
        {JsonBuilder().Append("name", "a\"b").Build(), R"({"name": "a\"b"})"},
    };
    for (const auto& [actual, expected] : cases) EXPECT_EQ(actual, expected);

    EXPECT_TRUE(ContainsWord("Fast car!", "CAR"));
    EXPECT_FALSE(ContainsWord("Cartoon", "car"));
}

}  // namespace
}  // namespace common
