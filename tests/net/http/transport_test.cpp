/*
 * Sends real requests to a scripted server and checks the status, body, headers and kind of
 * failure that come back. The tests on the fixture share one server: an answer is set for a route
 * or as the default, a request is sent, and Await gives its result. The last test builds its own
 * server and engine instead and runs the frames by hand, so that it can look at requests that are
 * still under way.
 */
#include <thread>

#include "engine/core/frame_time.h"
#include "engine/net/http.h"
#include "net/http/web_request.h"
#include "spare/net/http/custom_certificate_handler.h"
#include "tests/net/support/scripted_server.h"
#include "tests/support/engine_test.h"

namespace net {
namespace {

using test::Answer;

class TransportTest : public test::EngineTest {
protected:
    test::ScriptedServer Server;
};

TEST_F(TransportTest, OnlyAWholeTimelyEnvelopeIsAReply) {
    const std::string envelope = R"({"returnCode":200})";
    const struct {
        Answer Given;
        bool HasValue;
        // The two verbs report a bad reply differently. With status 200 and the body "null", a
        // POST keeps 200 while a GET reports 500; with status 404, a POST keeps 404 and a GET
        // gives 0.
        int PostStatus;
        int GetStatus;
    } rows[] = {
        {{.Body = envelope}, true, 200, 200},
        {{.Body = "<html>"}, false, 200, 500},
        {{.Body = "null"}, false, 200, 500},
        {{.Body = "[1]"}, false, 200, 500},
        {Answer::Http(204), false, 204, 500},
        {Answer::Http(401), false, 401, 401},
        {{.Status = 404, .Body = envelope}, false, 404, 0},
        {{.Body = envelope, .IsTruncated = true}, false, 0, 0},
        {{.Body = envelope, .Hangs = true}, false, 0, 0},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(&row - rows);
        Server.SetDefault(row.Given);
        // The row that hangs gets 1 instead of 30 here, so that the test does not wait long for an
        // answer that never ends.
        const UniTaskWebRequest::Target target{Server.Url() + "route", "", row.Given.Hangs ? 1 : 30};
        // The POST is started but awaited only after the GET, so both are under way together.
        const auto post = UniTaskWebRequest::PostAsync(target, "1", &HttpResponse<>::Parse);
        const auto get = Await(UniTaskWebRequest::GetAsync(target, &HttpResponse<>::Parse));

        EXPECT_EQ(Await(post).Status, row.PostStatus);
        EXPECT_EQ(get.Status, row.GetStatus);
        EXPECT_EQ(!!post.Result().Value, row.HasValue);
        EXPECT_EQ(!!get.Value, row.HasValue);
    }
}

TEST_F(TransportTest, AReplyComesAlsoWhileTheGameStandsStill) {
    Time::SetScale(0);
    RunFrames();
    const UniTaskWebRequest::Target target{Server.Url() + "route"};
    EXPECT_EQ(Await(UniTaskWebRequest::GetAsync(target, &HttpResponse<>::Parse)).Status, 200);
    EXPECT_EQ(Await(UniTaskWebRequest::PostByteAsync(target, "1", &HttpResponse<>::Parse)).Status, 200);
}

TEST_F(TransportTest, RefusesACertificateThatIsNotTrustedOrNamesAnotherHost) {
    const auto certificate = DataFolder.Path() / "server.pem";
    test::ScriptedServer secure(certificate);
    const CustomCertificateHandler trusting(certificate.string());
    // The last colon stands before the port, the first one after the scheme. What follows the last
    // is kept, so the same server is reached by a name other than the one in its own URL.
    const auto otherHost = "https://localhost" + secure.Url().substr(secure.Url().rfind(':'));

    EXPECT_EQ(Await(Http::Send({.Url = secure.Url()})).Failed, Http::Failure::Certificate);
    EXPECT_EQ(Await(trusting.Send({.Url = otherHost})).Failed, Http::Failure::Certificate);
    Errors.Expect("SSL Certificate error: ");
    // Neither refused connection may have delivered a request: the certificate is judged before
    // anything is sent.
    EXPECT_THAT(secure.TakeTargets(), testing::IsEmpty());
    EXPECT_TRUE(Await(trusting.Send({.Url = secure.Url()})).IsSuccess());

    secure.SetDefault({.Status = 302, .Headers = {{"Location", Server.Url()}}});
    EXPECT_FALSE(Await(trusting.Send({.Url = secure.Url()})).IsSuccess()) << "A redirect must not drop the encryption";
}

TEST_F(TransportTest, FollowsRedirectsButReadsNoFilesAndAddsNoHeaders) {
    Server.Script("moved", {{.Status = 302, .Headers = {{"Location", "/here"}}}});
    Server.Script("here", {{.Body = "found"}});
    Server.Script("trap", {{.Status = 302, .Headers = {{"Location", "file:///etc/passwd"}}}});

    EXPECT_EQ(Await(Http::Send({.Url = Server.Url() + "moved"})).Body, "found");
    // The first element names its type, from which the type of the list is deduced; the bare
    // braces could not supply it. The line break in the last header value would otherwise start a
    // second header, "Host: b".
    for (const Http::Request& request : {Http::Request{.Url = Server.Url() + "trap"},
                                         {.Url = "file:///etc/passwd"},
                                         {.Url = Server.Url(), .Headers = {{"Authorization", "a\r\nHost: b"}}}}) {
        EXPECT_NE(Await(Http::Send(request)).Failed, Http::Failure::None) << request.Url;
    }
}

TEST_F(TransportTest, MeasuresAFileAndStreamsAPartOfIt) {
    Server.SetDefault({.Body = "0123456789", .Headers = {{"ETag", "v7"}}});

    const auto head = Await(Http::Send({.Url = Server.Url(), .Verb = Http::Method::Head}));
    EXPECT_EQ(head.ContentLength, 10);
    EXPECT_EQ(head.Headers.at("etag"), "v7");

    std::string streamed;
    std::int64_t reported = 0;
    // The sink sees the status along with the data, and its return value decides whether the
    // transfer goes on.
    const auto sink = [&](const Http::Response& start, std::string_view piece) {
        streamed += piece;
        return start.Status == 206;
    };
    // Of ten bytes, those from offset 6 on are "6789". Progress counts the 4 bytes received, not
    // the position in the whole file.
    const auto part = Await(Http::Send({.Url = Server.Url(), .RangeFirst = 6, .Sink = sink},
                                       [&](std::int64_t received, auto) { reported = received; }));
    EXPECT_TRUE(part.IsSuccess());
    EXPECT_EQ(streamed, "6789");
    EXPECT_EQ(reported, 4);
    // Without a range the status is not 206, so the sink returns false and the transfer ends as
    // cancelled.
    EXPECT_EQ(Await(Http::Send({.Url = Server.Url(), .Sink = sink})).Failed, Http::Failure::Cancelled);
}

// On the real clock, since a virtual frame waits for its workers. A transfer that held anything up would hang this.
TEST(SilentServer, HoldsUpNeitherFramesNorCancellingNorQuitting) {
    test::ScriptedServer server;
    server.SetDefault({.Hangs = true});
    // Declared after the server and so destroyed before it: the engine has to quit while the
    // server still holds the abandoned request open.
    Engine engine(Engine::Options{});

    CancellationSource cancellation;
    const auto cancelled = Http::Send({.Url = server.Url(), .StallSeconds = 0}, {}, cancellation.Token());
    const auto abandoned = Http::Send({.Url = server.Url(), .StallSeconds = 0});
    const auto runFrame = [&] {
        engine.RunFrame(1.0 / 60);
        std::this_thread::yield();
    };
    // Both requests must have reached the server before the cancelling, or it might stop one that
    // had not begun. Taking the requests removes them, hence the sum.
    for (std::size_t arrived = 0; arrived < 2; arrived += server.TakeRequests().size()) runFrame();
    for (int frame = 0; frame < 100; ++frame) runFrame();
    EXPECT_FALSE(cancelled.IsDone());

    cancellation.Cancel();
    while (!cancelled.IsDone()) runFrame();
    EXPECT_EQ(cancelled.Result().Failed, Http::Failure::Cancelled);
    EXPECT_FALSE(abandoned.IsDone());
}

}  // namespace
}  // namespace net
