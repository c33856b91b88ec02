/*
 * Checks JSON at two levels: the Json tree, which is parsed from text and printed again, and the
 * conversion of described types to and from that text. Trip serves as the sample type, with one
 * field for each kind of value whose form differs between dialects or can be malformed. Base64,
 * the text form of its Photo, is tested by itself at the end.
 */
#include "engine/json/json.h"

#include <cmath>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/describe.h"
#include "engine/core/dictionary.h"
#include "engine/json/json_convert.h"
#include "engine/text/base64.h"

namespace engine::json_test {

enum class Fuel : std::uint8_t { Petrol = 1, Diesel = 2 };
DESCRIBED_ENUM(Fuel);
DESCRIBE_ENUM(Fuel, Petrol, Diesel);

struct Trip {
    DESCRIBED(Trip);

    String Name;
    // Starts at 0, which is none of the named values.
    Fuel Kind{};
    float Litres{};
    DateTime Start;
    TimeSpan Length;
    Shared<Bytes> Photo;
    Dictionary<int, String> Stops;
    Shared<Trip> Next;
};
DESCRIBE(Trip, FIELD(Name), FIELD(Kind), FIELD(Litres), FIELD(Start), FIELD(Length), FIELD(Photo), FIELD(Stops),
         FIELD(Next));

TEST(Json, PrintsWhatItParsed) {
    // Members come out in the order they were written, not sorted, the least 64-bit integer keeps
    // all its digits, and -0.0 keeps its sign.
    for (const auto* text :
         {R"({"b":[1,-2.5,true,null],"a":{},"c":[]})", R"("é/\"\\\b\f\n\r\t\u0001")", "-9223372036854775808", "-0.0"}) {
        EXPECT_EQ(Json::Parse(text).ToString(), text);
    }
    EXPECT_EQ(Json(Json::Members{{"a", Json::Items{1, 0.1f}}}).ToString(true),
              "{\n  \"a\": [\n    1,\n    0.1\n  ]\n}");
    // The last three bytes encode a surrogate, which UTF-8 forbids, so each of the four bad bytes
    // becomes a replacement character of its own.
    EXPECT_EQ(Json("a\xFF\xED\xA0\x80").ToString(), "\"a\uFFFD\uFFFD\uFFFD\uFFFD\"");
    // Looking into a missing member gives null again, so lookups can be chained.
    EXPECT_TRUE(Json::Parse(R"({"a":1})")["b"]["c"].IsNull());
}

TEST(Json, RefusesBrokenAndBottomlessText) {
    // Nesting this deep must end in a FormatError and not exhaust the stack. The zero byte in
    // "1\0x" must not end the text early either.
    const auto deep = std::string(100'000, '[') + std::string(100'000, ']');
    for (const std::string& text :
         {std::string(), std::string("{"), std::string("1 2"), std::string("1\0x", 3), deep}) {
        EXPECT_THROW(Json::Parse(text), FormatError);
    }
}

TEST(JsonConvert, WritesEachDialectAndReadsBoth) {
    // Minus 25.5 hours is one day, one hour and 30 minutes below zero, or -91800 seconds as a
    // request writes it. Stops keeps 9 before 2, the order of insertion. Reading takes no dialect:
    // it tells the forms apart by the value it finds.
    const Trip trip{.Name = "",
                    .Kind = Fuel::Diesel,
                    .Litres = 0.1f,
                    .Start = DateTime(2024, 3, 5, 7, 8, 9).AddMilliseconds(500),
                    .Length = TimeSpan::FromHours(-25.5),
                    .Photo = New<Bytes>({1, 255}),
                    .Stops = {{9, "z"}, {2, nullptr}}};
    const std::string full =
        R"({"Name":"","Kind":2,"Litres":0.1,"Start":"2024-03-05T07:08:09.5","Length":"-1.01:30:00",)"
        R"("Photo":"Af8=","Stops":{"9":"z","2":null},"Next":null})";
    const std::string request =
        R"({"Name":"","Kind":2,"Litres":0.1,"Start":"2024-03-05T07:08:09.5Z","Length":-91800,"Photo":[1,255],)"
        R"("Stops":[{"Key":9,"Value":"z"},{"Key":2,"Value":null}],"Next":null})";
    EXPECT_EQ(ToJson(trip), full);
    EXPECT_EQ(ToJson(trip, {.Dialect = JsonDialect::Request}), request);
    EXPECT_EQ(ToJson(FromJson<Trip>(full)), full);
    EXPECT_EQ(ToJson(FromJson<Trip>(request)), full);
    // An empty Name is not the default, which is null, so it is written.
    EXPECT_EQ(ToJson(Trip{.Name = ""}, {.OmitDefaults = true}), R"({"Name":""})");
}

TEST(JsonConvert, KeepsExtremeValues) {
    const auto again = [](auto value) { return FromJson<decltype(value)>(ToJson(value)); };
    for (const auto time : {DateTime::MinValue(), DateTime::MaxValue()}) EXPECT_EQ(again(time), time);
    for (const auto span : {TimeSpan::MinValue(), TimeSpan::MaxValue(), TimeSpan::FromTicks(-1)})
        EXPECT_EQ(again(span), span);
    for (const float number : {7.038531e-26f, 3.4028235e38f, 1e-45f, 1.2345679e15f, -INFINITY})
        EXPECT_EQ(again(number), number);
    // NaN equals nothing, itself included, so the key has to be tested with isnan.
    EXPECT_TRUE(std::isnan(again(Dictionary<float, int>{{NAN, 1}}).EntryAt(0).first));
    EXPECT_TRUE(again(Dictionary<String, int>{{nullptr, 1}}).EntryAt(0).first.IsNull());
}

TEST(JsonConvert, ReadsRepliesLeniently) {
    // Names match in any case, an unknown member is skipped and an enum may be given by name.
    // 01:00 at offset +02:00 is 23:00 of the day before.
    const auto trip =
        FromJson<Shared<Trip>>(R"({"nAME":"x","other":[1],"kind":"Petrol","start":"2024-01-01T01:00:00+02:00"})");
    EXPECT_EQ(trip->Name, "x");
    EXPECT_EQ(trip->Kind, Fuel::Petrol);
    EXPECT_EQ(trip->Start, DateTime(2023, 12, 31, 23));
    EXPECT_FALSE(FromJson<Shared<Trip>>("null"));
}

TEST(JsonConvert, SaysWhereAValueIsWrong) {
    // Each member breaks one rule: 256 is too large for the enum's byte, 1e39 for a float, 2023
    // has no 29 February, and the key 1 comes twice. Strict is what makes the unknown member an
    // error. The message has to give the path, hence the nesting in Next.
    for (const auto* member : {R"("Kind":256)", R"("Kind":1.5)", R"("Kind":null)", R"("Litres":1e39)", R"("Name":[])",
                               R"("Start":"2023-02-29")", R"("Length":1e300)", R"("Photo":"A")", R"("Stops":{"x":""})",
                               R"("Stops":{"1":"","1":""})", R"("Other":1)", R"("$type":"Other")"}) {
        const auto read = [&] { FromJson<Trip>(R"({"Next":{)" + std::string(member) + "}}", {.Strict = true}); };
        EXPECT_THAT(read, testing::ThrowsMessage<FormatError>(testing::StartsWith("At \"/Next"))) << member;
    }
}

TEST(JsonConvert, RefusesAValueThatContainsItself) {
    const auto trip = New<Trip>();
    trip->Next = trip;
    EXPECT_THROW(ToJson(trip), InvalidOperationError);
    // Breaks the cycle, since a trip that holds itself would not be freed.
    trip->Next = nullptr;
}

TEST(Base64, PadsAndRefusesMalformedText) {
    for (const auto& [bytes, text] :
         {std::pair(Bytes{}, ""), {Bytes{'f'}, "Zg=="}, {Bytes{'f', 'o'}, "Zm8="}, {Bytes{0xFB, 0xFF, 0xFE}, "+//+"}}) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    // Padding is required and may stand at the end alone, and the minus sign belongs to the URL
    // alphabet.
    for (const auto* text : {"Zg", "Zg=", "Z===", "Zg==Zg==", "Zm8-"})
        EXPECT_THROW(FromBase64(text), FormatError) << text;
}

}  // namespace engine::json_test
