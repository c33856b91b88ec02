/*
 * Runs a real HTTP or HTTPS server on a thread of its own and answers from lists that a test fills
 * in. A request is logged first, then matched to its route's script, the token counter or the
 * default answer, and then written out. The test's thread and the server's handlers share the
 * scripts, the default and the log, so both sides take the backend's mutex. Stopping wakes the
 * handlers that hang before it waits for the server's thread.
 */
#include "tests/net/support/scripted_server.h"

#include <condition_variable>
#include <mutex>
#include <thread>

#include <fmt/core.h>
#include <httplib.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include "data/records/api/api_list.h"

namespace test {
namespace {

// Only the certificate goes to the file, for a client to check the server against. The key stays
// in memory.
std::unique_ptr<httplib::Server> MakeSelfSignedServer(const std::filesystem::path& certificateFile) {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    // Valid from an hour ago until an hour from now, which leaves room for a small difference
    // between clocks.
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    auto* const name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1,
                               0);
    // Subject and issuer are the same, and the certificate is signed with its own key. Signing
    // comes last because the signature covers the fields set above.
    X509_set_issuer_name(certificate.get(), name);
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    const std::unique_ptr<BIO, decltype(&BIO_free)> file(BIO_new_file(certificateFile.c_str(), "w"), BIO_free);
    PEM_write_bio_X509(file.get(), certificate.get());
    return std::make_unique<httplib::SSLServer>(certificate.get(), key.get());
}

}  // namespace

class ScriptedServer::Backend {
public:
    Backend(std::unique_ptr<httplib::Server> server, std::string_view scheme) : _server(std::move(server)) {
        const auto serve = [this](const httplib::Request& request, httplib::Response& response) {
            // Receive does its work under the lock, and Write runs after it is released, so
            // sending a reply does not hold up other requests.
            Write(Receive(request), response);
        };
        _server->Get(".*", serve).Post(".*", serve);
        _server->set_keep_alive_max_count(1);  // An idle connection would hold up the stop.
        _server->set_tcp_nodelay(true);
        // Binding before the thread starts makes the chosen port known, so Url is complete when
        // the constructor returns.
        Url = fmt::format("{}://127.0.0.1:{}/", scheme, _server->bind_to_any_port("127.0.0.1"));
        _thread = std::thread([this] { _server->listen_after_bind(); });
        while (!_server->is_running()) std::this_thread::yield();
    }

    void Stop() {
        {
            const std::scoped_lock lock(Mutex);
            // A test may stop the server before the destructor does. The second call returns here,
            // since a thread cannot be joined twice.
            if (std::exchange(_isStopping, true)) return;
        }
        // The hanging handlers must wake first, or the join would wait for them forever. The lock
        // is already released, because they need it to leave their wait.
        _stopping.notify_all();
        _server->stop();
        _thread.join();
    }

    std::string Url;
    // Guards the scripts, the default, the log, the stop flag and the token counter.
    std::mutex Mutex;
    std::map<std::string, std::vector<Answer>> Scripts;
    Answer Default = Answer::Code(data::ReturnCode::OK);
    std::vector<ReceivedRequest> Requests;

private:
    Answer Receive(const httplib::Request& request) {
        std::unique_lock lock(Mutex);
        // The log keeps the query and the lookup below drops it: "Route?id=1" is logged whole and
        // answered by the script of "Route". Logging comes before the wait, so a test can see a
        // request that still hangs.
        Requests.push_back({request.method, request.target.substr(1), request.get_header_value("Content-Type"),
                            request.get_header_value("Authorization"), request.get_header_value("Idempotency-Key"),
                            request.body});
        auto answer = NextAnswer(request.path.substr(1));
        // The wait gives up the lock, so other requests and Stop can go on meanwhile.
        if (answer.Hangs) _stopping.wait(lock, [this] { return _isStopping; });
        return answer;
    }

    Answer NextAnswer(const std::string& route) {
        auto& script = Scripts[route];
        if (script.empty()) {
            // The counter goes up before it is used, so the first token is "token-1". An empty
            // script counts as none.
            return route == data::ApiList::GetToken ? Answer{.Body = fmt::format("\"token-{}\"", ++_tokens)} : Default;
        }
        auto answer = script.front();
        // The last answer is kept: a script of A and B gives A, B, B and so on.
        if (script.size() > 1) script.erase(script.begin());
        return answer;
    }

    static void Write(const Answer& answer, httplib::Response& response) {
        if (answer.Status != 200) response.status = answer.Status;  // Left alone, it becomes 206 for a range.
        for (const auto& [name, value] : answer.Headers) response.set_header(name, value);
        if (!answer.IsTruncated) return response.set_content(answer.Body, "application/json");

        // A body of 10 bytes is announced as 11, and returning false ends the reply one byte
        // short. The lambda owns a copy of the body because it runs after this method has
        // returned.
        response.set_content_provider(answer.Body.size() + 1, "application/json",
                                      [body = answer.Body](std::size_t, std::size_t, httplib::DataSink& sink) {
                                          sink.write(body.data(), body.size());
                                          return false;
                                      });
    }

    std::unique_ptr<httplib::Server> _server;
    std::thread _thread;
    std::condition_variable _stopping;
    bool _isStopping = false;
    int _tokens = 0;
};

ScriptedServer::ScriptedServer() : _backend(std::make_unique<Backend>(std::make_unique<httplib::Server>(), "http")) {}

ScriptedServer::ScriptedServer(const std::filesystem::path& certificateFile)
    : _backend(std::make_unique<Backend>(MakeSelfSignedServer(certificateFile), "https")) {}

ScriptedServer::~ScriptedServer() {
    Stop();
}

std::string ScriptedServer::Url() const {
    return _backend->Url;
}

void ScriptedServer::Stop() {
    _backend->Stop();
}

void ScriptedServer::Script(std::string_view route, std::vector<Answer> answers) {
    const std::scoped_lock lock(_backend->Mutex);
    // This drops whatever was left of the route's earlier script.
    _backend->Scripts[std::string(route)] = std::move(answers);
}

void ScriptedServer::SetDefault(Answer answer) {
    const std::scoped_lock lock(_backend->Mutex);
    _backend->Default = std::move(answer);
}

std::vector<ReceivedRequest> ScriptedServer::TakeRequests() {
    const std::scoped_lock lock(_backend->Mutex);
    return std::exchange(_backend->Requests, {});
}

std::vector<std::string> ScriptedServer::TakeTargets() {
    std::vector<std::string> targets;
    // This empties the log too, so the other details of these requests are gone afterwards.
    for (const auto& request : TakeRequests()) targets.push_back(request.Target);
    return targets;
}

}  // namespace test
