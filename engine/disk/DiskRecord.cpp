/*
 * Replays recorded disk steps in memory to show which files an outage would leave. `DiskRecord`
 * keeps the folder's first content and a copy of each step; `replay` applies these one by one to a
 * `Disk`, which holds the present state beside the synchronised one, and asks it after each step
 * what would remain. `DiskFault` records nothing: it counts the steps and answers some with an
 * error number.
 */
#include "engine/disk/DiskRecord.h"

#include <cerrno>
#include <filesystem>
#include <fstream>

#include "engine/base/Files.h"

namespace engine {

namespace fs = std::filesystem;
using Kind = DiskStep::Kind;

// --- The disk as a record remembers it --------------------------------------------------------------------

/// What programs see, and beside it what would be left without power. A file's name is safe once the file or
/// its folder was synchronised, as journaling file systems do it.
class DiskRecord::Disk {
public:
    explicit Disk(const Files& files) {
        for (const auto& [path, content] : files)
            names_[path] = std::make_shared<File>(File{content, content, {}});
        // Copies the pointers, so both tables share each `File`. What is written under a file's
        // present name is thereby also known under its safe one.
        safeNames_ = names_;
    }

    void apply(const Step& step) {
        switch (step.kind) {
            case Kind::Write:
            case Kind::Resize: {
                // A missing name yields a null pointer here, and so a new empty file. It enters
                // `safeNames_` only when it or a folder above it is synchronised.
                std::shared_ptr<File>& file = names_[step.path];
                if (!file) file = std::make_shared<File>();
                change(file->content, step);
                // Points into the record's `steps_`, which therefore mustn't grow while a replay
                // runs.
                file->waiting.push_back(&step);
                break;
            }
            case Kind::Sync:
                synchronise(step.path);
                break;
            case Kind::Rename:
                // Moves the same `File` to the new name and replaces what was there. `at` throws
                // for a path that isn't a known file. `safeNames_` keeps the old name until the
                // next synchronisation.
                names_[step.bytes] = names_.at(step.path);
                names_.erase(step.path);
                break;
            case Kind::Remove:
                std::erase_if(names_, [&](const auto& entry) { return isWithin(entry.first, step.path); });
                break;
        }
    }

    // A kill shows the present names and contents, a power cut the safe ones. A half cut starts
    // from the safe contents and tosses a coin for each waiting step; the other two draw no random
    // numbers.
    Files after(Outage outage, Random& random) const {
        const bool isKill = outage == Outage::Kill;
        const auto byChance = [&] { return outage == Outage::HalfCut && random.below(2) == 0; };
        Files files;
        // One toss decides for the whole table of names: all renames and removals since the last
        // synchronisation count, or none of them.
        for (const auto& [path, file] : isKill || byChance() ? names_ : safeNames_) {
            std::string& content = files[path] = isKill ? file->content : file->safe;
            if (isKill) continue;
            for (const Step* step : file->waiting) {
                // Steps may be missing in between: if "ab" at 0 is skipped and "cd" at 2 is kept,
                // an empty file becomes two zero bytes and "cd".
                if (byChance()) change(content, *step);
            }
        }
        return files;
    }

private:
    struct File {
        std::string content, safe;
        std::vector<const Step*> waiting;  ///< since it was last synchronised
    };
    using Names = std::map<std::string, std::shared_ptr<File>>;

    // The added slash keeps `saves/a` out of the folder `save`. An empty folder is the watched one
    // itself and holds everything.
    static bool isWithin(const std::string& path, const std::string& folder) {
        return folder.empty() || path == folder || path.starts_with(folder + "/");
    }

    static void change(std::string& content, const Step& step) {
        const std::size_t place = std::size_t(step.place);
        if (step.kind == Kind::Resize) return content.resize(place);
        // Grows first, since `replace` throws for a place beyond the end. One byte at 4 in "ab"
        // makes five bytes, with zeros at 2 and 3.
        content.resize(std::max(content.size(), place + step.bytes.size()));
        content.replace(place, step.bytes.size(), step.bytes);
    }

    void synchronise(const std::string& path) {
        const auto found = names_.find(path);
        if (found == names_.end()) {  // a folder
            // Synchronising a folder makes its present names safe, but not the contents: each file
            // keeps its `safe` text and its waiting steps.
            std::erase_if(safeNames_, [&](const auto& entry) { return isWithin(entry.first, path); });
            for (const auto& entry : names_) {
                if (isWithin(entry.first, path)) safeNames_.insert(entry);
            }
            return;
        }
        File& file = *found->second;
        file.safe = file.content;
        file.waiting.clear();
        // Drops older safe names of the same file. After a rename from `a` to `b`, synchronising
        // `b` leaves no `a` behind.
        std::erase_if(safeNames_, [&](const auto& entry) { return entry.second == found->second; });
        safeNames_[path] = found->second;
    }

    Names names_, safeNames_;
};

// --- The record -------------------------------------------------------------------------------------------

namespace {

std::string readWhole(const std::string& path) {
    const std::vector<std::uint8_t> bytes = readBytes(path);
    return {bytes.begin(), bytes.end()};
}

}  // namespace

DiskRecord::DiskRecord(const std::string& folder) : DiskWatch(folder) {
    for (const std::string& path : listFiles(folder, true)) before_[path] = readWhole(folder + "/" + path);
}

int DiskRecord::before(const DiskStep& step) {
    const auto below = [this](std::string_view path) {
        // `folder()` ends with a slash, so the folder's own path is shorter and becomes "", while
        // a file keeps just what follows the slash.
        return std::string(path.size() > folder().size() ? path.substr(folder().size()) : "");
    };
    // The step holds views alone, so its texts are copied. For a rename `bytes` is a path and is
    // shortened like one.
    steps_.push_back({step.kind, below(step.path),
                      step.kind == Kind::Rename ? below(step.bytes) : std::string(step.bytes), step.place});
    return 0;
}

// Step count 0 shows the files before the first step. `look` is called only when the result
// differs from the last one shown: under a power cut, a write that isn't yet synchronised causes
// no call.
void DiskRecord::replay(Outage outage, const std::function<void(int, const Files&)>& look) const {
    Disk disk(before_);
    Random random(1);
    std::optional<Files> last;
    for (int steps = 0; steps <= count(); ++steps) {
        if (steps > 0) disk.apply(steps_[std::size_t(steps - 1)]);
        Files files = disk.after(outage, random);
        if (files == last) continue;
        last = std::move(files);
        // `look` gets a reference that holds for this call only; the next differing state
        // overwrites it.
        look(steps, *last);
    }
}

void DiskRecord::replay(Outage outage, const std::string& target,
                        const std::function<void(int)>& look) const {
    replay(outage, [&](int steps, const Files& files) {
        writeFiles(files, target);
        look(steps);
    });
}

// Empties the folder first, so that no file of an earlier state stays. The last line gives a
// folder even when there are no files.
void writeFiles(const DiskRecord::Files& files, const std::string& folder) {
    removePath(folder);
    for (const auto& [path, content] : files) {
        fs::create_directories(fs::path(folder + "/" + path).parent_path());
        std::ofstream(folder + "/" + path, std::ios::binary) << content;
    }
    createFolder(folder);
}

int DiskFault::before(const DiskStep& step) {
    // Steps count from 1: with `number_` 3, the first two pass and the third is the first to be
    // refused.
    if (++count_ < number_) return 0;
    if (kind_ == Kind::Fails) return count_ == number_ ? EIO : 0;
    if (step.kind != DiskStep::Kind::Write) return 0;
    std::error_code missing;
    const std::uintmax_t size = fs::file_size(step.path, missing);
    // When full, a write passes if it stays within the file's present size. With 4096 bytes there,
    // 4096 more at place 0 pass, but at place 4096 they fail; a missing file has no room at all.
    return missing || std::uintmax_t(step.place) + step.bytes.size() > size ? ENOSPC : 0;
}

}  // namespace engine
