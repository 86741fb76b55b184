#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <optional>

#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "tests/support/ErrorWatch.h"
#include "tutorial/TutorialMission1.h"
#include "tutorial/Tutorials.h"

namespace QProject {

/// The game as it ships, with its tutorials and a new save that outlasts a restart.
class NewPlayer : public testing::Test {
protected:
    NewPlayer() {
        log::theLog().setPrinting(false);
        profile.headless = false;  // only then is progress kept on the disk
        profile.saveFolder = createTemporaryFolder();
        profile.network.isReachable = false;
        Restart();
    }
    ~NewPlayer() override {
        session.reset();
        removePath(profile.saveFolder);
        log::theLog().setPrinting(true);
    }

    /// Without a goodbye to the run before.
    void Restart() {
        session.reset();
        session.emplace(profile);
        Tutorials::areOn() = true;
        scenes().load("Splash");
        Until([] { return QSystem::instance() && Game().state.isDataLoadOK; });
    }

    /// Lets time pass, and touches title and loading screens away. Throws when it never comes.
    void Until(const std::function<bool()>& holds, int seconds = 60) {
        for (int frame = 0; !holds(); ++frame) {
            if (frame > seconds * 60)
                throw Error(
                    format("waited in vain, in {0} and {1}", Game().gameCurState(), Game().subMapState()));
            session->frame();
            if (frame % 20 != 0 || !LoadingManager::instance()) continue;
            if (TransitionManager::Instance()->WaitsForPlay())
                canvases().tap(TransitionManager::Instance()->BtnPlay->object());
            canvases().tap(LoadingManager::instance()->touchToPlay);
        }
    }
    void Wait(float seconds) { session->frames(int(seconds * 60)); }
    void Tap(const Handle<SceneObject>& widget) {
        Until([&] { return canvases().tap(widget); }, 5);
        session->frames(4);
    }
    void Touch(Vector2 pixels) {
        input().injectTouch(pixels);
        input().injectLift(0, 1);
        session->frames(4);
    }
    void Press(Key key) {
        input().injectKey(key, true);
        input().injectKey(key, false, 1);
        session->frames(4);
    }

    /// A later run of somebody who has won so many missions, and knows all features.
    void ComeBackAfter(int missions) {
        List<int> won;
        for (int mission = 1; mission <= missions; ++mission) won.add(mission);
        User().BattleCompletedVal().Init(won);
        User().HighestMissionWonId() = missions;
        Game().StoreGame();
        Restart();
        Until([] { return IsOnMap(); });
    }

    static void Win() {
        Gameplay::instance()->DoWin();
        Game().state.isGameEnded = true;
    }
    static bool IsFreeInBattle() {
        return Game().gameCurState() == GameState::GAME_STATE_ACTION_PHRASE && Game().state.isGameStarted &&
               !Game().IsGameEnd() && !TutorialMission1::IsRunning();
    }
    /// The bot goes through lessons and screens, and battles are won as soon as nothing is left to teach.
    void HurryUntil(const std::function<bool()>& holds, int seconds = 300) {
        Bot().isAutoPlayBattle = Bot().isAutoProcessMission = true;
        int freeFrames = 0;
        const auto step = [&] {
            freeFrames = IsFreeInBattle() ? freeFrames + 1 : 0;
            if (freeFrames == 6 * 60) Win();
            return holds();
        };
        Until(step, seconds);
        Bot().isAutoPlayBattle = Bot().isAutoProcessMission = false;
    }

    static QSystem& Game() { return *QSystem::instance(); }
    static PlayerAutoPlay& Bot() { return *PlayerAutoPlay::ofMainPlayer(); }
    static bool IsOnMap() {
        return Game().gameCurState() == GameState::GAME_STATE_MAP &&
               !LoadingManager::instance()->CurrentLoading();
    }

    ErrorWatch errors;
    RunProfile profile;
    std::optional<Session> session;
};

}  // namespace QProject
