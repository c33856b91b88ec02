/*
 * Completes a download's temporary file and moves it to its final path. TransferFile measures the
 * bytes on disk, and when some are lacking or the size is unknown, it probes the server with a
 * HEAD request and then fetches the rest through a RangeWriter. The writer shares its atomic
 * Length with the progress callback, while its refusal and spoilt flag are read after the
 * transfer. Failures leave as exceptions, so the final move is reached after a full success.
 */
#include "net/download/file_transfer.h"

#include <atomic>
#include <fstream>

#include <fmt/core.h>

#include "engine/net/http.h"
#include "engine/platform/files.h"

namespace net {
namespace {

constexpr int ProbeSeconds = 15;
constexpr int StallSeconds = 30;
constexpr int WholeFileStatus = 200;
constexpr int PartOfFileStatus = 206;

/// Writes a reply's body into the temporary file, on the worker thread, provided that it is what was asked for.
class RangeWriter {
public:
    // `first` is the count of bytes kept from an earlier attempt, so Length includes them from the
    // start; `size` is that of the whole file.
    RangeWriter(std::string path, std::int64_t first, std::int64_t size)
        : Length(first), _path(std::move(path)), _size(size) {}

    bool Write(const Http::Response& head, std::string_view piece) {
        // Opening waits for the first piece because the reply's head decides between appending and
        // starting over. A reply that Open refuses leaves the kept bytes untouched.
        if (!_stream.is_open() && !Open(head)) return false;
        // With _size 1000 and Length 900, a piece of 200 would end at 1100 and is refused before
        // it is written. The pieces before it came from the same wrong reply, hence the spoilt
        // mark.
        if (Length + std::ssize(piece) > _size) {
            IsSpoilt = true;
            return Refuse("the reply is too long");
        }
        // The flush makes a failed write show before Length counts the piece. A file that could
        // not be opened is noticed here too, since Open does not check the stream.
        if (!_stream.write(piece.data(), std::ssize(piece)).flush()) return Refuse("cannot write " + _path);

        Length += std::ssize(piece);
        return true;
    }

    void Close() { _stream.close(); }

    std::atomic<std::int64_t> Length;
    // To be read once the transfer is over.
    std::string Refusal;
    bool IsSpoilt = false;  ///< The file holds bytes that cannot be trusted.

private:
    bool Open(const Http::Response& head) {
        if (head.Status == PartOfFileStatus) {
            const auto range = head.Headers.find("content-range");
            // For 400 kept bytes of 1000 this is "bytes 400-999/1000". Any other range, appended
            // to the kept bytes, would leave a gap or an overlap.
            const auto wanted = fmt::format("bytes {}-{}/{}", Length.load(), _size - 1, _size);
            if (range == head.Headers.end() || range->second != wanted) return Refuse("the reply has another range");
        } else if (head.Status == WholeFileStatus) {
            if (head.ContentLength != _size) return Refuse("the reply has another size");
            // The server has ignored the range and sends the file from its first byte. Zero makes
            // the open below truncate; appending would put the new body behind the old bytes.
            Length = 0;
        } else {
            return Refuse(fmt::format("status {}", head.Status));
        }
        _stream.open(_path, std::ios::binary | (Length == 0 ? std::ios::trunc : std::ios::app));
        return true;
    }

    bool Refuse(std::string reason) {
        Refusal = std::move(reason);
        return false;
    }

    std::string _path;
    std::int64_t _size;
    std::ofstream _stream;
};

void RequireSuccess(const Http::Response& response) {
    if (response.Failed != Http::Failure::None) throw IoError(response.Error);
    if (!response.IsSuccess()) throw IoError(fmt::format("status {}", response.Status));
}

// The size on disk counts, not an earlier loadedSize. While file.size is still 0, a leftover of
// 500 bytes is larger than that and is cleared, as nothing shows that it fits.
void MeasureTemporaryFile(DownloadFile& file) {
    std::filesystem::create_directories(Files::Path(file.localPath).parent_path());
    file.loadedSize = Files::Exists(file.GetTmpPath()) ? Files::Size(file.GetTmpPath()) : 0;
    if (file.loadedSize > file.size) file.ClearTmp();
}

Task<> CheckFileSize(Shared<DownloadFile> file, CancellationToken token) {
    const auto head =
        co_await Http::Send({.Url = file->url, .Verb = Http::Method::Head, .TimeoutSeconds = ProbeSeconds}, {}, token);
    token.ThrowIfCancelled();
    RequireSuccess(head);
    if (head.ContentLength.value_or(0) < 1) throw IoError("the server gives no length");
    if (!head.Headers.contains("accept-ranges")) throw IoError("the server serves no ranges");

    // An unknown size is taken from the server. A known one has to match exactly, so 1000 expected
    // against 1200 offered fails before the body is requested.
    if (file->size < 1) file->size = *head.ContentLength;
    if (file->size != *head.ContentLength)
        throw IoError(fmt::format("the server has {} bytes in place of {}", *head.ContentLength, file->size));
}

Task<> FetchRest(Shared<DownloadFile> file, CancellationToken token) {
    const auto writer = std::make_shared<RangeWriter>(file->GetTmpPath(), file->loadedSize, file->size);
    // The callback's own counts are ignored, because the writer's Length also includes the bytes
    // from earlier attempts.
    const auto showProgress = [file, writer](std::int64_t, std::optional<std::int64_t>) {
        file->loadedSize = writer->Length;
    };
    Http::Request request{
        .Url = file->url,
        .StallSeconds = StallSeconds,
        .RangeFirst = file->loadedSize,
        .RangeLast = file->size - 1,
        .Sink = [writer](const Http::Response& head, std::string_view piece) { return writer->Write(head, piece); }};
    const auto response = co_await Http::Send(std::move(request), showProgress, token);

    writer->Close();
    file->loadedSize = writer->Length;
    // This comes before the checks that throw, so that spoilt bytes go even after a cancellation,
    // and after Close, so that the writer no longer holds the file open.
    if (writer->IsSpoilt) file->ClearTmp();
    token.ThrowIfCancelled();
    // The writer's reason comes first, as it is more exact than the response's. A reply without a
    // body may never reach the writer, and its status is checked next.
    if (!writer->Refusal.empty()) throw IoError(writer->Refusal);
    RequireSuccess(response);
    if (file->loadedSize == file->size) co_return;

    // The transfer counts as a success and still lacks bytes, so they are dropped. A broken
    // connection throws earlier and keeps its bytes for resuming.
    file->ClearTmp();
    throw IoError("the reply is too short");
}

}  // namespace

Task<> TransferFile(Shared<DownloadFile> file, CancellationToken token) {
    MeasureTemporaryFile(*file);
    if (file->size < 1 || file->loadedSize < file->size) {
        co_await CheckFileSize(file, token);
        co_await FetchRest(file, token);
    }
    // Acceptance is asked before the move, so a rejected file does not replace what is at
    // localPath.
    if (file->acceptCallback && !file->acceptCallback()) throw IoError("the file is of no use");
    Files::Move(file->GetTmpPath(), file->localPath);
}

}  // namespace net
