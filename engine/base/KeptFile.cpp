#include "engine/base/KeptFile.h"

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr std::string_view kMark = "check ";

/// FNV-1a, 64 bits: it finds what a disk damages, and isn't meant to keep anybody from changing the file.
std::string headFor(std::string_view content) {
    std::uint64_t sum = 14695981039346656037u;
    for (const char byte : content) sum = (sum ^ static_cast<unsigned char>(byte)) * 1099511628211u;
    return format("{0}{1}\n", kMark, sum);
}

/// The content of a sound file; none for a missing or damaged one. Earlier versions wrote it without a sum.
std::optional<std::string> soundContent(const std::string& path) {
    std::optional<std::string> text;
    guarded(path, [&] { text = tryReadText(path); });
    if (!text || text->starts_with('[') || text->starts_with('{')) return text;
    const std::size_t end = text->find('\n');
    if (end == text->npos) return std::nullopt;
    std::string content = text->substr(end + 1);
    if (text->substr(0, end + 1) != headFor(content)) return std::nullopt;
    return content;
}

}  // namespace

std::optional<std::string> KeptFile::read() const {
    if (auto content = soundContent(path_)) return content;
    const bool isThere = fileExists(path_);
    auto content = soundContent(copy());
    if (content) {
        log::warning(format("{0} is {1}; its copy takes its place.", path_, isThere ? "damaged" : "missing"));
        guarded(path_, [&] { write(*content); });
    } else if (isThere) {
        putAside();
    }
    return content;
}

void KeptFile::write(std::string_view content) const {
    const std::string text = headFor(content) + std::string(content);
    writeFile(path_, text);
    try {
        writeFile(copy(), text);
    } catch (const FileError& error) {  // what counts is written
        log::warning(error.what());
    }
}

void KeptFile::putAside() const {
    const std::string name = path_ + ".unreadable";
    log::error(format("{0} is unreadable and was put aside as {1}.", path_, name));
    guarded(name, [&] { renameFile(path_, name); });
}

void KeptFile::remove() const {
    removePath(copy());
    removePath(path_);
}

}  // namespace engine
