#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>

#include "battle/bot/PlayerAutoPlay.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "tests/support/ErrorWatch.h"

namespace QProject {
namespace {

/// What a player would miss.
struct Belongings {
    std::int64_t cash = 0;
    int guns = 0, gunLevel = 0, battles = 0, bestMission = 0;
    bool operator==(const Belongings&) const = default;
};

bool IsLoaded() {
    const Handle<QSystem> game = QSystem::instance();
    return game && game->state.isDataLoadOK;
}

Belongings Now() {
    UserData& user = QSystem::instance()->userData;
    return {user.GameMoney(), user.Inventory().size(), user.GunLevel(), user.playBatleTime,
            user.BattleCompletedVal().Max()};
}

/// One battle with its pay, or one purchase with its price.
bool IsWholeStep(const Belongings& from, const Belongings& to) {
    if (to.battles == from.battles + 1) return to.cash > from.cash && to.gunLevel == from.gunLevel;
    const bool isBought = to.gunLevel + to.guns == from.gunLevel + from.guns + 1;
    return isBought && to.cash < from.cash && to.battles == from.battles;
}

[[noreturn]] void PlayUntilKilled(const RunProfile& profile, int report) {
    log::theLog().setPrinting(false);
    Session session(profile);
    scenes().load("Splash");
    const auto& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoPlayBattle = bot->isAutoProcessMission = true;
    while (true) {
        session.frame();
        if (!IsLoaded()) continue;
        const Belongings now = Now();
        if (write(report, &now, sizeof(now)) != sizeof(now)) _exit(1);
    }
}

/// Starts the game and brings it as far as the player's data.
void StartGame(Session& session) {
    constexpr int kMostFrames = 100'000;
    scenes().load("Splash");
    for (int frame = 0; frame < kMostFrames && !IsLoaded(); ++frame) session.frame();
}

Belongings AfterRestart(const RunProfile& profile) {
    Session session(profile);
    StartGame(session);
    EXPECT_TRUE(IsLoaded());
    return IsLoaded() ? Now() : Belongings();
}

/// Two missions are won, for before that the introduction begins anew, and there is money for the armoury.
void MakePlayer(const RunProfile& profile) {
    Session session(profile);
    StartGame(session);
    ASSERT_TRUE(IsLoaded());
    QSystem& game = *QSystem::instance();
    game.userData.BattleCompletedVal().Init({1, 2});
    game.userData.GameMoney() = 1'000'000;
    game.StoreGame();
}

TEST(KilledRoad, goesOnWithAllThatWasBoughtAndPaid) {
    RunProfile profile;
    profile.headless = false;  // only then is progress kept on the disk
    profile.saveFolder = createTemporaryFolder();
    profile.network.isReachable = false;
    log::theLog().setPrinting(false);
    const ErrorWatch errors;
    MakePlayer(profile);
    std::mt19937 random(1);
    Belongings last;
    for (int run = 0; run < 6; ++run) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t child = fork();
        if (child == 0) {
            close(pipes[0]);  // so that it ends with this process, whatever happens
            PlayUntilKilled(profile, pipes[1]);
        }
        close(pipes[1]);
        const auto takeReport = [&] { return read(pipes[0], &last, sizeof(last)) == sizeof(last); };

        // In the frame of the next purchase, or a little later.
        ASSERT_TRUE(takeReport());
        const Belongings first = last;
        while (last == first) ASSERT_TRUE(takeReport());
        usleep(random() % 20'000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (takeReport()) {
        }
        close(pipes[0]);

        const Belongings kept = AfterRestart(profile);
        EXPECT_TRUE(kept == last || IsWholeStep(last, kept))
            << "run " << run << ": cash " << last.cash << " became " << kept.cash << ", gun level "
            << last.gunLevel << " became " << kept.gunLevel;
    }
    EXPECT_GT(last.gunLevel, 5);
    log::theLog().setPrinting(true);
    removePath(profile.saveFolder);
}

}  // namespace
}  // namespace QProject
