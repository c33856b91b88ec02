#include "net/http/web_utilities.h"

#include "engine/text/encoding.h"
#include "services/user/user_data.h"
#include "spare/net/http/decode_token.h"
#include "tests/net/support/api_test.h"

namespace net {
namespace {

using WebUtilitiesTest = test::ApiTest;

TEST_F(WebUtilitiesTest, LooksTheCountryUpUntilOneIsStored) {
    Server.Script("country", {test::Answer::Http(503), {.Body = "<html>"}, {.Body = "ru\n"}, {.Body = "de"}});
    for (const auto* expected : {"", "", "RU", "RU"}) {
        Await(UniTaskWebRequest::GetRegionFromWebAsync(Server.Url() + "country"));
        EXPECT_EQ(UserData::Current().CountryCode, expected);
    }
    EXPECT_EQ(Errors.Expect("Error retrieving country code: "), 1);
    EXPECT_EQ(Server.TakeTargets().size(), 3);

    RestartGame();
    EXPECT_EQ(UniTaskWebRequest::GetUrlCheck(), "https://ru.example.com");
}

TEST(WebUtilities, ReadQueriesTokensAndGzip) {
    const auto query = UniTaskWebRequest::ParseQueryString("page?a=1&&b=2&a=3?c=4");
    EXPECT_EQ(ToJson(query), R"({"a":["1","3"],"b":["2"]})");

    EXPECT_EQ(DecodeToken::DecodePayload("head.Pz8_Pj4-YQ.signature"), R"(???>>>a)");
    EXPECT_THROW(DecodeToken::DecodePayload("head"), FormatError);

    const Bytes large(100'000, 7);
    auto packed = UniTaskWebRequest::Compress(large);
    EXPECT_EQ(UniTaskWebRequest::Decompress(packed), large);
    packed.pop_back();
    EXPECT_THROW(UniTaskWebRequest::Decompress(packed), FormatError);
    EXPECT_THROW(UniTaskWebRequest::Decompress(BytesOf("plain text")), FormatError);
}

}  // namespace
}  // namespace net
