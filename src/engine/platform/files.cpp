/*
 * Reads and writes whole files through `OpenFile`, which owns a descriptor, and turns failed
 * system calls into `IoError`. Replacing a file goes through `WriteAside`: the text is written to
 * a temporary file in the same folder and synced, then renamed into place, and then the folder is
 * synced. That order matters, since a name that reached the disk before its contents could lead to
 * an incomplete file after a power cut. `SweepUnfinished` later finds what a crash left by the
 * prefix of the temporary names.
 */
#include "engine/platform/files.h"

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdlib>
#include <system_error>

#include <fcntl.h>
#include <fmt/core.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/core/errors.h"

namespace engine::Files {

namespace {

// `WriteAside` and `SweepUnfinished` must agree on this, or leftovers are not found.
constexpr std::string_view UnfinishedPrefix = ".unfinished-";

void CheckFile(std::error_code error, std::string_view action, const Path& path) {
    if (error) throw IoError(fmt::format("Could not {} {}: {}", action, path.string(), error.message()));
}

/// Repeats a system call that a signal interrupts, and throws when it fails.
template <class Call>
auto SystemCall(std::string_view action, const Path& path, Call call) {
    // Results from 0 up are handed back, so callers get the descriptor or the count of bytes. Only
    // EINTR leads to another round.
    while (true) {
        const auto result = call();
        if (result >= 0) return result;
        if (errno != EINTR) CheckFile({errno, std::generic_category()}, action, path);
    }
}

class OpenFile {
public:
    OpenFile(const Path& path, int flags) : _path(path) {
        // `O_CLOEXEC` keeps the descriptor from programs started later. The mode matters only when
        // the file is created.
        _descriptor =
            SystemCall("open", _path, [&] { return open(path.c_str(), flags | O_CLOEXEC, S_IRUSR | S_IWUSR); });
    }
    /// Creates a file whose name is `pattern` with its last six letters made unique.
    explicit OpenFile(std::string pattern) : _path(pattern) {
        _descriptor = SystemCall("create", _path, [&] { return mkostemp(pattern.data(), O_CLOEXEC); });
        // `mkostemp` has put the chosen letters into `pattern`; until then `_path` serves only for
        // the error message.
        _path = pattern;
    }
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { close(_descriptor); }

    const Path& Where() const { return _path; }

    template <class Buffer>
    Buffer ReadAll() {
        Buffer contents;
        struct stat status{};
        // The size is only a hint that saves reallocations. Files under /proc report 0 and still
        // have contents, so the loop reads until nothing more comes.
        if (fstat(_descriptor, &status) == 0) contents.reserve(static_cast<std::size_t>(status.st_size));
        std::array<typename Buffer::value_type, 1 << 15> block;
        while (const auto count =
                   SystemCall("read", _path, [&] { return read(_descriptor, block.data(), block.size()); })) {
            contents.insert(contents.end(), block.begin(), block.begin() + count);
        }
        return contents;
    }

    void WriteAll(std::string_view text) {
        while (!text.empty()) {
            // A write may take less than it was given: if 4 of 10 bytes are taken, the next round
            // writes the other 6.
            text.remove_prefix(
                SystemCall("write", _path, [&] { return write(_descriptor, text.data(), text.size()); }));
        }
    }

    /// A file system that cannot do it answers EINVAL.
    void Sync() {
        SystemCall("write", _path, [&] { return fsync(_descriptor) == 0 || errno == EINVAL ? 0 : -1; });
    }

private:
    Path _path;
    int _descriptor = -1;
};

Path CreateFolderOf(const Path& path) {
    // A bare name such as "a.txt" has no parent and lies in the current folder.
    const auto folder = path.has_parent_path() ? path.parent_path() : Path(".");
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    CheckFile(error, "create", folder);
    return folder;
}

std::string_view AsText(std::span<const std::uint8_t> bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

/// Writes the whole file under a name of its own, which `putInPlace` then changes.
template <class Action>
void WriteAside(const Path& path, std::string_view text, Action putInPlace) {
    const auto folder = CreateFolderOf(path);
    // It must be in the same folder, because a rename cannot cross file systems.
    OpenFile aside((folder / (std::string(UnfinishedPrefix) + "XXXXXX")).string());
    try {
        aside.WriteAll(text);
        aside.Sync();
        putInPlace(aside.Where());
    } catch (const IoError&) {
        // After a failure the target is not replaced by the partial text, and the temporary file
        // is removed before the error goes on.
        unlink(aside.Where().c_str());
        throw;
    }
    // This stands outside the `try`: if it throws, the new file is already in place and there is
    // nothing to remove.
    OpenFile(folder, O_RDONLY | O_DIRECTORY).Sync();  // The new name must survive a power cut too.
}

}  // namespace

bool IsPlainFileName(std::string_view name) {
    constexpr std::size_t longestName = 255;
    // As `unsigned char`, the bytes of UTF-8 letters from 128 up are not negative and so do not
    // count as control characters. The length limit counts bytes as well.
    const auto isForbidden = [](unsigned char letter) { return letter < ' ' || letter == '/' || letter == '\\'; };
    return !name.empty() && name != "." && name != ".." && name.size() <= longestName &&
           std::ranges::none_of(name, isForbidden);
}

bool Exists(const Path& path) {
    std::error_code ignored;
    // A path that cannot be examined counts as absent.
    return std::filesystem::is_regular_file(path, ignored);
}

std::int64_t Size(const Path& path) {
    std::error_code error;
    const auto size = std::filesystem::file_size(path, error);
    CheckFile(error, "measure", path);
    return static_cast<std::int64_t>(size);
}

std::vector<Path> InFolder(const Path& folder) {
    std::vector<Path> files;
    std::error_code error;
    std::filesystem::directory_iterator entry(folder, error);
    // `increment` reports through `error`, where a range-based loop would throw an exception other
    // than `IoError`.
    for (; !error && entry != end(entry); entry.increment(error)) {
        if (Exists(entry->path())) files.push_back(entry->path());
    }
    if (error != std::errc::no_such_file_or_directory) CheckFile(error, "list", folder);
    // The system lists entries in no particular order.
    std::ranges::sort(files);
    return files;
}

std::string ReadText(const Path& path) {
    return OpenFile(path, O_RDONLY).ReadAll<std::string>();
}

Bytes ReadBytes(const Path& path) {
    return OpenFile(path, O_RDONLY).ReadAll<Bytes>();
}

void Write(const Path& path, std::string_view text) {
    WriteAside(path, text, [&](const Path& aside) { Move(aside, path); });
}

void Write(const Path& path, std::span<const std::uint8_t> bytes) {
    Write(path, AsText(bytes));
}

void WriteKeepingPrevious(const Path& path, std::string_view text) {
    WriteAside(path, text, [&](const Path& aside) {
        // The first write has nothing to keep. Later ones overwrite the older previous version, so
        // at most one is kept.
        if (Exists(path)) Move(path, PreviousOf(path));
        Move(aside, path);
    });
}

void WriteKeepingPrevious(const Path& path, std::span<const std::uint8_t> bytes) {
    WriteKeepingPrevious(path, AsText(bytes));
}

Path PreviousOf(const Path& path) {
    // `concat` adds no separator: "a.json" becomes "a.json.previous", beside the original.
    return Path(path).concat(".previous");
}

void Append(const Path& path, std::string_view text) {
    CreateFolderOf(path);
    // This goes straight into the file, without a temporary one or a sync, so a crash can leave
    // part of the text.
    OpenFile(path, O_WRONLY | O_CREAT | O_APPEND).WriteAll(text);
}

void KeepToUser() {
    // The mask belongs to the whole process and takes the rights of group and others from new
    // files: 0666 becomes 0600. Existing files keep theirs.
    umask(S_IRWXG | S_IRWXO);
}

void Move(const Path& from, const Path& to) {
    std::error_code error;
    std::filesystem::rename(from, to, error);
    CheckFile(error, "move a file to", to);
}

bool Delete(const Path& path) {
    std::error_code error;
    const bool existed = std::filesystem::remove(path, error);
    CheckFile(error, "delete", path);
    return existed;
}

void DeleteFolder(const Path& folder) {
    std::error_code error;
    std::filesystem::remove_all(folder, error);
    CheckFile(error, "delete", folder);
}

void SweepUnfinished(const Path& folder) {
    std::error_code error;
    std::filesystem::recursive_directory_iterator entry(folder, error);
    for (; !error && entry != end(entry); entry.increment(error)) {
        // The result is not looked at, so a leftover that cannot be deleted stays and the sweep
        // goes on.
        if (entry->path().filename().string().starts_with(UnfinishedPrefix)) unlink(entry->path().c_str());
    }
}

}  // namespace engine::Files
