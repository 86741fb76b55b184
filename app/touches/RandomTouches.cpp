/*
 * Plays the game with random taps, drags and keys until the touches are used up or something is
 * wrong. play() alternates stretches of touches with findBack(), which has to reach the map again.
 * Deeds only queue their input; advance() then runs the frames, calls watch() and looks into the
 * log. Whatever fails throws an Error up to play(), which prints the last deeds. startGame() can
 * replace the session in the middle of all this, while the save folder, the counters and random_
 * live on.
 */
#include "app/touches/RandomTouches.h"

#include <algorithm>
#include <cstdio>

#include "app/touches/InView.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "core/loading/LoadingManager.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/GrantedReceipts.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "display/Window.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "meta/boxes/OwedBoxes.h"
#include "tools/FastPlay.h"
#include "tutorial/Tutorials.h"

using namespace QProject;

namespace {

constexpr std::size_t kDeedsKept = 300;
constexpr int kMostTouchesBetweenWaysBack = 500;
constexpr int kMostPressesBack = 200;  // a raid and all gifts of a pass may lie on the way
constexpr int kMissionsWon = 60;

}  // namespace

// --- The run ----------------------------------------------------------------------------------------------

RandomTouches::RandomTouches(RunProfile profile)
    : random_(profile.seed), profile_(std::move(profile)), isWatched_(!profile_.headless) {
    constexpr int kDaysOfAllEvents = 35;                // each live event comes once in so many
    // isWatched_ has noted before this whether a window was wanted, so headless can be
    // overwritten.
    profile_.headless = profile_.keepsSettings = true;  // a watched run does the same
    profile_.saveFolder = createTemporaryFolder();
    // Seed 73 starts 73 % 35 = 3 days later. Thirty-five seeds in a row thus begin on 35 different
    // days.
    profile_.startDate = profile_.startDate.addDays(int(profile_.seed % kDaysOfAllEvents));
}

RandomTouches::~RandomTouches() {
    // The session goes before the folder in which its save lies.
    session_.reset();
    removePath(profile_.saveFolder);
}

bool RandomTouches::play(int touches) {
    // Keeps the log to errors, the one level that advance() looks for.
    log::theLog().setLowestLevel(Log::Level::Error);
    try {
        startGame();
        while (touches_ < touches) {
            // A stretch may have no touches at all, or be cut by the limit: at 900 of 1000 touches
            // a draw of 300 stops at 1000.
            const int until = std::min(touches_ + random_.below(kMostTouchesBetweenWaysBack), touches);
            while (touches_ < until) {
                touchSomething();
                // advance() runs no frames once the game wants to quit, so without a new start the
                // remaining touches would do nothing.
                if (session_->isQuitAsked()) startGame();
            }
            findBack();
            // Any of the kept numbers will do, not just the latest, because a new account counts
            // its purchases from the beginning while the store's sales go on.
            if (!salesBeforeAccounts_.contains(salesNotGranted()))
                throw Error("a purchase was granted twice, or not at all");
        }
        std::printf("%d touches on %d kinds of controls, mission %d won, and always a way back\n", touches_,
                    int(timesTouched_.size()), User().battleCompleted.Max());
    } catch (const std::exception& error) {
        std::printf("After %d touches: %s\nThe last of them:\n", touches_, error.what());
        for (const std::string& deed : deeds_) std::printf("  %s\n", deed.c_str());
        // There is a window only in a watched run; others leave just the text.
        if (window_ && !screenshot.empty()) {
            session_->frame();
            window_->savePicture(screenshot);
        }
        return false;
    }
    session_->quit();
    return true;
}

/// Also after he has quit it: the same save, up to some days later.
void RandomTouches::startGame() {
    constexpr int kMostDaysAway = 4;
    if (session_) {
        note("starts the game again");
        // Counts from the game's present date, 0 to 3 days on, so its time doesn't run backwards.
        // It is read before the old session ends.
        profile_.startDate = engine::clock().now().addDays(random_.below(kMostDaysAway));
        session_->quit();
    }
    window_.reset();
    // Without this the new session would be built while the old one still exists, as an assignment
    // frees the old one last.
    session_.reset();
    session_ = std::make_unique<Session>(profile_);
    if (isWatched_)
        window_ =
            std::make_unique<display::Window>("Quorvel", profile_.screenWidth, profile_.screenHeight, false);
    scenes().load(scenes().list().first().name);
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;  // so that battles end
    // Called from here and not from the constructor, where the version of a derived class would
    // not be reached yet.
    settleIn();
}

void RandomTouches::settleIn() {
    // A new player would have to go through the first battles.
    Tutorials::areOn() = PlayerPrefs::GetInt("highestMissionWonId") >= kMissionsWon;
    // The commands below are given from the map. This may start the game again and so come through
    // settleIn() a second time; the test after it then finds the missions won.
    findBack();
    if (User().battleCompleted.Max() < kMissionsWon) {  // new, or he has deleted his account
        unlockEverything();
        beginAccount();
    }
}

/// Those that still wait count as granted. It only changes by a fault, and with another save.
int RandomTouches::salesNotGranted() const {
    // A file that is missing or holds no number counts as no sales.
    const int sales = parseOr(tryReadText(profile_.saveFolder + "/store-sales.txt").value_or(""), 0);
    // With 5 sales, 3 purchases, 1 open receipt and 1 lost one this is 0. One granted twice makes
    // it -1, one that got lost on the way 1.
    return sales - User().purchasedCount - services().purchases->openReceipts().size() -
           GrantedReceipts::Lost().size();
}

/// By the developer's commands.
void RandomTouches::unlockEverything() {
    constexpr std::string_view kGifts =
        "-allgun;-allskin;-unlockallcards;-addgold 20000;-addcash 50000000;-addtoken 50;-addcoin 500;"
        "-boost 20;-consum 20;-addhijackticket 20;-addraidbossticket 20;-addluckyspinnerticket 20;"
        "-addwheeloffortuneticket 20;-towermode 10";
    QSystem& system = *QSystem::instance();
    // The flag is up just while the commands run, and down again before the game is saved.
    system.state.isUseCheat = true;
    FastPlay::HandleCheatCommand({"-skip", std::to_string(kMissionsWon)});
    // Two splits: first into commands, then each into its name and its number, as "-addgold" and
    // "20000".
    for (const std::string& command : split(kGifts, ';')) FastPlay::HandleCheatCommand(split(command, ' '));
    system.state.isUseCheat = false;
    system.SaveGameLocal();
    advance(1);
}

void RandomTouches::advance(int frames) {
    for (int i = 0; i < frames && !session_->isQuitAsked(); ++i) {
        if (window_) window_->takeEvents();
        session_->frame(false);
        watch();
        // The errors are looked at after watch(), so one that it causes is reported in the same
        // frame.
        if (log::theLog().count(Log::Level::Error) == 0) continue;
        for (const Log::Line& line : log::theLog().lines()) {
            if (line.level == Log::Level::Error) throw Error("an error was logged: " + line.text);
        }
    }
}

void RandomTouches::note(const std::string& deed) {
    deeds_.push_back(format("{0}: {1}", engine::clock().frameNumber(), deed));
    // Drops the oldest, so a report ends with the deed before the failure.
    if (deeds_.size() > kDeedsKept) deeds_.pop_front();
}

// --- What he does -----------------------------------------------------------------------------------------

void RandomTouches::touchSomething() {
    // The weights add up to 100, so each can be read as percent.
    constexpr struct {
        int weight;
        void (RandomTouches::*act)();
    } kDeeds[] = {{70, &RandomTouches::tap},     {6, &RandomTouches::tapTwice},
                  {8, &RandomTouches::drag},     {4, &RandomTouches::touchWithTwo},
                  {6, &RandomTouches::pressKey}, {6, &RandomTouches::pressBackKey}};
    constexpr int kInHaste = 5, kAtLeisure = 50;  // frames at most until the next
    const int chosen = random_.weighted(kDeeds, [](const auto& deed) { return deed.weight; });
    (this->*kDeeds[chosen].act)();
    // A drag, a key or two fingers count as one touch each.
    ++touches_;
    // The pause may be shorter than the deed: a tap can last 8 frames and the next one follow
    // after 1. Input that overlaps is part of the test.
    advance(random_.range(1, random_.below(2) == 0 ? kInHaste : kAtLeisure));
    if (User().payMoney < 0 || User().GameMoney() < 0) throw Error("he has spent more than he had");
}

Vector2 RandomTouches::anyPlace() {
    const Vector2 screen = input().screenSize();
    const float x = random_.range(0.f, screen.x), y = random_.range(0.f, screen.y);
    return {x, y};
}

/// What is in front, and what was seldom touched, has the better chance.
Vector2 RandomTouches::somethingToTouch() {
    constexpr int kTries = 12, kChoices = 3, kSharesInFront = 4;
    // Three times in four he keeps to what is in front; the fourth time controls of the whole
    // world are tried, as far as they are in view.
    const bool isInFront = random_.below(kSharesInFront) > 0;
    const List<Handle<Control>> controls = isInFront ? controlsInFront() : world().all<Control>();
    Handle<Control> chosen;
    int choices = 0;
    for (int tries = 0; tries < kTries && choices < kChoices; ++tries) {
        const Handle<Control> control = random_.pick(controls);
        if (!control || !isInView(*control)) continue;
        ++choices;
        // Of up to three candidates the least touched wins, and the earlier one if they are equal.
        // Counts go by path, so controls with the same path share one.
        if (!chosen || timesTouched_[pathOf(control->object())] < timesTouched_[pathOf(chosen->object())])
            chosen = control;
    }
    // Twelve tries may all hit something covered; then any pixel will do.
    if (!chosen) return anyPlace();
    ++timesTouched_[pathOf(chosen->object())];
    return pixelsOf(chosen->object());
}

void RandomTouches::tap() {
    constexpr int kLongestPress = 8;
    const Vector2 place = somethingToTouch();
    // Noted before the touch is sent, so that it stands in the report even if it breaks the game.
    note("taps " + pathOf(canvases().widgetAt(place)));
    input().injectTouch(place);
    input().injectLift(0, random_.range(1, kLongestPress));
}

void RandomTouches::tapTwice() {
    const Vector2 place = somethingToTouch();
    note("taps twice " + pathOf(canvases().widgetAt(place)));
    // Down in frame 0, up in 1, down again in 3, up in 4.
    for (const int frame : {0, 3}) {
        input().injectTouch(place, 0, frame);
        input().injectLift(0, frame + 1);
    }
}

void RandomTouches::drag() {
    const Vector2 from = somethingToTouch(), to = anyPlace();
    const int frames = random_.range(2, 20);
    note("drags " + pathOf(canvases().widgetAt(from)));
    // Both ends are included: with 4 frames the finger is at 0, 1/4, 1/2, 3/4 and the whole way,
    // and lifts in the fifth. At least 2 frames also keep the division from zero.
    for (int i = 0; i <= frames; ++i) input().injectTouch(lerp(from, to, float(i) / float(frames)), 0, i);
    input().injectLift(0, frames + 1);
    advance(frames);
}

void RandomTouches::touchWithTwo() {
    constexpr int kFrames = 6;
    // Both fingers are queued before a frame runs, so they are down at the same time, from frame 0
    // to 6. Each has an even chance to rest where it is.
    for (int finger = 0; finger < 2; ++finger) {
        const Vector2 from = somethingToTouch(), to = random_.below(2) == 0 ? from : anyPlace();
        note(format("finger {0} on {1}", finger, pathOf(canvases().widgetAt(from))));
        for (int i = 0; i <= kFrames; ++i) input().injectTouch(lerp(from, to, float(i) / kFrames), finger, i);
        input().injectLift(finger, kFrames + 1);
    }
    advance(kFrames);
}

void RandomTouches::pressKey() {
    const Key key = Key(random_.range(1, int(Key::Count)));
    // Escape is what pressBackKey() sends, so a player without that key must not get it here by
    // chance.
    if (key == Key::Escape && !usesBackKey_) return tap();
    note(format("presses key {0}", int(key)));
    input().injectKey(key, true);
    input().injectKey(key, false, random_.range(1, 30));
}

void RandomTouches::pressBackKey() {
    if (!usesBackKey_) return tap();
    note("presses the back key");
    input().injectKey(Key::Escape, true);
    input().injectKey(Key::Escape, false, 1);
}

// --- The way back -----------------------------------------------------------------------------------------

void RandomTouches::findBack() {
    constexpr int kPause = 75;  // frames: until what he pressed has happened
    int boxesBefore = 0;
    for (int presses = 0; presses < kMostPressesBack; ++presses) {
        passLoading();
        if (isOnFreeMap()) return;
        const int boxes = OwedBoxes::Count();
        // Each box opened gives him the full number of presses again, so a large pack isn't taken
        // for a dead end.
        if (boxes < boxesBefore) presses = 0;  // a pack that he has bought may hold 28, opened one by one
        boxesBefore = boxes;
        pressWayOut();
        advance(kPause);
        // One way out may lead out of the game. The new start settles in by itself, so nothing is
        // left to do here.
        if (session_->isQuitAsked()) return startGame();
    }
    throw Error("there is no way back to the map: " + whereItStands());
}

/// Some wait for him at their end.
void RandomTouches::passLoading() {
    constexpr int kLongest = 120, kSecond = 60;
    for (int second = 0; isLoading(); ++second) {
        // Gives up after about 120 rounds of 60 frames. Each round taps once, since a tap that
        // comes too early may have no effect.
        if (second > kLongest) throw Error("a loading never ends");
        const Handle<TransitionManager> title = TransitionManager::Instance();
        const Handle<LoadingManager> loading = LoadingManager::instance();
        if (title && title->WaitsForPlay()) {
            canvases().tap(title->BtnPlay->object());
        } else if (loading) {
            canvases().tap(loading->touchToPlay);
        }
        advance(kSecond);
    }
}

/// Mostly a button that looks like one, else the back key; now and then anything.
void RandomTouches::pressWayOut() {
    constexpr const char* kSigns[] = {"close",  "exit",  "quit", "back",     "btnyes",   "btnok",
                                      "giveup", "claim", "done", "continue", "anywhere", "skip"};
    constexpr int kExits = 75, kBackKey = 90;  // percent
    constexpr int kDisobeysOnce = 4;
    // Three times in four a lesson is obeyed if there is one; the fourth time he tries to get past
    // it.
    if (random_.below(kDisobeysOnce) > 0 && PlayerAutoPlay::FollowTutorial())
        return note("follows the lesson");
    List<Handle<Control>> controls = world().all<Control>();
    controls.removeWhere([](const auto& control) { return !isInView(*control); });
    List<Handle<Control>> exits = controls;
    exits.removeWhere([&](const Handle<Control>& control) {
        // Names are compared in lower case and by a part, so "BtnClose" matches "close".
        const std::string name = toLower(control->object().name());
        return std::ranges::none_of(kSigns, [&](const char* sign) { return contains(name, sign); });
    });
    const int choice = random_.below(100);
    // With an exit in view, 75 of 100 take it, 15 press the back key and 10 tap any control.
    // Without one, 90 press the key, so the list of exits is not empty when it is picked from
    // below.
    if (choice < kBackKey && (choice >= kExits || exits.empty())) return pressBackKey();
    const Handle<Control> chosen = random_.pick(choice < kExits ? exits : controls);
    // Nothing at all is in view. For a player without the back key this ends in a tap.
    if (!chosen) return pressBackKey();
    note("looks for the way back and taps " + pathOf(chosen->object()));
    input().injectTouch(pixelsOf(chosen->object()));
    input().injectLift(0, 1);
}
