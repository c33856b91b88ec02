/*
 * Runs one FTP command per request through libcurl and turns the outcome into a `Reply`. `Send`
 * checks the path and hands the request to a worker, where `FtpExchange` sets every option in its
 * constructor and `Run` does the transfer. libcurl calls back into the exchange during `Run`:
 * `Receive` gathers what comes, `Supply` hands out an upload, and `NoteAnswer` remembers the
 * server's last line for an error message.
 */
#include "engine/net/ftp.h"

#include <algorithm>

#include "engine/core/errors.h"
#include "engine/net/curl.h"
#include "engine/platform/files.h"
#include "engine/tasks/workers.h"
#include "engine/text/encoding.h"
#include "engine/text/strings.h"

namespace engine::Ftp {
namespace {

/// A server must not be able to fill the memory.
constexpr std::size_t MaxFileBytes = 64 << 20;
// FTP answers from 400 on are failures, for now or for good.
constexpr int FirstStatusOfFailure = 400;

/// One exchange, on a worker thread, over a connection of its own.
class FtpExchange {
public:
    /// Throws `IoError` when there is no file to upload.
    explicit FtpExchange(const Request& request) : _request(request) {
        Set(CURLOPT_PROTOCOLS_STR, "ftp");
        Set(CURLOPT_PROXY, "");  // A proxy would see the password.
        Set(CURLOPT_PORT, static_cast<long>(request.Port));
        Set(CURLOPT_USERNAME, request.User.c_str());
        Set(CURLOPT_PASSWORD, request.Password.c_str());
        // Keeps libcurl from using signals for its time-outs, which does not go together with
        // several threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_TIMEOUT_MS, static_cast<long>(request.TimeoutSeconds * 1000));
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &Receive);
        Set(CURLOPT_HEADERDATA, this);
        Set(CURLOPT_HEADERFUNCTION, &NoteAnswer);
        // The function below is called only while progress is switched on. A result other than 0
        // aborts the transfer, so that a worker can stop when the workers are draining.
        Set(CURLOPT_NOPROGRESS, 0L);
        Set(
            CURLOPT_XFERINFOFUNCTION,
            +[](void*, curl_off_t, curl_off_t, curl_off_t, curl_off_t) -> int { return Workers::IsDraining(); });
        SetCommand();
    }

    /// Throws `IoError` when a download cannot be written.
    Reply Run() {
        const auto result = curl_easy_perform(_handle.get());
        long status = 0;
        curl_easy_getinfo(_handle.get(), CURLINFO_RESPONSE_CODE, &status);
        Reply reply{.Status = static_cast<int>(status)};
        if (result != CURLE_OK) {
            // A refusal such as 550 is told in the server's own words. Without an answer the
            // status is 0, and libcurl's words are used.
            const bool isRefusal = status >= FirstStatusOfFailure && !_lastAnswer.empty();
            reply.Error = isRefusal ? _lastAnswer : curl_easy_strerror(result);
        } else if (_request.Verb == Command::Download) {
            // Written only after a complete transfer, so a failed one leaves the old file alone.
            Files::Write(_request.LocalFile, _received);
        } else {
            reply.Listing = std::move(_received);
        }
        return reply;
    }

private:
    template <class Value>
    void Set(CURLoption option, Value value) {
        curl_easy_setopt(_handle.get(), option, value);
    }

    void SetCommand() {
        switch (_request.Verb) {
            // The slash at the end makes libcurl list a folder instead of fetching a file.
            case Command::List: return SetUrl(_request.Path + "/");
            case Command::ListNames: Set(CURLOPT_DIRLISTONLY, 1L); return SetUrl(_request.Path + "/");
            case Command::Download: return SetUrl(_request.Path);
            case Command::Upload:
                // Reads the whole file before anything connects, so a missing one fails without
                // troubling the server.
                _toSend = Files::ReadText(_request.LocalFile);
                Set(CURLOPT_UPLOAD, 1L);
                Set(CURLOPT_INFILESIZE_LARGE, static_cast<curl_off_t>(_toSend.size()));
                Set(CURLOPT_READDATA, this);
                Set(CURLOPT_READFUNCTION, &Supply);
                return SetUrl(_request.Path);
            case Command::Size: return SetPlainCommand("SIZE ");
            case Command::Delete: return SetPlainCommand("DELE ");
            case Command::MakeFolder: return SetPlainCommand("MKD ");
        }
    }

    void SetUrl(std::string_view path) {
        std::vector<std::string> steps;
        // Each step is encoded by itself, so that the slashes between them still separate folders
        // while a "#" or "?" in a name stays part of it.
        for (const auto& step : Strings::Split(path, "/")) steps.push_back(PercentEncode(step));
        Set(CURLOPT_URL, ("ftp://" + _request.Host + "/" + Strings::Join("/", steps)).c_str());
    }

    // For commands that move no data: `CURLOPT_NOBODY` leaves out the transfer, and the command is
    // sent as a quote. The path goes into it unencoded, which is why `Send` has to refuse line
    // breaks.
    void SetPlainCommand(std::string_view verb) {
        SetUrl("");
        Set(CURLOPT_NOBODY, 1L);
        _commands.reset(curl_slist_append(nullptr, (std::string(verb) + _request.Path).c_str()));
        Set(CURLOPT_QUOTE, _commands.get());
    }

    // The second argument is always 1 in libcurl, so the third is the number of bytes. It is the
    // same for the two callbacks below.
    static std::size_t Receive(char* data, std::size_t, std::size_t size, void* self) {
        auto& received = static_cast<FtpExchange*>(self)->_received;
        if (received.size() + size > MaxFileBytes) return CURL_WRITEFUNC_ERROR;
        received.append(data, size);
        return size;
    }

    static std::size_t Supply(char* data, std::size_t, std::size_t size, void* self) {
        auto& exchange = *static_cast<FtpExchange*>(self);
        // `copy` stops at the end of the text. With 10 bytes left and room for 16 it gives 10, and
        // on the next call 0, which tells libcurl that the upload is complete.
        const auto count = exchange._toSend.copy(data, size, exchange._sent);
        exchange._sent += count;
        return count;
    }

    static std::size_t NoteAnswer(char* data, std::size_t, std::size_t size, void* self) {
        static_cast<FtpExchange*>(self)->_lastAnswer = Strings::Trim({data, size});
        return size;
    }

    const Request& _request;
    // libcurl keeps a pointer to this list and does not copy it. Declared before `_handle`, it is
    // freed after it.
    std::unique_ptr<curl_slist, CurlDeleter<curl_slist_free_all>> _commands;
    CurlHandle _handle{curl_easy_init()};
    std::string _received;
    std::string _toSend;
    std::size_t _sent = 0;
    std::string _lastAnswer;
};

}  // namespace

// The length of 3 is given because the zero byte would otherwise end the literal. A zero byte in a
// path would cut it short at `c_str()`.
Task<Reply> Send(Request request) {
    // A line break would begin another command.
    if (request.Path.find_first_of(std::string_view("\r\n\0", 3)) != std::string::npos)
        co_return Reply{.Error = "A path has a line break"};
    // The lambda owns the request, as `FtpExchange` only refers to it.
    co_return co_await RunOnWorker([request = std::move(request)] {
        InitialiseCurl();
        try {
            return FtpExchange(request).Run();
        } catch (const IoError& error) {
            return Reply{.Error = error.what()};
        }
    });
}

}  // namespace engine::Ftp
