#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "data/records/api/http_response.h"
#include "data/wire/protobuf_serializer.h"

namespace test {

/// What the server does with one request.
struct Answer {
    static Answer Http(int status) { return {.Status = status}; }
    /// An envelope whose data is JSON.
    template <class T = engine::Json>
    static Answer Code(data::ReturnCode code, T value = {}) {
        return {.Body = data::HttpResponse<T>(code, "From the script", std::move(value)).ToJsonText()};
    }
    /// An envelope whose data is the value's wire form.
    template <class T>
    static Answer Wire(const T& value, data::ReturnCode code = data::ReturnCode::OK) {
        return Code(code, engine::New<engine::Bytes>(data::ProtobufSerializer::Serialize(value)));
    }

    int Status = 200;
    std::string Body{};
    std::map<std::string, std::string> Headers{};
    bool Hangs = false;        ///< Says nothing until the server stops.
    bool IsTruncated = false;  ///< Announces more than the body, and hangs up after it.
};

struct ReceivedRequest {
    std::string Verb;
    std::string Target;  ///< The route and the query as they were sent, without the first slash.
    std::string ContentType;
    std::string Authorization;
    std::string RequestId;
    std::string Body;
};

/// An HTTP server on a free loopback port. Unless scripted otherwise it issues the tokens "token-1", "token-2" and so
/// on, and answers every other route with an empty envelope whose code is 200.
class ScriptedServer {
public:
    ScriptedServer();
    /// HTTPS, with a new self-signed certificate for 127.0.0.1 that it writes to this file.
    explicit ScriptedServer(const std::filesystem::path& certificateFile);
    ~ScriptedServer();

    /// With its closing slash.
    std::string Url() const;
    /// From now on connections are refused.
    void Stop();

    /// The route's next answers, in order. The last one repeats.
    void Script(std::string_view route, std::vector<Answer> answers);
    /// For every route without a script, but for the token's.
    void SetDefault(Answer answer);

    /// What has come since the last call, oldest first.
    std::vector<ReceivedRequest> TakeRequests();
    /// The same, as their targets.
    std::vector<std::string> TakeTargets();

private:
    class Backend;
    std::unique_ptr<Backend> _backend;
};

}  // namespace test
