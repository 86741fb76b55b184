/*
 * Moves whole files between disk and memory with POSIX calls and leaves most folder work to
 * std::filesystem. The readers share readFile, which answers false for a missing file, so that the
 * strict forms can throw and the try forms return nothing; texts then pass through decodeText. A
 * write goes to a neighbouring ".new" file, is synced, renamed over the target, and made lasting
 * by syncing the folder. Writing, renaming and removing ask diskTakes first, and a refusal takes
 * the same path as a failed system call.
 */
#include "engine/base/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "engine/base/Text.h"
#include "engine/disk/DiskWatch.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// The default for `error` is evaluated at each call, so call this directly after the step that
// failed, before anything else can change errno. Where errno doesn't hold the cause, pass the
// code.
[[noreturn]] void fail(std::string_view action, const std::string& path, int error = errno) {
    throw FileError("Can't " + std::string(action) + " \"" + path + "\": " + std::strerror(error) + ".");
}

/// An open file that closes itself.
class OpenFile {
public:
    // O_CLOEXEC keeps the handle out of programs started later. The mode counts only with O_CREAT,
    // and the process's umask still cuts it.
    OpenFile(const std::string& path, int flags) : handle_(::open(path.c_str(), flags | O_CLOEXEC, 0666)) {}
    // A copy would close the same handle a second time.
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    ~OpenFile() {
        if (handle_ >= 0) ::close(handle_);
    }
    explicit operator bool() const { return handle_ >= 0; }
    // Lets the object go straight into read, write and fsync. Conditions still pick the bool
    // operator as the closer match, so handle 0 counts as open.
    operator int() const { return handle_; }

private:
    int handle_;
};

/// Appends all bytes of the file; false when there is no such file.
template <class Bytes>
bool readFile(const std::string& path, Bytes& bytes) {
    // The first buffer for files that report size 0, as those under /proc do although they have
    // content.
    constexpr std::size_t kChunk = 64 * 1024;
    const OpenFile file(path, O_RDONLY);
    // ENOTDIR means that a part of the path is a plain file, so nothing can exist below it.
    if (!file && (errno == ENOENT || errno == ENOTDIR)) return false;
    if (!file) fail("open", path);
    struct stat facts {};
    if (::fstat(file, &facts) == 0 && S_ISCHR(facts.st_mode)) fail("read", path, EINVAL);  // may never end
    // One more than there should be, for the read that finds its end.
    bytes.resize(facts.st_size > 0 ? std::size_t(facts.st_size) + 1 : kChunk);
    // The reported size is only a first guess; the end is where read gives 0. A file of 10 bytes
    // gets a buffer of 11: the first read brings 10, the second asks for 1 more, gets 0, and the
    // buffer shrinks to 10.
    for (std::size_t size = 0;;) {
        const ssize_t count = ::read(file, bytes.data() + size, bytes.size() - size);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) fail("read", path);
        size += static_cast<std::size_t>(count);
        if (count == 0) {
            bytes.resize(size);
            return true;
        }
        // A full buffer must grow before the next read, because asking for 0 bytes also returns 0
        // and would pass for the end.
        if (size == bytes.size()) bytes.resize(size * 2);
    }
}

void writeAll(int file, const std::string& path, std::string_view content) {
    if (!diskTakes({DiskStep::Kind::Write, path, content})) fail("write", path);
    while (!content.empty()) {
        // write may take only a part, so the loop goes on with what is left; an interrupted call
        // is simply repeated.
        const ssize_t count = ::write(file, content.data(), content.size());
        if (count < 0 && errno != EINTR) fail("write", path);
        if (count > 0) content.remove_prefix(static_cast<std::size_t>(count));
    }
    // Errors that the system held back can surface only in fsync. It must also come before the
    // rename, or the new name could reach the disk ahead of the content.
    if (!diskTakes({DiskStep::Kind::Sync, path}) || ::fsync(file) != 0) fail("write", path);
}

std::string decodeUtf16(std::string_view bytes, bool bigEndian) {
    std::u16string units;
    units.reserve(bytes.size() / 2 + 1);
    for (std::size_t i = 0; i + 1 < bytes.size(); i += 2) {
        const auto first = static_cast<unsigned char>(bytes[i]);
        const auto second = static_cast<unsigned char>(bytes[i + 1]);
        // In little-endian order the bytes 41 00 give 0x00 << 8 | 0x41, the letter A; in
        // big-endian order 00 41 gives the same.
        units += static_cast<char16_t>(bigEndian ? first << 8 | second : second << 8 | first);
    }
    if (bytes.size() % 2 != 0) units += u'\uFFFD';  // half a unit
    return fromUtf16(units);
}

}  // namespace

// Without a mark the bytes are taken as UTF-8. The marks themselves are cut off: three bytes for
// UTF-8, two for UTF-16.
std::string decodeText(std::string_view bytes) {
    if (bytes.starts_with("\xEF\xBB\xBF")) return repaired(bytes.substr(3));
    if (bytes.starts_with("\xFF\xFE")) return decodeUtf16(bytes.substr(2), false);
    if (bytes.starts_with("\xFE\xFF")) return decodeUtf16(bytes.substr(2), true);
    return repaired(bytes);
}

std::string readText(const std::string& path) {
    std::string bytes;
    // readFile returns false for ENOTDIR too; both cases are reported as a missing file.
    if (!readFile(path, bytes)) fail("open", path, ENOENT);
    return decodeText(bytes);
}

std::optional<std::string> tryReadText(const std::string& path) {
    std::string bytes;
    if (!readFile(path, bytes)) return std::nullopt;
    return decodeText(bytes);
}

std::vector<std::uint8_t> readBytes(const std::string& path) {
    std::vector<std::uint8_t> bytes;
    if (!readFile(path, bytes)) fail("open", path, ENOENT);
    return bytes;
}

std::optional<std::vector<std::uint8_t>> tryReadBytes(const std::string& path) {
    std::vector<std::uint8_t> bytes;
    if (!readFile(path, bytes)) return std::nullopt;
    return bytes;
}

void writeFile(const std::string& path, std::string_view content) {
    // In the same folder, thus on the same file system, where rename can replace the target in one
    // step.
    const std::string newPath = path + ".new";
    try {
        if (!diskTakes({DiskStep::Kind::Resize, newPath})) fail("create", newPath);
        // O_TRUNC empties a leftover from an interrupted write, so its old bytes can't trail
        // behind shorter content.
        const OpenFile file(newPath, O_WRONLY | O_CREAT | O_TRUNC);
        if (!file) fail("create", newPath);
        writeAll(file, newPath, content);
        renameFile(newPath, path);
    } catch (const FileError&) {
        // The file is already closed here, as `file` ended with the try block. A failed unlink is
        // ignored so that the caller gets the first error; if the rename was already done, there
        // is nothing left under this name.
        if (diskTakes({DiskStep::Kind::Remove, newPath})) ::unlink(newPath.c_str());
        throw;
    }
}

void renameFile(const std::string& from, const std::string& to) {
    if (!diskTakes({DiskStep::Kind::Rename, from, to}) || ::rename(from.c_str(), to.c_str()) != 0)
        fail("replace", to);
    // The new name itself is on the disk only after its folder was written too.
    std::string folder = fs::path(to).parent_path().string();
    // A bare file name has no parent path; it lies in the current folder.
    if (folder.empty()) folder = ".";
    const OpenFile folderFile(folder, O_RDONLY | O_DIRECTORY);
    // The file already has its new name at this point, so an error thrown from here on doesn't
    // mean that the old content is still in place.
    const bool isSafe =
        diskTakes({DiskStep::Kind::Sync, folder}) && (!folderFile || ::fsync(folderFile) == 0);
    if (!isSafe && errno != EINVAL) fail("write", folder);  // some file systems can't synchronise folders
}

void writeFile(const std::string& path, const std::vector<std::uint8_t>& content) {
    // Looks at the same bytes as characters, without a copy.
    writeFile(path, std::string_view(reinterpret_cast<const char*>(content.data()), content.size()));
}

bool fileExists(const std::string& path) {
    // With an error code passed in, a path that can't be examined answers false instead of
    // throwing.
    std::error_code error;
    return fs::is_regular_file(path, error);
}

bool folderExists(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

void createFolder(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    // The second check catches a path that is taken by something other than a folder when no error
    // was given; ENOTDIR then names the cause.
    if (error || !folderExists(path)) fail("create", path, error ? error.value() : ENOTDIR);
}

std::string createTemporaryFolder() {
    std::error_code error;
    std::string path = (fs::temp_directory_path(error) / "quorvel-XXXXXX").string();
    // mkdtemp writes its choice over the X's in place, so `path` names the new folder afterwards.
    // Only the current user may enter it.
    if (error || !::mkdtemp(path.data())) fail("create", path);
    return path;
}

void removePath(const std::string& path) {
    if (!diskTakes({DiskStep::Kind::Remove, path})) fail("remove", path);
    std::error_code error;
    fs::remove_all(path, error);
    if (error) fail("remove", path, error.value());
}

List<std::string> listFiles(const std::string& folder, bool deep) {
    List<std::string> names;
    try {
        for (auto entry = fs::recursive_directory_iterator(folder);
             entry != fs::recursive_directory_iterator(); ++entry) {
            if (entry->is_regular_file())
                names.add(entry->path().lexically_relative(folder).generic_string());
            // This holds for the next step of the iterator only, so it is repeated for each entry.
            if (!deep) entry.disable_recursion_pending();
        }
    } catch (const fs::filesystem_error& error) {
        // Covers a missing folder as well as an error midway; a partial list is never returned.
        fail("list", folder, error.code().value());
    }
    // The file system gives entries in no fixed order.
    names.sort();
    return names;
}

std::string pathInside(const std::string& root, std::string_view relative) {
    // The added slashes make ".." count only as a whole part: "a/.." becomes "/a/../" and is
    // refused, while "a..b" passes. Even "a/../b" is refused, though it would stay inside. A zero
    // byte would end the path early in the system calls.
    const bool leadsOut = relative.starts_with('/') || contains("/" + std::string(relative) + "/", "/../") ||
                          relative.find('\0') != relative.npos;
    if (leadsOut) throw FileError("The path \"" + std::string(relative) + "\" leads out of its folder.");
    return (root.empty() || root.ends_with('/') ? root : root + "/") + std::string(relative);
}

}  // namespace engine
