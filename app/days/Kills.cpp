/*
 * Checks that a doing cut short by a sudden end of the process is neither half done nor lost. A
 * player is raised once and kept in a folder, and a fresh copy of him is used for every trial.
 * Each doing first runs undisturbed, to learn the balances before and after it and how many
 * moments it has; then it is repeated and killed at a random one of them. Starts of the game
 * happen in processes of their own, which hand back Json and otherwise share just the save folder.
 */
#include "app/days/Kills.h"

#include <array>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <functional>

#include "app/days/Doings.h"
#include "app/days/Hand.h"
#include "app/days/Life.h"
#include "app/days/OwnProcess.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/settings/Settings.h"

namespace QProject {

namespace {

constexpr int kDaysBefore = 6;  ///< after which nearly all features are open
// The order is fixed: Pass gets 0, 1 and 2 as indices into this array and into the counts.
constexpr std::array kKinds = {"change", "save", "frame"};

/// Counts the moments of a run, and ends its process at one of them.
class Reaper {
public:
    Reaper(const std::string& kind, int number) : fatalKind(kind), fatalNumber(number) {
        QSystem::instance()->changes.Counted.add([this](std::string_view, std::int64_t) { Pass(0); });
        settings().committed = [this] { Pass(1); };
        frames = each(kNoOwner, engine::Moment::Frame, [this] { Pass(2); });
    }
    // The callback holds this Reaper, so it must be gone before the Reaper is; the session is
    // closed later.
    ~Reaper() { settings().committed = nullptr; }

    Json Counts() const {
        Json all = Json::object();
        for (std::size_t i = 0; i < kKinds.size(); ++i) all.set(kKinds[i], counts[i]);
        return all;
    }

private:
    void Pass(std::size_t kind) {
        // Counts first, so number 1 is the first moment. A default Death has an empty kind, which
        // matches none, and the run goes to its end. SIGKILL can't be caught: no destructor runs
        // and nothing is flushed.
        if (++counts[kind] == fatalNumber && fatalKind == kKinds[kind]) raise(SIGKILL);
    }

    std::string fatalKind;
    int fatalNumber;
    std::array<int, kKinds.size()> counts{};
    Subscription frames;
};

std::string Differences(const Balances& found, const Balances& wanted) {
    std::string text;
    for (const auto& [name, amount] : found) {
        const auto other = wanted.find(name);
        const std::int64_t expected = other == wanted.end() ? 0 : other->second;
        if (amount != expected) text += format(" {0} {1}", amount - expected, name);
    }
    return text.empty() ? " nothing" : text;
}

}  // namespace

// The seed is read from the member, since the parameter has been moved from by then. This needs
// profile to be declared before random.
Kills::Kills(RunProfile given)
    : profile(std::move(given)), raised(createTemporaryFolder()), random(profile.seed) {
    log::theLog().setLowestLevel(Log::Level::Error);
    profile.saveFolder = createTemporaryFolder();
}

Kills::~Kills() {
    removePath(raised);
    removePath(profile.saveFolder);
}

bool Kills::Try(int count) {
    RaisePlayer();
    const std::vector<Course> courses = FindCourses();
    int mistakes = 0;
    for (int i = 0; i < count; ++i) {
        const Course& course = courses[std::size_t(i) % courses.size()];
        const std::string kind = kKinds[std::size_t(random.below(int(kKinds.size())))];
        const int last = int(course.moments[kind].asInteger());
        // The + 1 keeps the range valid for a kind without moments: last 0 gives range(1, 1), not
        // range(1, 0).
        mistakes += !Kill(course, {kind, random.range(1, last + 1)});
    }
    std::printf("%d kills in %d doings, %d mistakes\n", count, int(courses.size()), mistakes);
    return mistakes == 0;
}

void Kills::RaisePlayer() {
    // For a while the raised folder is the save folder, so Life plays in it and, not having made
    // it, leaves it there. The swap at the end puts both back.
    profile.saveFolder.swap(raised);
    InOwnProcess([this] {
        if (!Life(profile).Live(kDaysBefore)) throw Error("the player didn't grow up");
        return Json::object();
    });
    // The next morning.
    profile = Life::ProfileOf(profile, kDaysBefore + 1);
    // Called for the start itself, not for its answer: what the first start of the new day writes
    // is then part of every copy.
    Look();
    profile.saveFolder.swap(raised);
}

std::vector<Kills::Course> Kills::FindCourses() {
    std::vector<Course> courses;
    TakeRaisedPlayer();
    const Balances before = Look();
    for (const Doing& doing : Doings()) {
        // These come by themselves and can't be begun from the map.
        if (!doing.greeting.empty()) continue;
        TakeRaisedPlayer();
        const Json moments = Do(doing);
        const Balances after = Look();
        // A doing that leaves the balances alone is dropped, as Kill couldn't tell from them
        // whether it had happened.
        if (after != before) courses.push_back({&doing, before, after, moments});
    }
    return courses;
}

bool Kills::Kill(const Course& course, const Death& moment) {
    TakeRaisedPlayer();
    Do(*course.doing, moment);
    const Balances found = Look();
    // Wholly done before the kill, so there is nothing to repeat.
    if (found == course.after) return true;
    const auto tell = [&](std::string_view what) {
        std::printf("%s, killed at %s %d: %s\n", std::string(course.doing->name).c_str(), moment.kind.c_str(),
                    moment.number, std::string(what).c_str());
        return false;
    };
    Do(*course.doing);
    // Neither before nor after. Say he had 100 cash, and the doing gives a gun for 60: found with
    // 40 and no gun, he passes if doing it again leaves him with 40 and the gun. If he was found
    // as before, any change will do.
    if (found != course.before) {
        // What he has paid for may wait for him there.
        return Look() == course.after ||
               tell(format("the player got{0} instead of{1}", Differences(found, course.before),
                           Differences(course.after, course.before)));
    }
    return Look() != course.before || tell("it can't be done any more");
}

// The folder is emptied first, or files of a killed run would mix with the copy.
void Kills::TakeRaisedPlayer() const {
    removePath(profile.saveFolder);
    std::filesystem::copy(raised, profile.saveFolder, std::filesystem::copy_options::recursive);
}

Json Kills::Do(const Doing& doing, const Death& end) const {
    return InOwnProcess([&] {
        Session session(profile);
        Hand hand;
        hand.StartHastily();
        // Made after the start, so the start's own moments don't count. FindCourses and Kill thus
        // number the same stretch, from the doing to the bare map.
        const Reaper reaper(end.kind, end.number);
        doing.use(hand);
        hand.GoToMap();
        return reaper.Counts();
    });
}

Balances Kills::Look() const {
    const Json found = InOwnProcess([&] {
        Session session(profile);
        Hand hand;
        hand.StartHastily();
        Json all = Json::object();
        for (const auto& [name, amount] : BelongingsNow()) all.set(name, amount);
        return all;
    });
    // A map filled in the other process would be lost with it, so the balances come back as Json.
    Balances belongings;
    for (const auto& [name, amount] : found.members()) belongings[name] = amount.asInteger();
    return belongings;
}

}  // namespace QProject
