/*
 * Drives a battle from the splash scene to the moment the game counts it as started, so that tests
 * go through the real loading. Begin waits for the map, writes the chosen battle into the system
 * state and switches to the loading state; both waits go through Load, which steps frames by means
 * of Until. Time here is a number of session frames, sixty to a second. State, Battle and Hero
 * dereference their instances unchecked, so they belong after Begin.
 */
#pragma once

#include <gtest/gtest.h>
#include <functional>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Error.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "tests/support/ErrorWatch.h"
#include "tools/FastPlay.h"

namespace QProject {

/// Any battle of the game as it ships. The player only stands there and can't die.
class SceneBattle : public testing::Test {
protected:
    SceneBattle() { log::theLog().setPrinting(false); }  // errors still fail the test
    ~SceneBattle() override { log::theLog().setPrinting(true); }

    /// `prepare` runs on the map, when the tables are loaded.
    void Begin(int battle, MissionType mode = MissionType::Normal,
               const std::function<void()>& prepare = nullptr) {
        scenes().load("Splash");
        Load([] {
            return QSystem::instance() && QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP &&
                   !LoadingManager::instance()->CurrentLoading();
        });
        if (prepare) prepare();
        State().curBattleIDSelect = FastPlay::misID() = battle;
        // Cleared before the switch, because the wait below ends as soon as this flag is true and
        // an old value would end it at once.
        State().isGameStarted = false;
        QSystem::instance()->SetMissiontype(mode);
        QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_SENCE);
        Load([] { return State().isGameStarted; });
        State().player->Immortal(1e9f);
    }

    /// The seconds until it holds; more than `most` when it never does.
    float Until(const std::function<bool()>& holds, float most = 60) {
        // The condition is asked before each frame, so one that holds already gives 0. With a
        // limit of 60 s the loop gives up after 3601 frames and returns a little over 60, which is
        // how a caller tells the failure.
        int frames = 0;
        for (; !holds() && float(frames) <= most * kFramesASecond; ++frames) session.frame();
        return float(frames) / kFramesASecond;
    }
    // A part of a frame is dropped: 0.99 s is 59.4 frames and runs 59.
    void Wait(float seconds) { session.frames(int(seconds * kFramesASecond)); }

    static SystemState& State() { return QSystem::instance()->state; }
    static Gameplay& Battle() { return *Gameplay::instance(); }
    static SceneObject& Hero() { return State().player->object(); }

    // Declared before the session, so it is built earlier and destroyed later, and still exists
    // while the session is torn down.
    ErrorWatch errors;
    Session session;

private:
    static constexpr float kFramesASecond = 60;

    void Load(const std::function<bool()>& isThere) {
        constexpr float kLongest = 120;
        const float took = Until(
            [&] {
                // A loading can stop at its touch-to-play object, so the wait answers it before
                // asking whether the goal is reached.
                const Handle<LoadingManager> loading = LoadingManager::instance();
                if (loading && !loading->isReady() && loading->touchToPlay &&
                    loading->touchToPlay->isActive()) {
                    loading->OnTouchToPlay();
                    loading->IsReadyPlay2();
                }
                return isThere();
            },
            kLongest);
        if (took > kLongest) throw Error("a loading never ends");
    }
};

}  // namespace QProject
