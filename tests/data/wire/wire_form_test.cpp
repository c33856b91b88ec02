/*
 * Pins down the bytes that records and plain values are written as, in protobuf's encoding, by
 * comparing them with hexadecimal text. Records named by text pass through EncodeRecord and
 * DecodeRecord as JSON, while typed values pass through Serialize, Deserialize and Merge. The
 * tests share no state, so each can run alone. Besides round trips they fix what is left out when
 * writing, how repeated input is merged, how deep records may nest, and which input has to end in
 * an error.
 */
#include <cmath>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/records/api/local_api_data.h"
#include "data/records/api/single_values.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/profile.h"
#include "data/records/roots/car_config.h"
#include "data/records/values/price.h"
#include "data/records/values/reward_item.h"
#include "data/records/values/vectors.h"
#include "data/wire/describe_record.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/text/encoding.h"
#include "engine/text/strings.h"
#include "pipeline/design/record_converter.h"
#include "tests/data/wire/hex.h"

namespace data::wire_form_test {

using pipeline::DecodeRecord;
using pipeline::EncodeRecord;
using namespace ProtobufSerializer;

// Holds another of its own kind, which gives the tests any depth of nesting and even a loop.
struct Chain {
    DESCRIBED(Chain);

    Shared<Chain> Next;
    TimeSpan Wait;
};
// Next needs number 1, because NestingIsBounded builds its chains from byte arrays wrapped in
// field 1 and reads them as a Chain.
DESCRIBE(Chain, WIRE(1, Next), WIRE(2, Wait));

// A tag is the field number times 8 plus the wire type: in "10 96 01", 10 is field 2 as a varint,
// and 96 01 is 22 + 1 * 128 = 150. An empty text or record is written with length 0, while a null
// one is left out. Whether a zero is written depends on the field: LevelUpRewards omits a key of
// 0, and Cars writes it. A default other than zero is written too, as WorkShop shows.
TEST(WireForm, RecordsHaveTheirKnownBytes) {
    const struct {
        const char* Record;
        const char* Json;
        const char* Wire;
    } cases[] = {
        {"Price", R"({"Gold":150,"LimitDailyAds":3})", "10 96 01 30 03"},
        {"Price", "{}", ""},
        {"RewardItem", R"({"RewardType":7,"ItemId":12,"Quantity":1})", "08 07 10 0C 28 01"},
        {"RewardItem", R"({"RewardType":99,"Base":{"3":0.5,"0":0}})", "08 63 3A 07 08 03 15 00 00 00 3F 3A 00"},
        {"UnlockObject", R"({"UnlockMethod":-1})", "08 FF FF FF FF FF FF FF FF FF 01"},
        {"UnlockObject", R"({"ItemKeyIds":[5,0,7]})", "30 05 30 00 30 07"},
        {"UnlockConfig", R"({"UnlockObjects":{"":{},"a":null}})", "0A 02 12 00 0A 03 0A 01 61"},
        {"Vector2D", R"({"x":1.5,"y":-0.0})", "0D 00 00 C0 3F"},
        {"StringTuple", R"({"Item1":"a","Item2":""})", "0A 01 61 12 00"},
        {"StringTuple", R"({"Item2":"b"})", "12 01 62"},
        {"FloatRequestData", R"({"Value":"NaN"})", "0D 00 00 C0 7F"},
        {"BooleanRequestData", R"({"Value":true})", "08 01"},
        {"ClassExtends.AccessoryPrice", R"({"PriceByQualities":{"2":null,"0":{}}})", "12 02 08 02 12 04 08 00 12 00"},
        {"CarConfig", R"({"LevelUpRewards":{"0":{},"3":{"Exp":7}}})", "42 02 12 00 42 06 08 03 12 02 08 07"},
        {"CarConfig", R"({"Cars":{"0":null},"Avatars":[{"Id":5}]})", "12 02 08 00 1A 02 08 05"},
        {"SchedulerConfig", R"({"NamePlayers":["ab",""]})", "12 02 61 62 12 00"},
        {"LocalAPIData", R"({"bytes":""})", "1A 00"},
        {"BaseCarMaxIndex", "{}", "0A 00 12 00 1A 00 22 00"},
        {"CarSkillItem", R"({"SkillByLevels":{"0":5,"3":0}})", "12 02 10 05 12 02 08 03"},
        {"ItemEffectBase", R"({"Id":5,"BaseIndex":{"x":0.5}})", "08 05 12 05 0D 00 00 00 3F"},
        {"EffectItemPos", R"({"ReSpawnTime":2.5})", "0A 00 15 00 00 20 40"},
        {"AccessorySet", R"({"Id":3,"ActiveAmount":2,"LowerTransformId":7})", "08 03 10 02 20 07"},
        {"WorkShop", "{}", "08 01"},
        {"WorkShopInfo", R"({"BaseFuseRate":{"1":0},"FuseIngredientPrice":{"2":null},"FuseQualityUnlocked":[1,2]})",
         "0A 07 08 01 15 00 00 00 00 22 02 08 02 50 01 50 02"},
        {"AccessoryRecipe", R"({"Ingredients":{"3":0}})", "1A 04 08 03 10 00"},
        {"Schedulers.AccessoryPrice", R"({"PriceByQuality":[{"Quality":2}]})", "0A 02 08 02"},
        {"ShowRoomConfig", "{}", "2A 00"},
        {"MetaFileCollection", R"({"urls":[null,"a",""]})", "1A 01 61 1A 00"},
        {"TutorialConfig", R"({"EnemieCars":[{"Id":1},null,{}]})", "1A 02 08 01 1A 00"},
        {"GetAllPrivateChatDataResponseData", R"({"PrivateChatDatas":{"":null}})", "0A 02 0A 00"},
        {"Chain", R"({"Wait":"01:30:00"})", "12 05 08 B4 01 10 02"},
    };
    // The last row's span shows the form of times: B4 01 is 180, the zigzag form of 90, and unit 2
    // stands for minutes, since 01:30:00 is no whole number of hours.
    for (const auto& [record, json, wire] : cases) {
        EXPECT_EQ(EncodeRecord(record, json), Hex(wire)) << record << json;
        // The way back starts from the bytes, not from the row's JSON, because the two JSON texts
        // may differ: a null in a list, for one, leaves no bytes and cannot return.
        EXPECT_EQ(EncodeRecord(record, DecodeRecord(record, Hex(wire))), Hex(wire)) << record << json;
    }
}

// A value that is no record is written as field 1 of an imagined one, even when it is zero.
// Comparing bytes after the second pass spares T an equality operator.
template <class T>
void ExpectRoot(const T& value, std::string_view wire) {
    EXPECT_EQ(Serialize(value), Hex(wire)) << wire;
    EXPECT_EQ(Serialize(Deserialize<T>(Hex(wire))), Hex(wire)) << wire;
}

TEST(WireForm, AnyValueCanBeTheRoot) {
    ExpectRoot(Quality::None, "08 00");
    ExpectRoot(ReturnCode::OfflineMode, "08 81 05");
    ExpectRoot(List<Quality>{Quality::None, Quality::Epic}, "08 00 08 03");
    ExpectRoot(List<Vector2D>{Vector2D()}, "0A 00");
    ExpectRoot(List{New<IntegerRequestData>({1}), New<IntegerRequestData>()}, "0A 02 08 01 0A 00");
    ExpectRoot(Dictionary<int, float>{{0, 0.0f}}, "0A 07 08 00 15 00 00 00 00");
    ExpectRoot(Dictionary<CarRevType, Vector2D>{{CarRevType::Yellow, {}}}, "0A 04 08 00 12 00");
    ExpectRoot(Dictionary<int, List<int>>{{0, {2}}, {4, {}}}, "0A 04 08 00 10 02 0A 02 08 04");
    ExpectRoot(Dictionary<int, Dictionary<Quality, int>>{{7, {{Quality::Common, 0}}}}, "0A 08 08 07 12 04 08 01 10 00");
    // A date is a zigzag distance from 1970 and a unit, both left out when zero. The two extremes
    // are -1 and 1 with the special unit 15, written 0F.
    ExpectRoot(DateTime::MinValue(), "0A 04 08 01 10 0F");
    ExpectRoot(DateTime::MaxValue(), "0A 04 08 02 10 0F");
    ExpectRoot(DateTime::UnixEpoch(), "0A 00");
    // 98 B4 02 is 39448, which stands for 19724 days. With a time of 10:30 the unit has to be
    // minutes: 19724 * 1440 + 630 = 28403190.
    ExpectRoot(DateTime(2024, 1, 2), "0A 04 08 98 B4 02");
    ExpectRoot(DateTime(2024, 1, 2, 10, 30), "0A 07 08 EC 97 8B 1B 10 02");
    // Input without bytes gives an empty list or a default record, not null.
    EXPECT_FALSE(Deserialize<List<int>>({}).IsNull());
    EXPECT_TRUE(Deserialize<Shared<Price>>({}));
}

TEST(WireForm, ReadingMergesIntoWhatIsThere) {
    auto price = New<Price>({.Cash = 5, .Gold = 1});
    // A second handle on the same object, which shows that Merge fills the object in place. Cash
    // is not in the bytes and keeps its 5.
    const auto same = price;
    Merge(Hex("10 02 F8 01 07 FA 01 01 00 FD 01 00 00 00 00"), price);  // Gold, then field 31 in three wire types.
    EXPECT_EQ(std::pair(same->Cash, same->Gold), std::pair(5, 2));

    // Numbers may come packed or one by one, even mixed: the packed run gives 3 and 0, the unknown
    // field 2 is skipped, and 08 07 appends 7.
    EXPECT_THAT(Deserialize<ListIntRequestData>(Hex("0A 02 03 00 10 01 08 07")).Value, testing::ElementsAre(3, 0, 7));
    EXPECT_FALSE(Deserialize<ListIntRequestData>(Hex("0A 00")).Value.IsNull());
    EXPECT_THAT(Deserialize<List<float>>(Hex("0A 04 00 00 C0 3F")), testing::ElementsAre(1.5f));
    // A repeated field adds to what came before: byte arrays are joined, a later pair fills in the
    // value of the same key, and two pieces of one record become one.
    EXPECT_EQ(*Deserialize<LocalAPIData>(Hex("1A 01 01 1A 01 02")).bytes, Hex("01 02"));
    EXPECT_EQ(Deserialize<RewardItem>(Hex("3A 02 08 03 3A 07 08 03 15 00 00 00 3F")).Base[3], 0.5f);
    EXPECT_EQ(EncodeRecord("IdentifiData", DecodeRecord("IdentifiData", Hex("2A 02 08 01 2A 02 10 02"))),
              Hex("2A 04 08 01 10 02"));
    // The varint is -1 in 32 bits, and its low byte, 255, is taken. 256 is refused in
    // MalformedBytesAreRefused.
    EXPECT_EQ(Deserialize<CurrencyId>(Hex("08 FF FF FF FF 0F")), CurrencyId{255});
    // Tag 11 is field 2 as eight fixed bytes, little-endian, which count ticks: 2 + 1 * 256 = 258.
    EXPECT_EQ(Deserialize<Chain>(Hex("11 02 01 00 00 00 00 00 00")).Wait.Ticks(), 258);
}

TEST(WireForm, MalformedBytesAreRefused) {
    // Among these, the length 81 80 80 80 10 is 2^32 + 1, which would pass for 1 if it were cut to
    // 32 bits, and the last value is 2^32, too large for an int.
    for (const auto* wire : {"08", "08 80", "00", "0D 00 00 00 00", "22 05 61", "22 81 80 80 80 10 61",
                             "22 FF FF FF FF FF FF FF FF FF 01", "7B", "08 80 80 80 80 10"}) {
        EXPECT_THROW(Deserialize<Price>(Hex(wire)), FormatError) << wire;
    }
    // In turn: an unknown unit, an extreme that is neither -1 nor 1, an extra field 3, 3145728
    // days, which lies beyond the year 9999, and a count of days that overflows.
    for (const auto* wire : {"0A 02 10 06", "0A 04 08 04 10 0F", "0A 02 18 03", "0A 05 08 80 80 80 03",
                             "0A 0B 08 FE FF FF FF FF FF FF FF FF 01"}) {
        EXPECT_THROW(Deserialize<DateTime>(Hex(wire)), FormatError) << wire;
    }
    EXPECT_THROW(Deserialize<CurrencyId>(Hex("08 80 02")), FormatError);
    // 80 80 02 is 2 * 16384 = 32768, one more than 16 signed bits can hold.
    EXPECT_THROW(Deserialize<ReturnCode>(Hex("08 80 80 02")), FormatError);
    EXPECT_THROW(Deserialize<BooleanRequestData>(Hex("08 02")), FormatError);
    EXPECT_THROW(Deserialize<CarConfig>(Hex("12 02 08 00 12 00")), FormatError);
    // Pairs whose text or record key is missing.
    EXPECT_THROW(Deserialize<GetProfileResponseData>(Hex("6A 02 10 01")), FormatError);
    EXPECT_THROW(DecodeRecord("GetCarByLocalDataRequest", Hex("0A 02 12 00")), FormatError);
}

TEST(WireForm, NestingIsBounded) {
    Bytes bytes;
    // Each pass wraps the bytes in one more field 1, so the result reads as a root Chain with
    // MaxDepth others inside. One further wrapping crosses the limit.
    for (int depth = 0; depth < MaxDepth; ++depth) bytes = Serialize(New<Bytes>(bytes));
    EXPECT_EQ(Serialize(Deserialize<Chain>(bytes)), bytes);
    EXPECT_THROW(Deserialize<Chain>(Serialize(New<Bytes>(bytes))), FormatError);

    const auto loop = New<Chain>();
    loop->Next = loop;
    // A record that contains itself ends in an error instead of endless recursion.
    EXPECT_THROW(Serialize(loop), InvalidOperationError);
    loop->Next = nullptr;
}

TEST(WireForm, ANullElementOrKeyFailsTheWrite) {
    // A null field can be left out, but a null element, root or key has no form of its own, so
    // writing it fails.
    EXPECT_THROW(Serialize(List<Shared<Price>>{Shared<Price>()}), MissingError);
    EXPECT_THROW(Serialize(List<String>{String()}), MissingError);
    EXPECT_THROW(Serialize(Shared<Price>()), MissingError);
    EXPECT_THROW(Serialize(Dictionary<String, int>{{String(), 1}}), MissingError);
}

TEST(WireForm, ADerivedRecordTravelsInsideItsBase) {
    const auto other = New<GetOtherProfileResponseData>();
    other->level = 4;
    other->timePlayed = 9;
    const auto bytes = Serialize(Shared<GetProfileResponseData>(other));
    // A2 06 is 34 + 6 * 128 = 802, the tag of field 100 with a length. The derived part comes
    // before the base's own fields.
    EXPECT_EQ(Bytes(bytes.begin(), bytes.begin() + 2), Hex("A2 06"));
    EXPECT_EQ(EncodeRecord("GetProfileResponseData", DecodeRecord("GetProfileResponseData", bytes)), bytes);

    auto held = New<GetProfileResponseData>();
    held->highestBounty = 3;
    // The held object is of the base type, so reading has to put a derived one in its place and
    // carry over what it held: highestBounty stays 3.
    Merge(bytes, held);
    EXPECT_EQ(held.As<GetOtherProfileResponseData>()->level, 4);
    EXPECT_EQ(std::pair(held->timePlayed, held->highestBounty), std::pair(9, 3));

    const auto plain = Serialize(New<GetProfileResponseData>());
    EXPECT_THROW(Deserialize<Shared<GetOtherProfileResponseData>>(plain), FormatError);
}

TEST(WireForm, AQueueNamesEachRequestTypeOnce) {
    const List<Shared<LocalAPIData>> queue{
        New<LocalAPIData>({.reqData = New<IntegerRequestData>({1})}), New<LocalAPIData>({.reqData = String("text")}),
        New<LocalAPIData>({.apiName = "route"}), New<LocalAPIData>({.reqData = New<IntegerRequestData>({3})})};
    const auto bytes = Serialize(queue);
    // The last element names its type only by number: 18 01 refers to the type that the first
    // element introduced, and 52 02 08 03 holds its Value of 3.
    EXPECT_EQ(Bytes(bytes.end() - 10, bytes.end()), Hex("0A 08 0A 06 18 01 52 02 08 03"));

    const auto read = Deserialize<List<Shared<LocalAPIData>>>(bytes);
    EXPECT_EQ(read[0]->reqData.As<IntegerRequestData>()->Value, 1);
    EXPECT_EQ(read[1]->reqData.AsText(), "text");
    EXPECT_FALSE(read[2]->reqData);
    EXPECT_EQ(read[3]->reqData.As<IntegerRequestData>()->Value, 3);

    // No type, an unknown number, and "Price" with a number out of sequence.
    for (const auto* wire : {"0A 02 52 00", "0A 02 18 01", "0A 0B 20 02 42 05 50 72 69 63 65 52 00"}) {
        EXPECT_THROW(Deserialize<LocalAPIData>(Hex(wire)), FormatError) << wire;
    }
}

TEST(WireForm, AnUnknownRecordTakesNoOtherAlong) {
    const auto bytes = Serialize(List<Shared<LocalAPIData>>{
        New<LocalAPIData>({.reqData = New<IntegerRequestData>({1})}), New<LocalAPIData>({.reqData = String("text")}),
        New<LocalAPIData>({.reqData = New<IntegerRequestData>({3})})});
    // Both names have 18 letters, so the lengths written before them stay right.
    const auto renamed = Strings::Replace(TextOf(bytes), "IntegerRequestData", "NumberRequestData2");
    const auto read = Deserialize<List<Shared<LocalAPIData>>>(BytesOf(renamed));
    EXPECT_EQ(read[0]->reqData.As<UnknownRecord>()->Name, "NumberRequestData2");
    EXPECT_EQ(read[1]->reqData.AsText(), "text");
    // This element carries only the type's number, which now leads to the unknown name.
    EXPECT_TRUE(read[2]->reqData.As<UnknownRecord>());
}

TEST(RecordConverter, RefusesWhatItWouldLose) {
    EXPECT_THROW(EncodeRecord("Prize", "{}"), ArgumentError);
    // "Cost" is no field of Price, and 2147483648 is one more than an int can hold.
    for (const auto* json : {"", "null", "[]", R"({"Cost":1})", R"({"Gold":2147483648})"}) {
        EXPECT_THROW(EncodeRecord("Price", json), FormatError) << json;
    }
    // The byte FF never occurs in UTF-8, so the text could not be given as JSON.
    EXPECT_THROW(DecodeRecord("StringRequestData", Hex("0A 01 FF")), FormatError);
}

}  // namespace data::wire_form_test
