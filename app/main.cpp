/*
 * Turns the command line into one job and gives back 0 if it went well, 1 if not. main() reads the
 * options once and hands them to the first job they ask for; if no special job is named, run()
 * starts the game for a player, a bot or a count of frames. The usual path is to build a Session
 * from the profile, open a window if one is wanted, load a scene, run frames, quit and then judge
 * the log. In a watched game play() lets FramePace decide by the wall clock how many frames run;
 * headless runs and screenshots go as fast as they can.
 */
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <memory>
#include <optional>
#include <thread>

#include "app/AutoBattles.h"
#include "app/Campaign.h"
#include "app/Gallery.h"
#include "app/GunSheets.h"
#include "app/Options.h"
#include "app/StateSum.h"
#include "app/ZombieSheets.h"
#include "app/days/Kills.h"
#include "app/days/Life.h"
#include "app/days/Outages.h"
#include "app/touches/Newcomer.h"
#include "app/touches/RandomTouches.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/scene/CutSceneManager.h"
#include "display/SoundDevice.h"
#include "display/Window.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ContentCheck.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Sprite.h"
#include "engine/input/Input.h"
#include "engine/input/RawInput.h"
#include "engine/navigation/AgentTypes.h"
#include "engine/navigation/NavMeshBuilder.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/session/FrameTimes.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "tools/FastLogin.h"
#include "tools/FastPlay.h"
#include "tutorial/Tutorials.h"

namespace {

using namespace engine;

/// Frames that the wall clock asks for. After a long halt the game goes on from there and doesn't race.
class FramePace {
public:
    // Moves next_ past the frames it reports, so frames that the caller doesn't run are lost. With
    // now 2.5 frames after next_, the division gives 2, due is 3, and next_ ends half a frame
    // ahead of now. Above 20 the backlog is dropped: 20 frames run, and the next is due one frame
    // from now.
    int framesDue() {
        constexpr int kMost = 20;
        const auto now = Time::now();
        const auto due = int((now - next_) / kFrame) + 1;
        // The division rounds toward zero, so due would be 1 even shortly before the time; this
        // case needs its own answer.
        if (now < next_) return 0;
        next_ = due > kMost ? now + kFrame : next_ + due * kFrame;
        return std::min(due, kMost);
    }
    /// Whether the newest of so many frames is to be drawn: all that are due, unless fewer pictures are
    /// wanted.
    bool isPictureDue(int frames) {
        // A frame adds the rate, and a picture costs kFramesPerSecond. With 60 frames in a second
        // and a rate of 20, the sum goes 20, 40, 60, so one frame in three is drawn.
        pictures_ += frames * engine::pictures().rate;
        if (pictures_ < kFramesPerSecond) return false;
        // The cap keeps a large batch from saving up pictures for later. As the rest stays below
        // kFramesPerSecond, a call with zero frames never asks for a picture.
        pictures_ = std::min(pictures_ - kFramesPerSecond, kFramesPerSecond - 1);
        return true;
    }
    void wait() const { std::this_thread::sleep_until(next_); }
    void skip() { next_ = Time::now(); }  ///< the time since the last frame doesn't count

private:
    using Time = std::chrono::steady_clock;
    static constexpr Time::duration kFrame =
        std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(1.0 / kFramesPerSecond));
    Time::time_point next_ = Time::now();
    int pictures_ = 0;  ///< that would be due by now, times the frames in a second
};

// Runs until the session is asked to quit, the bot is over or the frames are used up. A negative
// count never reaches 0 and so sets no limit. The bot may be null and still belongs to the caller.
void play(Session& session, display::Window& window, int frames, AutoRun* bot) {
    display::SoundDevice sound;  // only here the game's time is that of the ear
    FramePace pace;
    int left = frames;
    while (!session.isQuitAsked() && left != 0 && !(bot && bot->isOver())) {
        window.takeEvents();
        sound.setPaused(window.isMinimised());
        // One more frame after minimising tells the game of it.
        if (window.isMinimised() && sessionState<RawInputs>().list.empty()) {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            // Without this the halt would count as lateness, and up to 20 frames would run at once
            // on return.
            pace.skip();
            continue;
        }
        int due = pace.framesDue();
        // Cut before isPictureDue(), so that pictures are reckoned from the frames that really
        // run.
        if (left > 0) due = std::min(due, left);
        const bool isSeen = pace.isPictureDue(due);
        input().spreadReports(due);
        for (int i = 1; i <= due; ++i) {
            session.frame(isSeen && i == due);  // only the newest state is drawn
            if (bot) bot->step();
        }
        if (left > 0) left -= due;
        // Nothing was due, so sleep until the next frame instead of spinning.
        if (due == 0) pace.wait();
    }
}

// Loads the named scene, or the first one listed if the name is empty. The errors thrown here end
// in main(), which prints them and returns 1.
void beginIn(const std::string& scene) {
    if (!scene.empty()) {
        if (scenes().load(scene)->hasFailed())
            throw Error("There is no scene \"" + scene + "\". content/scenes.json lists them.");
    } else if (!scenes().list().empty()) {
        scenes().load(scenes().list().first().name);
    } else {
        throw Error("The content names no scene. Start the game in its folder, beside \"content\".");
    }
}

void beginInBattle(const std::string& scene) {
    using QProject::FastLogin, QProject::SceneID;
    // Splash is the answer for a name that isn't in the enum, so asking for Splash itself is
    // refused as well. run() calls this before beginIn(), so the battle is set by the time the
    // first scene loads.
    FastLogin::Instance()->sceneID = readEnum(scene, SceneID::Splash);
    if (FastLogin::Instance()->sceneID == SceneID::Splash)
        throw Error("There is no battle in \"" + scene + "\".");
}

/// Nobody watches a run without window or player, so its errors count.
bool isFreeOfErrors() {
    const int errors = log::theLog().count(Log::Level::Error);
    if (errors > 0) std::fprintf(stderr, "quorvel: %d errors were logged\n", errors);
    return errors == 0;
}

/// Where a played game keeps its progress, unless the profile says otherwise.
std::string playersFolder() {
    // A variable that is set but empty counts as not set. With HOME as /home/me and no
    // XDG_DATA_HOME, the answer is /home/me/.local/share/quorvel; with neither, the folder lies
    // below the current one.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::string(data) + "/quorvel";
    const char* home = std::getenv("HOME");
    return std::string(home && *home ? home : ".") + "/.local/share/quorvel";
}

int checkFiles(const Options& options) {
    Session session(options.profile);
    const int problems = checkContent();
    std::printf("%d problems in the content\n", problems);
    return problems == 0 ? 0 : 1;
}

int saveGround(const Options& options) {
    Session session(options.profile);
    beginIn(options.scene);
    session.frame();
    // The name is the same for all agent types; their number tells the meshes apart.
    for (int type = 0; type < int(agentTypes().size()); ++type) saveNavMesh(options.groundName, type);
    session.quit();
    return isFreeOfErrors() ? 0 : 1;
}

int showScreens(const Options& options) {
    Session session(options.profile);
    // Declared after the session, so it closes before the session goes; the gallery below goes
    // before both.
    std::optional<display::Window> window;
    if (!options.profile.headless) {
        window.emplace("Quorvel", options.profile.screenWidth, options.profile.screenHeight,
                       options.fullScreen);
    }
    const Gallery::Names names = options.screenList.empty() ? Gallery::namesIn(options.galleryNames)
                                                            : Gallery::readNames(options.screenList);
    Gallery gallery(session, window ? &*window : nullptr, options.galleryFolder);
    const int unfinished = gallery.show(names);
    session.quit();
    // Without a list of screens the answer is 0 whatever happened. With one, an unfinished screen
    // or a logged error gives 1.
    return options.screenList.empty() || (unfinished == 0 && isFreeOfErrors()) ? 0 : 1;
}

/// Zombies, guns or skills.
int showSheets(const Options& options, decltype(takeZombieSheets)& take, const std::string& folder) {
    Session session(options.profile);
    // Opened even for a headless profile, because take() needs a window to work with.
    display::Window window("Quorvel", options.profile.screenWidth, options.profile.screenHeight, false);
    take(session, window, folder, Gallery::namesIn(options.galleryNames));
    session.quit();
    return isFreeOfErrors() ? 0 : 1;
}

int touchAtRandom(const Options& options) {
    if (options.isNewcomer)
        return Newcomer::playLives(options.profile, options.touches, options.screenshot) ? 0 : 1;
    RandomTouches player(options.profile);
    player.screenshot = options.screenshot;
    return player.play(options.touches) ? 0 : 1;
}

// Null if the options ask for neither missions nor battles; missions win if both are given. The
// beginner's profile is set on the main player's autoplay even when null is returned.
std::unique_ptr<AutoRun> autoRunFor(const Options& options) {
    std::unique_ptr<AutoRun> run;
    if (options.firstMission > 0) {
        run = std::make_unique<Campaign>(options.firstMission, options.lastMission);
    } else if (options.firstBattle > 0) {
        // Held by its own type until its fields are set, since the base type doesn't offer them
        // here.
        auto battles = std::make_unique<AutoBattles>(options.firstBattle, options.lastBattle);
        battles->isInRoom = options.isInRoom;
        battles->usesArsenal = options.usesArsenal;
        battles->powerShare = options.powerShare;
        run = std::move(battles);
    }
    if (options.isBeginner)
        QProject::PlayerAutoPlay::ofMainPlayer()->profile = QProject::AutoPlayProfiles::Of("Beginner");
    return run;
}

/// Answers whether all went well.
bool run(Options options) {
    // Whatever a bot earns stays in a folder that ends with the run.
    const bool isBot = options.firstBattle > 0 || options.firstMission > 0 || options.playsItself;
    const bool isPlayed = !isBot && !options.profile.headless;
    if (isPlayed && options.profile.saveFolder.empty()) {
        // Has to be settled before the session is built from the profile. The options are taken by
        // value so that this change stays here.
        options.profile.saveFolder = playersFolder();
    }
    Session session(options.profile);
    std::optional<display::Window> window;
    if (!options.profile.headless) {
        window.emplace("Quorvel", options.profile.screenWidth, options.profile.screenHeight,
                       options.fullScreen, options.fitsScreen);
        const Handle<SpriteAtlas> pictures = load<SpriteAtlas>("UAtlas/AtlasBase");
        if (const Handle<Sprite> icon = pictures->sprite("headshot_master_score")) window->setIcon(*icon);
    }
    QProject::FastPlay::isWanted() = options.hasConsole;
    QProject::Tutorials::areOn() = options.firstBattle == 0;  // battles alone leave the screens out
    QProject::CutSceneManager::areOn() = true;
    if (!options.battleScene.empty()) beginInBattle(options.battleScene);
    beginIn(options.scene);
    QProject::FastPlay::Install();
    sessionState<FrameTimes>().isOn = options.showsFrameTimes;
    const std::shared_ptr<QProject::PlayerAutoPlay>& bot = QProject::PlayerAutoPlay::ofMainPlayer();
    bot->isAutoPlayBattle = bot->isAutoProcessMission = options.playsItself;
    const std::unique_ptr<AutoRun> autoRun = autoRunFor(options);

    if (autoRun && options.profile.headless) {
        // A headless bot runs until it is over; options.frames has no say here.
        for (; !autoRun->isOver(); autoRun->step()) session.frame();
    } else if (options.profile.headless) {
        session.frames(options.frames);
        std::printf("%d frames, %d objects, %d errors, state %016llx\n", options.frames, objectCount(),
                    log::theLog().count(Log::Level::Error), static_cast<unsigned long long>(stateSum()));
    } else if (!options.screenshot.empty()) {
        // Headless runs have all gone into the branches above, so the window exists here and
        // below.
        window->takeEvents();
        // Even with a count of 0 one frame runs, or there would be nothing to save. The last one
        // alone is drawn.
        const int frames = std::max(options.frames, 1);
        for (int i = 1; i <= frames; ++i) {
            session.frame(i == frames);
            if (autoRun) autoRun->step();
        }
        window->savePicture(options.screenshot);
    } else {
        play(session, *window, options.frames, autoRun.get());
    }
    std::printf("%s", sessionState<FrameTimes>().report().c_str());
    session.quit();
    if (autoRun && autoRun->hasFailed()) return false;
    // Errors logged in a played game don't change the answer; with a bot or a headless profile
    // they do.
    return isPlayed || isFreeOfErrors();
}

/// The clock is moved, so all days are simulated, with a window or without.
int live(const Options& options) {
    QProject::Life life(options.profile);
    life.tellsMemory = options.showsFrameTimes;
    if (!options.screenshot.empty()) {
        // Holds options by reference, which is enough because Live() is called before this
        // function returns.
        life.held = [&] {
            display::Window window("Quorvel", options.profile.screenWidth, options.profile.screenHeight,
                                   false);
            Session::current().frame();
            window.savePicture(options.screenshot);
        };
    }
    return life.Live(options.days) ? 0 : 1;
}

}  // namespace

// The order of the tests decides when several jobs are asked for: the first match wins, and run()
// is left for when none applies. The options are read inside the try, so a mistake in them is
// printed like other errors.
int main(int count, char** words) {
    try {
        const Options options = readOptions(count, words);
        if (options.showsHelp) {
            std::printf("%s", kHelp);
            return 0;
        }
        if (options.checksContent) return checkFiles(options);
        if (!options.groundName.empty()) return saveGround(options);
        if (!options.galleryFolder.empty() || !options.screenList.empty()) return showScreens(options);
        if (!options.zombiesFolder.empty())
            return showSheets(options, takeZombieSheets, options.zombiesFolder);
        if (!options.skillsFolder.empty()) return showSheets(options, takeSkillSheets, options.skillsFolder);
        if (!options.gunsFolder.empty()) return showSheets(options, takeGunSheets, options.gunsFolder);
        if (options.days > 0) return live(options);
        if (options.kills > 0) return QProject::Kills(options.profile).Try(options.kills) ? 0 : 1;
        if (options.outagesEvery > 0)
            return QProject::Outages(options.profile, options.outagesEvery).Try() ? 0 : 1;
        if (options.touches > 0) return touchAtRandom(options);
        return run(options) ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "quorvel: %s\n", error.what());
        return 1;
    }
}
