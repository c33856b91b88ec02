/*
 * Checks that values become text by format strings and patterns, and that text is read back into
 * numbers, times and spans. Formatting refuses a bad pattern with FormatError, while the Parse
 * functions answer bad input with an empty result. The two directions meet where the greatest
 * DateTime is written and parsed again without loss.
 */
#include "engine/text/format.h"

#include <climits>
#include <cmath>

#include <gmock/gmock.h>

#include "engine/core/errors.h"
#include "engine/core/string.h"
#include "engine/platform/key.h"
#include "engine/text/parse.h"

namespace {

using namespace engine;

TEST(Formatting, PrintsValuesInEachFormat) {
    const auto time = DateTime(2024, 3, 9, 14, 5, 7).AddMilliseconds(120);
    // 93,784 seconds are 86,400 + 7,200 + 180 + 4, that is one day, 02:03:04.
    const auto span = TimeSpan::FromSeconds(93'784);
    // Rounding follows the decimal digits a number is written with: 2.675 is stored slightly too
    // low and still gives 2.68. A zero loses its minus sign, even one that arises by rounding, as
    // with -0.004. Padding counts digits without the sign, so -5 becomes -05.
    const struct {
        FormatArgument Value;
        const char* Format;
        const char* Expected;
    } rows[] = {
        {300.0f, "", "300"},
        {0.1f, "", "0.1"},
        {-0.0f, "", "0"},
        {0.0001f, "", "0.0001"},
        {1.5e-7, "", "1.5E-07"},
        {1e21, "", "1E+21"},
        {NAN, "F2", "NaN"},
        {INT64_MIN, "N0", "-9,223,372,036,854,775,808"},
        {999.5, "N0", "1,000"},
        {2.675, "F2", "2.68"},
        {-0.004f, "F2", "0.00"},
        {7, "N", "7.00"},
        {0.256f, "P", "25.60%"},
        {0.07f, "0%", "7%"},
        {-5, "D2", "-05"},
        {10, "X2", "0A"},
        {123, "00", "123"},
        {5.26f, "00.0", "05.3"},
        {5.5f, "0.", "6"},
        {5.2f, "0.###", "5.2"},
        {0.5, "#.#", ".5"},
        {-5, "0,0", "-05"},
        {1'234'567, "0,0", "1,234,567"},
        {0, "#,##0", "0"},
        {123'456, "#,##0", "123,456"},
        {2, "x0.0' s'", "x2.0 s"},
        {true, "", "True"},
        {'c', "", "c"},
        {Key::Escape, "", "Escape"},
        {time, "", "03/09/2024 14:05:07"},
        {time, "o", "2024-03-09T14:05:07.1200000Z"},
        {time, "ddd d MMMM", "Sat 9 March"},
        {time, "yyyy-MM-ddTHH:mm:ss.FFFZ", "2024-03-09T14:05:07.12Z"},
        {time.Date(), "ss.FFFZ", "00Z"},
        {time, "MM-dd-yy hh:mmtt", "03-09-24 02:05PM"},
        {time.Date(), "h tt", "12 AM"},
        {span, R"(hh\:mm\:ss)", "02:03:04"},
        {span, "", "1.02:03:04"},
        {TimeSpan::FromSeconds(-1.5), "", "-00:00:01.5000000"},
    };
    for (const auto& row : rows) EXPECT_EQ(ToText(row.Value, row.Format), row.Expected) << row.Format;
}

TEST(Formatting, FillsFieldsInAnyOrderAndLeavesArgumentsAlone) {
    // Argument 0 contains a placeholder itself, which must come out as plain text and not be
    // filled in again. In the last part the doubled braces are literal ones around field 2, and
    // the fourth argument may go unused.
    EXPECT_EQ(Format("{1:D2}/{0}/{1} {{{2}}}", String("{1}"), 7, "x", "unused"), "07/{1}/7 {x}");
    // Widths count characters and not bytes: é takes two bytes but gets three spaces to reach a
    // width of 4. Only the first colon ends the field's head, so HH:mm keeps its own.
    EXPECT_EQ(Format("[{0,4}|{0,-3}|{1,6:HH:mm}]", "é", DateTime(2024, 1, 1, 9, 30)), "[   é|é  | 09:30]");
    EXPECT_EQ(Format("{0}", String()), "");
}

TEST(Formatting, BadPatternsThrow) {
    for (const auto* pattern :
         {"{", "}", "{0", "{}", "{1}", "{-1}", "{a}", "{0,}", "{0,99999999}", "{0:Q}", "{0:D2}", "{0:'0}", "{0{0}}"}) {
        // With a single float as argument, {1} points past the end and D2 does not suit the type;
        // the other patterns are refused for their syntax, width or format.
        EXPECT_THROW(Format(pattern, 1.5f), FormatError) << pattern;
    }
}

TEST(Parsing, NumbersMustFillTheTextAndFit) {
    EXPECT_EQ(ParseNumber<int>(" +42\n"), 42);
    EXPECT_EQ(ParseNumber<float>("-1.5e2"), -150);
    // The last text is one more than the greatest 32-bit int.
    for (const auto* text : {"", "4x", "1.5", "+-1", "2147483648"}) EXPECT_FALSE(ParseNumber<int>(text)) << text;
    for (const auto* text : {"nan", "inf", "1e99", "1,5"}) EXPECT_FALSE(ParseNumber<float>(text)) << text;
    EXPECT_THROW(ToNumber<int>("x"), FormatError);
    EXPECT_EQ(ParseBool("FALSE"), false);
}

TEST(Parsing, TimesBecomeUtcAndImpossibleOnesAreRefused) {
    for (const auto* text : {"2024-03-09T14:05:00Z", "2024-03-09 14:05", "2024-03-09T21:05:00+07:00",
                             "2024-03-09T10:35:00.000000001-0330", "03/09/2024 14:05:00"}) {
        // Offsets are subtracted, so 21:05 at +07:00 and 10:35 at -03:30 are both 14:05, and a
        // time without an offset counts as UTC. The billionth of a second is finer than the seven
        // decimals kept and is dropped.
        EXPECT_EQ(ParseDateTime(text), DateTime(2024, 3, 9, 14, 5)) << text;
    }
    EXPECT_EQ(ParseDateTime(ToText(DateTime::MaxValue(), "o")), DateTime::MaxValue());
    for (const auto* text :
         {"", "2023-02-29", "2024-03-09T24:00", "2024-03-09T", "2024-03-09x", "03/09/24", "0001-01-01T00:00+01"}) {
        // The last text has a valid form, but its offset would move it to an hour before year 1.
        EXPECT_FALSE(ParseDateTime(text)) << text;
    }
    // The minus sign covers the whole span and not just the days.
    EXPECT_EQ(ParseTimeSpan("-1.02:03:04.5"), TimeSpan::FromSeconds(-93'784.5));
    EXPECT_FALSE(ParseTimeSpan("99999999.00:00"));
}

}  // namespace
