/*
 * Plays a case once on a good disk while its writes are recorded, then tests it against outages
 * and faults. Record yields a Course: the writes, the states noted at each commit and, for a
 * purchase, the balances before and after. TryOutages replays the writes into folders as an outage
 * would leave them and compares the stored state with those notes; TryFaults plays the case anew
 * with a write that fails. Look starts the game once more on what is left. All folders lie under
 * one temporary root.
 */
#include "app/days/Outages.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <set>

#include "app/days/Doings.h"
#include "app/days/Hand.h"
#include "app/days/Life.h"
#include "app/days/OwnProcess.h"
#include "app/days/Say.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/settings/Settings.h"

namespace QProject {

namespace {

namespace fs = std::filesystem;

constexpr const char* kSettings = "settings.db";
/// In this file, what was sold and not yet granted.
constexpr const char* kReceipts = "store-receipts.json";
// Looked for as plain text in the receipts; a file without it counts as nothing sold.
constexpr const char* kSold = "\"product\"";
// Indexed by the number of the DiskFault::Kind, so the order has to follow that enum; the names
// below follow Outage in the same way.
constexpr std::string_view kFaultNames[] = {"a failed write", "a full disk"};
constexpr std::string_view kOutageNames[] = {"a kill", "a power cut", "a power cut with half of it written"};

/// The same for the same values, in any order.
std::uint64_t StateOf(const SettingValues& values) {
    // A sum comes out the same in whatever order the values are visited, and unsigned overflow
    // merely wraps.
    std::uint64_t state = 0;
    for (const auto& [key, value] : values)
        state +=
            std::hash<std::string>()(format("{0}|{1}|{2}|{3}", key, int(value.kind), value.bits, value.text));
    return state;
}

// Reads the file through a store of its own, so it tells what a next start would find and not what
// a running game has in memory.
std::uint64_t StateIn(const std::string& folder) {
    return StateOf(SettingsStore(folder + "/" + kSettings).read());
}

/// What is printed while it lives is lost.
class Silence {
public:
    Silence() {
        // Text that is still buffered belongs to the real output and has to leave before the
        // switch.
        std::fflush(stdout);
        const int nowhere = open("/dev/null", O_WRONLY);
        dup2(nowhere, STDOUT_FILENO);
        close(nowhere);
    }
    ~Silence() {
        // Flushed while stdout still leads nowhere; otherwise the last buffered text would appear
        // after all.
        std::fflush(stdout);
        dup2(output, STDOUT_FILENO);
        close(output);
    }

private:
    // Members are initialised before the constructor's body runs, so this still refers to the real
    // output.
    const int output = dup(STDOUT_FILENO);
};

void Restore(Hand& hand) {
    hand.StartGame();
    hand.Restore();
}

/// In the way that a player does it each day.
std::function<void(Hand&)> DoingOf(std::string_view name) {
    // The name is kept as a view, so it has to outlive the function; it also has to be one of
    // those in Doings().
    return [name](Hand& hand) {
        hand.StartHastily();
        const auto doing = std::ranges::find(Doings(), name, &Doing::name);
        // A case in which nothing happened would pass without having tested a thing, so it counts
        // as an error.
        if (!doing->use(hand)) throw Error(format("there was nothing to do for \"{0}\"", name));
        hand.GoToMap();
    };
}

}  // namespace

Outages::Outages(RunProfile given, int every)
    : profile(std::move(given)), every(every), root(createTemporaryFolder()) {
    log::theLog().setPrinting(false);
}

Outages::~Outages() {
    // Child processes leave by _exit and don't get here, so the folders stay until the parent is
    // through with them.
    removePath(root);
}

std::string Outages::NewFolder(const std::string& content) const {
    std::string folder = root + "/XXXXXX";
    // mkdtemp puts the real name in place of the X's, in the string's own buffer.
    if (!mkdtemp(folder.data())) throw FileError("there is no room for a folder");
    if (!content.empty()) fs::copy(content, folder, fs::copy_options::recursive);
    return folder;
}

bool Outages::Try() {
    constexpr int kDayFaultsEvery = 20;
    const RunProfile firstDay = Life::ProfileOf(profile, 1), secondDay = Life::ProfileOf(profile, 2);
    const std::string nothing = NewFolder();
    const Case day{"a day", nothing, firstDay, nullptr, false, kDayFaultsEvery};
    // Lived before the tries are shared out, because the purchase, the claim, the restore and the
    // repair all begin with the evening that it leaves.
    const Course courseOfDay = Record(day);
    const std::string& evening = courseOfDay.folder;

    const std::vector<std::function<bool()>> tries = {
        [&] { return Try(day, courseOfDay); },
        [&] {
            return Try({"a first start", nothing, firstDay, &Hand::StartGame});
        },
        [&] {
            return Try({"a purchase", evening, secondDay, DoingOf("gold for money"), true});
        },
        [&] {
            return Try({"a claim", evening, secondDay, DoingOf("idle rewards")});
        },
        [&] {
            return Try({"a restore", LoseDevice(evening, secondDay), secondDay, Restore});
        },
        [&] {
            return Try({"a repair", Damage(evening), secondDay, &Hand::StartGame});
        },
    };
    // Each try shares out its own pieces again, so processes are nested here.
    return ShareOut(int(tries.size()), [&](int piece) { return tries[std::size_t(piece)](); });
}

/// What is left for a new device: the player's backup on the server.
std::string Outages::LoseDevice(const std::string& old, const RunProfile& today) const {
    const auto backUp = [](Hand& hand) {
        hand.StartGame();
        hand.BackUp();
    };
    // The evening serves other tries as well, so the loss happens to a copy.
    const std::string folder = NewFolder(old);
    std::vector<Saved> saved;
    // Play wants somewhere to note states, but nobody reads these; a step count of 0 will do.
    Play({"a backup", old, today, backUp}, folder, saved, [] { return 0; });
    for (const std::string& file : listFiles(folder)) {
        // The prefix also takes files whose names go on after it, as a database's journal does.
        // The rest of the folder stays.
        if (file.starts_with(kSettings)) removePath(folder + "/" + file);
    }
    return folder;
}

std::string Outages::Damage(const std::string& whole) const {
    const std::string folder = NewFolder(whole);
    const std::string file = folder + "/" + kSettings;
    // Of 40960 bytes the first 20480 stay: the file is there, but its end is missing.
    fs::resize_file(file, fs::file_size(file) / 2);
    return folder;
}

void Outages::Play(const Case& one, const std::string& folder, std::vector<Saved>& saved,
                   const std::function<int()>& steps) const {
    const Silence silence;
    RunProfile own = one.profile;
    own.saveFolder = folder;
    // The hooks are called after watch has returned, so they hold note by value. What note refers
    // to belongs to Play and lasts until the run is over.
    const auto watch = [&] {
        const auto note = [&](bool isOnDisk) {
            saved.push_back({steps(), StateOf(settings().values()), isOnDisk});
        };
        // The state at the start is noted before the first commit, so MayHold has something to
        // compare with for the earliest writes.
        note(false);
        settings().secured = [note] { note(true); };
        settings().committed = [note, &saved] {
            // Whether all is saved, as at the question before he leaves.
            constexpr std::size_t kAsksEvery = 20;
            note(false);
            // When a commit's note is the 20th, 40th and so on, the settings are asked to secure
            // what they have; the hook above then notes states as being on the disk.
            if (saved.size() % kAsksEvery == 0) settings().secure();
        };
    };
    // Without a play the case is a whole day lived by Life. The case's profile is already that of
    // a day, so the start date and seed from which Life counts are put back.
    if (!one.play) {
        own.startDate = profile.startDate;
        own.seed = profile.seed;
        Life life(own);
        life.begun = watch;
        if (!life.Live(1)) throw Error("the day went wrong");
        return;
    }
    // The session comes first: watch hangs its hooks on the settings of the running game.
    Session session(own);
    watch();
    Hand hand;
    one.play(hand);
}

Balances Outages::Look(const Case& one, const std::string& folder) const {
    // The game starts on the folder itself and may write there, so callers read the stored state
    // and the receipts before they look. The balances come back as Json, since the other process
    // shares no other memory.
    const Json found = InOwnProcess(
        [&] {
            RunProfile own = one.profile;
            own.saveFolder = folder;
            Session session(own);
            Hand hand;
            hand.StartHastily();
            Json all = Json::object();
            for (const auto& [name, amount] : BelongingsNow()) all.set(name, amount);
            return all;
        },
        true);
    Balances belongings;
    for (const auto& [name, amount] : found.members()) belongings[name] = amount.asInteger();
    return belongings;
}

bool Outages::Try(const Case& one) const {
    return Try(one, Record(one));
}

bool Outages::Try(const Case& one, const Course& course) const {
    // Both are worked out before they are joined, so a failure with outages doesn't keep the
    // faults from being tried.
    const bool isSafe = TryOutages(one, course), isHonest = TryFaults(one, course);
    return isSafe && isHonest;
}

Outages::Course Outages::Record(const Case& one) const {
    Course course;
    const std::string& folder = course.folder = NewFolder(one.before);
    // The record has to begin before the game does, or the first writes would be missing from its
    // count.
    course.record = std::make_unique<DiskRecord>(folder);
    Play(one, folder, course.saved, [&] { return course.record->count(); });
    course.record->end();
    // After its end all is on the disk.
    course.saved.push_back({course.record->count(), StateIn(folder), true});
    if (one.isPaid) {
        // Looks at a copy, because one.before is the start of the later tries and must stay as it
        // is.
        course.before = Look(one, NewFolder(one.before));
        course.after = Look(one, folder);
        // With equal balances the later checks couldn't tell a delivered purchase from a lost one.
        if (course.before == course.after) throw Error(format("{0} changes nothing", one.name));
    }
    return course;
}

// --- Kills and power cuts ---------------------------------------------------------------------------------

bool Outages::TryOutages(const Case& one, const Course& course) const {
    // Processes share the moments out in stretches, in which the same is found again and again.
    constexpr int kMostStretches = 64;
    const int count = course.record->count();
    // With 1000 writes and a look at every 5th, 200 is cut to 64 stretches of 1000 / 64 + 1 = 16
    // writes. They reach to 1024, so the moment after the last write is covered too.
    const int stretches = std::clamp(count / LooksEvery(), 1, kMostStretches), length = count / stretches + 1;
    const std::string work = NewFolder();
    const bool isFine = ShareOut(stretches * int(std::size(kOutages)), [&](int piece) {
        // Pieces run through all stretches of one outage, then of the next: with 64 stretches of
        // 16, piece 70 is the second outage, from write 96 up to but not including 112.
        const int from = piece % stretches * length;
        return TryStretch(one, course, kOutages[piece / stretches], from, from + length,
                          work + "/" + std::to_string(piece));
    });
    Say("{0}: kills and power cuts after each of {1} of {2} writes{3}", one.name, count / LooksEvery() + 1,
        count, isFine ? "" : ": FAILED");
    return isFine;
}

/// To look at what an outage has left takes no time beside living through a fault.
int Outages::LooksEvery() const {
    constexpr int kCheaper = 10;
    // An every of 50 gives 5; an every of 5 would give 0, by which nothing can be divided, so it
    // becomes 1.
    return std::max(1, every / kCheaper);
}

bool Outages::TryStretch(const Case& one, const Course& course, Outage outage, int from, int to,
                         const std::string& folder) const {
    bool isFine = true;
    const auto mistake = [&](int steps, std::string_view what) {
        Say("{0}, {1} after write {2}: {3}", one.name, kOutageNames[int(outage)], steps, what);
        isFine = false;
    };
    const int soldFrom = one.isPaid ? SaleIn(course, outage) : 0;
    std::set<std::string> seen;
    course.record->replay(outage, [&](int steps, const DiskRecord::Files& files) {
        // The replay begins at the first write for each stretch, since the files build up from
        // there; moments outside the stretch are passed over.
        if (steps < from || steps >= to || steps % LooksEvery() != 0) return;
        writeFiles(files, folder);
        const std::uint64_t state = StateIn(folder);
        if (!course.MayHold(state, steps, outage == Outage::Kill)) mistake(steps, "saved values are gone");
        if (!one.isPaid) return;
        const auto receipts = files.find(kReceipts);
        const std::string& open = receipts == files.end() ? "" : receipts->second;
        // The same state and receipts on the same side of the sale lead to the same verdict, so
        // the costly start of the game is spared. The set belongs to this stretch alone.
        if (!seen.insert(format("{0} {1} {2}", state, steps >= soldFrom, open)).second) return;
        try {
            const Balances found = Look(one, folder);
            // The goods may be there at any moment, but the old balance will do only until the
            // sale: if that came with write 40, it is right after 39 and wrong after 40.
            if (found == course.after || (found == course.before && steps < soldFrom)) return;
            mistake(steps, found == course.before ? "what he paid for is gone"
                                                  : "he has neither what he had nor what he paid for");
        } catch (const Error& error) {
            mistake(steps, error.what());
        }
    });
    removePath(folder);
    return isFine;
}

/// After a kill all that was committed by then has to be there, after a power cut what the game relied on.
/// The next state may be there already.
bool Outages::Course::MayHold(std::uint64_t state, int steps, bool isKill) const {
    // Say states were noted at writes 0, 3 (on disk), 5 and 9, and the outage comes after 6. The
    // latest is that of 5. A kill allows those of 5 and 9, a power cut also that of 3. The notes
    // have to be in the order of their writes, as the loop stops at the first later one.
    std::size_t latest = 0, least = 0;
    for (std::size_t i = 0; i < saved.size() && saved[i].steps <= steps; ++i) {
        latest = i;
        if (isKill || saved[i].isOnDisk) least = i;
    }
    for (std::size_t i = least; i <= latest + 1 && i < saved.size(); ++i) {
        if (saved[i].state == state) return true;
    }
    return false;
}

/// The number of writes from which on the store has sold something.
int Outages::SaleIn(const Course& course, Outage outage) {
    // One more than there are writes, which no moment reaches: it stays so when nothing is sold.
    int first = course.record->count() + 1;
    // A cut with half of it written is measured by the plain power cut, so a sale counts from
    // where it outlasts that.
    const Outage strict = outage == Outage::Kill ? Outage::Kill : Outage::PowerCut;
    course.record->replay(strict, [&](int steps, const DiskRecord::Files& files) {
        const auto receipts = files.find(kReceipts);
        // Receipts vanish again once the goods are granted, so the earliest sighting is kept.
        if (receipts != files.end() && contains(receipts->second, kSold)) first = std::min(first, steps);
    });
    return first;
}

// --- Writes that fail -------------------------------------------------------------------------------------

bool Outages::TryFaults(const Case& one, const Course& course) const {
    constexpr DiskFault::Kind kKinds[] = {DiskFault::Kind::Fails, DiskFault::Kind::IsFull};
    // With an every of 50, a faultsEvery of 20 and 2500 writes, the step is 1000 and the tries are
    // rounded up to 3: writes 1, 1001 and 2001. Piece 4 is then the second kind at write 1001.
    const int step = every * one.faultsEvery, count = course.record->count();
    const int tries = (count + step - 1) / step;
    const std::string work = NewFolder();
    const bool isFine = ShareOut(tries * int(std::size(kKinds)), [&](int piece) {
        const std::string folder = work + "/" + std::to_string(piece);
        fs::copy(one.before, folder, fs::copy_options::recursive);
        const bool isRight = TryFault(one, course, kKinds[piece / tries], 1 + piece % tries * step, folder);
        removePath(folder);
        return isRight;
    });
    Say("{0}: a failed write and a full disk at each of {1} of {2} writes{3}", one.name, tries, count,
        isFine ? "" : ": FAILED");
    return isFine;
}

bool Outages::TryFault(const Case& one, const Course& course, DiskFault::Kind kind, int number,
                       const std::string& folder) const {
    const auto mistake = [&](std::string_view what) {
        Say("{0}, {1} at write {2}: {3}", one.name, kFaultNames[int(kind)], number, what);
        return false;
    };
    const auto play = [&] {
        // Begins with the state before the first write, so there is a last state even if the game
        // fails before it notes one.
        std::vector<Saved> saved{course.saved.front()};
        std::string heldUp;
        const DiskFault fault(folder, kind, number);
        try {
            Play(one, folder, saved, [&] { return fault.count(); });
        } catch (const FileError&) {  // it didn't start, and said why
        } catch (const Error& error) {
            // Kept for now; it is dropped below if an error was logged, and is a mistake
            // otherwise.
            heldUp = error.what();
        }
        // Whoever is held up was told of the disk.
        if (log::theLog().count(Log::Level::Error) > 0) heldUp.clear();
        Json end = Json::object();
        end.set("heldUp", heldUp);
        // Sent as text, so that all 64 bits arrive as they were.
        end.set("state", std::to_string(saved.back().state));
        return end;
    };
    try {
        const Json end = InOwnProcess(play, true);
        if (const std::string heldUp = end["heldUp"].asText(); !heldUp.empty()) return mistake(heldUp);
        // What the game last held as committed has to be what the file now gives.
        if (std::to_string(StateIn(folder)) != end["state"].asText()) return mistake("saved values are gone");
        if (!one.isPaid) return true;
        // Read before Look, whose start of the game may grant the goods and clear the receipt.
        const bool isSold = contains(tryReadText(folder + "/" + kReceipts).value_or(""), kSold);
        const Balances found = Look(one, folder);
        if (found == course.after || (found == course.before && !isSold)) return true;
        return mistake("he has neither what he had nor what he paid for");
    } catch (const Error& error) {
        return mistake(error.what());
    }
}

}  // namespace QProject
