#pragma once

#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "tests/support/ErrorWatch.h"

namespace QProject {

/// The first battle of the game as it ships, with as many living zombies as are wanted. The player only
/// stands there and can't die.
class LiveBattle {
public:
    explicit LiveBattle(int zombies) {
        log::theLog().setPrinting(false);  // errors still fail the test
        scenes().load("Splash");
        const auto& bot = PlayerAutoPlay::ofMainPlayer();
        bot->isAutoPlayBattle = bot->isAutoProcessMission = true;
        for (int frames = 0; !hasBegun(); session.frame()) {
            if (++frames > kMostFrames) throw Error("the first battle never begins");
        }
        bot->isAutoPlayBattle = bot->isAutoProcessMission = false;

        constexpr float kForever = 1e9f;
        Gameplay& battle = *Gameplay::instance();
        QSystem::instance()->state.player->Immortal(kForever);
        battle.StopAllSpawnRovivuCoroutine();
        const List<Shared<RovivuSpawned>> wave = battle.gamePlayWaves.first()->rovivuList;
        for (int i = 0; battle.currRovivuAlive < zombies; ++i) {
            const auto next = Shared<RovivuSpawned>::make(*wave[i % wave.size()]);
            next->rovivuTrans = nullptr;
            next->rovivuBase = nullptr;
            battle.SpawnRovivu(next, 0);
            session.frames(kFramesBetween);
        }
    }
    ~LiveBattle() { log::theLog().setPrinting(true); }

    ErrorWatch errors;
    Session session;

private:
    static constexpr int kMostFrames = 30'000;
    static constexpr int kFramesBetween = 10;  // or one comes out of the other

    static bool hasBegun() {
        const Handle<QSystem> system = QSystem::instance();
        return system && system->state.isGameStarted && Gameplay::instance() &&
               Gameplay::instance()->currRovivuAlive > 0;
    }
};

}  // namespace QProject
