#pragma once

#include <gtest/gtest.h>

#include <map>

#include "core/loading/LoadingManager.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "tests/support/ErrorWatch.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"

namespace QProject {

/// The game as it ships, online and on its world map, with the stand-ins for all outside services.
class Outside : public testing::Test {
protected:
    RunProfile profile;  ///< to be changed before the start
    std::function<void()> beforeEveryRun;
    std::function<void()> beforeScene;  ///< puts into the store what an earlier run has left
    ErrorWatch errors;
    std::optional<Session> session;

    void Start() {
        profile.network.isReachable = true;
        session.emplace(profile);
        if (beforeEveryRun) beforeEveryRun();
        if (beforeScene) beforeScene();
        // No gun on sale greets the player as well.
        PlayerPrefs::SetLong("gun_sale_last_time", clock().now().ticks());
        scenes().load("Splash");
        session->frame();
        for (int i = 0; i < 1500 && Game().gameCurState() != GameState::GAME_STATE_MAP; ++i) session->frame();
        ASSERT_EQ(Game().gameCurState(), GameState::GAME_STATE_MAP);
        Wait(3);
        Game().SetIsNetworkAvailable(true);
        log::theLog().clear();
    }
    void Wait(float seconds) { session->frames(int(seconds * kFramesPerSecond)); }
    /// Nothing greets the player any more.
    void ClearTheMap() {
        Wait(1);
        PopupController::Instance()->ClearPopup();
        Wrenkit::UI::ViewManager::GetInstance()->PopAllView(Wrenkit::UI::ViewLayerType::Topmost);
        Wait(1);
    }
    void Touch(Handle<SceneObject> widget, float seconds = 1) {
        ASSERT_TRUE(canvases().tap(widget)) << widget->name();
        Wait(seconds);
    }
    /// The next run finds what is in the store now, and nothing that this one would save at its end.
    void KillAndRestart() {
        std::map<std::string, std::string> texts;
        std::map<std::string, int> numbers;
        for (const std::string& key : PlayerPrefs::KeysString()) {
            if (PlayerPrefs::HasKey(key)) texts[key] = PlayerPrefs::GetString(key);
        }
        for (const std::string& key : PlayerPrefs::KeysInt()) {
            if (PlayerPrefs::HasKey(key)) numbers[key] = PlayerPrefs::GetInt(key);
        }
        beforeScene = [=] {
            for (const auto& [key, text] : texts) PlayerPrefs::SetString(key, text);
            for (const auto& [key, number] : numbers) PlayerPrefs::SetInt(key, number);
            after(kNoOwner, seconds(8), [] { Game().SuperMenuPlay(); });
        };
        session.reset();
        Start();
        Wait(4);
    }
    static QSystem& Game() { return *QSystem::instance(); }

    /// What follows the beginning in each call to the stand-ins that has it, oldest first.
    static List<std::string> Calls(std::string_view beginning) {
        List<std::string> found;
        for (const std::string& call : services().calls) {
            if (call.starts_with(beginning)) found.add(call.substr(beginning.size()));
        }
        return found;
    }
    static Json LastEvent(const std::string& name, const std::string& service = "attribution") {
        return Json::parse(Calls(service + ".event " + name + " ").last());
    }
    /// What the message box says; it is closed for the next one.
    std::string TakeMessage() {
        if (!QMessageBox::isMessageBoxShowing()) return {};
        const std::string text = QMessageBox::instance()->txtCaption->text();
        QMessageBox::instance()->OnBtnOK();
        return text;
    }
};

}  // namespace QProject
