#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/scene/Scenes.h"
#include "meta/liveops/EventStatusController.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/QClient.h"
#include "net/RealTimeController.h"
#include "services/platform/GPGSHelper.h"
#include "tests/net/server/Online.h"
#include "ui/older/PopupController.h"
#include "ui/older/QMessageBox.h"

namespace {

using namespace QProject;

/// Runs of the game as it ships. They share the stand-in's file; each begins without a saved game.
class Runs : public testing::Test {
protected:
    Runs() {
        profile.saveFolder = createTemporaryFolder();
        profile.services.accountName = "Ada";
        profile.device.userId = "installation";
    }
    ~Runs() override {
        session.reset();
        removePath(profile.saveFolder);
    }

    void Start() {
        session.reset();
        for (const std::string& file : listFiles(profile.saveFolder)) {
            if (file != StandIn::kStoreFile) removePath(profile.saveFolder + "/" + file);
        }
        session.emplace(profile);
        scenes().load("Splash");
        session->frames(600);
    }
    int Outcome(void (*operation)(const QClient::Callback&)) {
        List<int> codes;
        operation([&](int code) { codes.add(code); });
        session->frames(3);
        return codes.size() == 1 ? codes[0] : 0;
    }

    ErrorWatch errors;
    RunProfile profile;
    std::optional<Session> session;
};

TEST_F(Runs, aBackupBringsTheProgressToAnEmptySave) {
    Start();
    EXPECT_TRUE(ServerConfigManager::HaveServerTime());
    EXPECT_TRUE(RealTimeController::Instance()->Verified());
    EXPECT_EQ(QSystem::instance()->features.countryAutoDetect, "US");
    ASSERT_EQ(User().ggid, "local-Ada");
    EXPECT_TRUE(User().isSynchonized) << "an account without a backup gets one";

    User().payMoney = 4321;
    User().battleCompleted.Init({1, 17});
    User().armor.set(2, {3, 40.5});
    User().curArmor = 2;
    User().ammoInventory.set(12, 90);
    ASSERT_EQ(Outcome(QClient::SaveUserData), QClient::kSuccess);
    const Json before = User().Pack();

    Start();
    EXPECT_NE(User().payMoney, 4321);
    EXPECT_FALSE(User().isSynchonized) << "the new game must not replace the backup";
    EXPECT_EQ(QSystem::instance()->features.crtGoldOnCloud, 4321);
    ASSERT_EQ(Outcome(QClient::LoadUserData), QClient::kSuccess);
    session->frames(60);
    EXPECT_TRUE(User().isSynchonized);
    EXPECT_FALSE(QSystem::instance()->state.IsNewRegisterUser);
    EXPECT_EQ(User().armor.at(2).durability, 40.5);
    EXPECT_EQ(User().ammoInventory.get(12), 90);
    const Json after = User().Pack();
    for (const char* name :
         {"Udid", "PayMoney", "GameMoney", "battleCompleted", "inventory", "armor", "curArmor"}) {
        EXPECT_EQ(after[name].write(), before.at(name).write()) << name;
    }

    Json older = Json::object();
    for (const auto& [name, value] : before.members()) {
        if (name != "armor" && name != "curArmor" && name != "ammoInventory") older.set(name, value);
    }
    EXPECT_TRUE(User().UnPack(older));
    EXPECT_EQ(User().ammoInventory.get(12), 90);
}

TEST_F(Runs, withTheNetworkSwitchedOffTheStandInIsOutOfReach) {
    profile.network.isReachable = false;
    Start();
    EXPECT_FALSE(QSystem::instance()->isNetworkAvailable());
    EXPECT_FALSE(ServerConfigManager::HaveServerTime());
    EXPECT_FALSE(GPGSManager::isSignedIn());
    EXPECT_EQ(Outcome(QClient::SaveUserData), QClient::kFailed);
    EventStatusController::GetEventStatus();
    session->frames(3);
    EXPECT_TRUE(EventStatusController::IsCheckStatusDone());
    EXPECT_TRUE(EventStatusController::EventStatusDic().empty());
}

TEST_F(Runs, anUploadWithoutASignInSaysSoAndCallsBack) {
    profile.services.accountName.clear();
    Start();
    EXPECT_EQ(PlayerPrefs::GetInt("GPGSAutoLogin"), 1);
    PopupController::Instance()->ClearPopup();
    List<int> codes;
    QSystem::instance()->QuickSaveGameOnCloud(false, [&](int code) { codes.add(code); });
    session->frames(60);
    ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
    QMessageBox::instance()->OnBtnYes();
    EXPECT_EQ(codes, List<int>{QClient::kFailed});
}

class SignIn : public Online {
protected:
    SignIn() {
        Install("{}");
        AnswerWith([this](const WebRequest& request) { return sent.add(request.body[3]), answer; });
        game.state.isGameLogoShowing = false;
    }
    void RunHelper() {
        sent.clear();
        create("Helper")->add<GPGSHelper>();
        session.frames(70);
    }
    List<int> sent;  ///< numbers of the commands
    LocalReply answer;
};

TEST_F(SignIn, uploadsOnlyWhenTheServerSaysItHasNoRecord) {
    constexpr int kLoad = 1, kBackup = 2;
    const struct {
        LocalReply reply;
        List<int> commands;
    } cases[] = {
        {{500}, {kLoad}},         {{200, "\x08\x02"}, {kLoad}},  {{200, "\x08\x01\x12\x02{}"}, {kLoad}},
        {{200, "\xff"}, {kLoad}}, {{200, ""}, {kLoad, kBackup}},
    };
    for (const auto& [reply, commands] : cases) {
        answer = reply;
        RunHelper();
        EXPECT_EQ(sent, commands) << reply.body;
        EXPECT_FALSE(User().isSynchonized) << "the backup was refused";
    }
}

TEST_F(SignIn, endsForGoodWithASignOut) {
    RunHelper();
    GPGSManager::SignOut();
    RunHelper();
    EXPECT_FALSE(GPGSManager::isSignedIn() || User().isLoginGoogle);
    GPGSManager::ReportScoreLeaderboard("board", 1, [](GPGSResult) { ADD_FAILURE(); });
    QClient::SaveUserData([&](int ended) { code = ended; });
    session.frames(3);
    EXPECT_EQ(code, QClient::kFailed);
    EXPECT_TRUE(sent.empty()) << "nothing goes out under an empty id";
}

TEST_F(SignIn, leavesTheBackupOfAnotherAccountAlone) {
    User().ggid = "somebody";
    User().isSynchonized = true;
    answer.body = "\x08\x01\x12\x02{}";
    RunHelper();
    EXPECT_FALSE(User().isSynchonized);
}

TEST_F(SignIn, aRecordThatIsNoneChangesNothing) {
    GPGSManager::SignIn();
    session.frame();
    PlayerPrefs::SetInt("kept", 1);
    for (const char* body : {"\x08\x01", "\x08\x01\x12\x02{\"", "\x08\x01\x12\x02[]"}) {
        answer.body = body;
        code = 0;
        QClient::LoadUserData([&](int ended) { code = ended; });
        session.frames(3);
        EXPECT_EQ(code, QClient::kFailed);
        EXPECT_EQ(PlayerPrefs::GetInt("kept"), 1);
    }
}

}  // namespace
