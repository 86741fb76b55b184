/*
 * Tests backups of the saved game: uploading, restoring, and the cases in which neither may
 * happen. Runs starts the shipped game from its splash screen, again and again over one folder,
 * where the StandIn's file keeps the backup while the local save is deleted. SignIn answers the
 * requests itself and records the command numbers, so a test can see what the game sent. In both,
 * isSynchonized tells whether the local save may be uploaded, and most tests watch that it never
 * lets a new or foreign save replace a backup.
 */
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/CloudSync.h"
#include "core/system/OlderCloudPrompts.h"
#include "core/system/SystemState.h"
#include "data/MainQuestHelper.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "engine/scene/Scenes.h"
#include "meta/liveops/EventStatusController.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/QClient.h"
#include "net/RealTimeController.h"
#include "services/platform/GPGSHelper.h"
#include "services/platform/GameCenterMng.h"
#include "tests/net/server/Online.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"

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
        // The session has to end before the folder it works in is removed.
        session.reset();
        removePath(profile.saveFolder);
    }

    void Start() {
        session.reset();
        // The StandIn's file stays, so what was uploaded survives while the device looks like a
        // new installation.
        for (const std::string& file : listFiles(profile.saveFolder)) {
            if (file != StandIn::kStoreFile) removePath(profile.saveFolder + "/" + file);
        }
        StartAgain();
    }
    /// With what the last run has saved.
    void StartAgain() {
        session.reset();
        session.emplace(profile);
        scenes().load("Splash");
        session->frames(600);
    }
    int Outcome(void (*operation)(const QClient::Callback&)) {
        List<int> codes;
        operation([&](int code) { codes.add(code); });
        session->frames(3);
        // Returns the code only if the callback came exactly once within the three frames,
        // otherwise 0. Callers compare with the code they expect.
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

    // Values that a new game doesn't have, so that finding them later proves the restore; 40.5
    // also shows that a fraction survives.
    User().payMoney = 4321;
    User().battleCompleted.Init({1, 17});
    User().armor.set(2, {3, 40.5});
    User().curArmor = 2;
    User().ammoInventory.set(12, 90);
    ASSERT_EQ(Outcome(QClient::SaveUserData), QClient::kSuccess);
    // Kept from before the restart, to be compared field by field with the restored data.
    const Json before = User().Pack();

    Start();
    EXPECT_NE(User().payMoney, 4321);
    EXPECT_FALSE(User().isSynchonized) << "the new game must not replace the backup";
    // The amount in the backup is already known for the offer, while the player's own money is
    // untouched until LoadUserData.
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
        // Compared as written JSON, so nested lists such as armor are covered as well.
        EXPECT_EQ(after[name].write(), before.at(name).write()) << name;
    }

    // Builds a record without the three later fields. UnPack has to accept it and leave the
    // ammunition in memory as it is, still 90.
    Json older = Json::object();
    for (const auto& [name, value] : before.members()) {
        if (name != "armor" && name != "curArmor" && name != "ammoInventory") older.set(name, value);
    }
    EXPECT_TRUE(User().UnPack(older));
    EXPECT_EQ(User().ammoInventory.get(12), 90);
}

TEST_F(Runs, nothingInMemoryOutlivesARestore) {
    // This list is stored apart from the user data, so it shows whether the restore covers such
    // records too.
    static constexpr StoredRecord<List<int>> kClaimed{"lst_claim_id_growthfund"};
    profile.headless = false;  // so that the saved game is written
    Start();
    User().payMoney = 4321;
    User().battleCompleted.Init({1, 1});  // too early for an ordinary save
    kClaimed.Set({1, 2});
    ASSERT_EQ(Outcome(QClient::SaveUserData), QClient::kSuccess);

    Start();
    QSystem& game = *QSystem::instance();
    game.isShowFirstPlay = true;
    // From here the new game gets values of its own: 5 of money, claim 9 and a failed mission 7.
    // None of them may be found after the restore.
    User().payMoney = 5;
    kClaimed.Set({9});
    MainQuestHelper::Instance().PushMissionFail(7);
    int calls = 0;
    game.cloud.QuickEnterGameByLoadDataFromCloud(true, [&] { ++calls; });
    session->frames(30);
    // The loaded backup is in place, but memory still holds the old values. Saving them now must
    // not overwrite what was restored.
    kClaimed.Save();
    MainQuestHelper::Instance().PushMissionFail(8);
    // The callback waits for the player to confirm the message, and the game then asks to quit.
    EXPECT_EQ(calls, 0);
    QMessageBox::instance()->OnBtnOK();
    session->frames(90);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(session->isQuitAsked());

    // Reads the files the last run left behind, so the checks below see the stored state and not
    // what was in memory.
    StartAgain();
    EXPECT_EQ(User().payMoney, 4321);
    EXPECT_EQ(*kClaimed, (List<int>{1, 2}));
    EXPECT_FALSE(MainQuestHelper::Instance().IsAlreadyFailBefore(7));
    EXPECT_TRUE(User().isSynchonized) << "backups go on";
}

TEST_F(Runs, theOfferAtTheStartRestoresAndEntersTheGame) {
    Start();
    User().payMoney = 4321;
    ASSERT_EQ(Outcome(QClient::SaveUserData), QClient::kSuccess);

    // Begins another run without deleting files, unlike Start.
    session.emplace(profile);
    PlayerPrefs::SetInt("highestMissionWonId", 1);  // the splash screen waits for Play then
    scenes().load("Splash");
    session->frames(300);
    GPGSManager::SignIn();
    QSystem& game = *QSystem::instance();
    game.SwitchState(GameState::GAME_STATE_CHECK_SAVEGAME);
    session->frames(2);
    const auto prompts = create("Prompts")->add<OlderCloudPrompts>();
    prompts->btnLoad = create("Load");
    // Waits for the message box and presses the given button. The assertion leaves just this
    // lambda, so after a failure the test goes on with its next line.
    const auto answer = [&](void (QMessageBox::*button)()) {
        session->frames(30);
        ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
        (*QMessageBox::instance().*button)();
    };
    prompts->SaveToCloud();
    // Agreeing here leads to the login step; nothing has been loaded or confirmed yet.
    answer(&QMessageBox::OnBtnYes);
    EXPECT_FALSE(game.features.isConfirmedLoadData);
    EXPECT_EQ(OlderCloudPrompts::checkingLoadDataState(), SubCheckLoadDataState::CHECKLOADDATA_STATE_LOGIN);

    const Handle<GPGSHelper> helper = world().first<GPGSHelper>();
    helper->CallPopupAskLoadData();
    answer(&QMessageBox::OnBtnNo);
    // The refusal is remembered, and the money stays that of the new game.
    EXPECT_EQ(PlayerPrefs::GetInt("SynDataAsk"), 1);
    EXPECT_NE(User().payMoney, 4321);

    helper->CallPopupAskLoadData();
    // The first yes takes the offer. The backup is applied only after the second one.
    answer(&QMessageBox::OnBtnYes);
    answer(&QMessageBox::OnBtnYes);  // the privacy policy
    EXPECT_EQ(User().payMoney, 4321);
    EXPECT_TRUE(game.features.isConfirmedLoadData && game.features.isLoadCloudBefore);
    EXPECT_EQ(PlayerPrefs::GetInt("isAskedLoadData"), 1);
    EXPECT_FALSE(prompts->btnLoad->isActive());
    // The game must go on from the check of the save to the map without further input.
    session->frames(600);
    EXPECT_EQ(game.gameCurState(), GameState::GAME_STATE_MAP);
}

TEST_F(Runs, anErrorOfTheConsentServiceIsNoConsent) {
    for (const ServiceOutcome outcome : {ServiceOutcome::Success, ServiceOutcome::Failed}) {
        profile.services.consent = outcome;
        Start();
        const FeatureState& features = QSystem::instance()->features;
        // The question counts as asked in both rounds, but only a success counts as an answer.
        EXPECT_TRUE(features.isUserConsentRequested);
        EXPECT_EQ(features.isUserConsentGathered, outcome == ServiceOutcome::Success);
    }
}

TEST_F(Runs, withTheNetworkSwitchedOffTheStandInIsOutOfReach) {
    profile.network.isReachable = false;
    Start();
    EXPECT_FALSE(QSystem::instance()->isNetworkAvailable());
    EXPECT_FALSE(ServerConfigManager::HaveServerTime());
    EXPECT_FALSE(GPGSManager::isSignedIn());
    // The callback still has to come, with a failure, so that a caller isn't left waiting.
    EXPECT_EQ(Outcome(QClient::SaveUserData), QClient::kFailed);
    EventStatusController::GetEventStatus();
    session->frames(3);
    // The check of the events ends as well: it is done, with an empty result.
    EXPECT_TRUE(EventStatusController::IsCheckStatusDone());
    EXPECT_TRUE(EventStatusController::EventStatusDic().empty());
}

TEST_F(Runs, anUploadWithoutASignInSaysSoAndCallsBack) {
    // With no account name the sign-in can't succeed, so the upload below has no one to upload
    // for.
    profile.services.accountName.clear();
    Start();
    EXPECT_EQ(PlayerPrefs::GetInt("GPGSAutoLogin"), 1);
    // Clears popups from the start, so that the message box checked below belongs to the upload.
    PopupController::Instance()->ClearPopup();
    List<int> codes;
    QSystem::instance()->cloud.QuickSaveGameOnCloud(false, [&](int code) { codes.add(code); });
    session->frames(60);
    ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
    QMessageBox::instance()->OnBtnYes();
    // The code arrives after the message is answered, and exactly once.
    EXPECT_EQ(codes, List<int>{QClient::kFailed});
}

class SignIn : public Online {
protected:
    SignIn() {
        Install("{}");
        // The fourth byte of the body holds the command number. The comma notes it first and then
        // returns whatever answer the test has set.
        AnswerWith([this](const WebRequest& request) { return sent.add(request.body[3]), answer; });
        game.state.isGameLogoShowing = false;
    }
    void RunHelper() {
        // Cleared first, so that the list covers this run of the helper alone.
        sent.clear();
        create("Helper")->add<GPGSHelper>();
        session.frames(70);
    }
    List<int> sent;  ///< numbers of the commands
    LocalReply answer;
};

TEST_F(SignIn, uploadsOnlyWhenTheServerSaysItHasNoRecord) {
    // The numbers that the fixture reads from the requests.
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
        // The same answer is given to the backup command, which doesn't accept an empty body as
        // success.
        EXPECT_FALSE(User().isSynchonized) << "the backup was refused";
    }
}

TEST_F(SignIn, endsForGoodWithASignOut) {
    RunHelper();
    GPGSManager::SignOut();
    // A second helper must not sign in again by itself. It also empties the record, so the check
    // at the end covers what follows the sign-out.
    RunHelper();
    EXPECT_FALSE(GPGSManager::isSignedIn() || User().isLoginGoogle);
    // Without a sign-in the callback must not come at all, while SaveUserData below reports its
    // failure.
    GPGSManager::ReportScoreLeaderboard("board", 1, [](GPGSResult) { ADD_FAILURE(); });
    QClient::SaveUserData([&](int ended) { code = ended; });
    session.frames(3);
    EXPECT_EQ(code, QClient::kFailed);
    EXPECT_TRUE(sent.empty()) << "nothing goes out under an empty id";
}

TEST_F(SignIn, achievementsAndScoresNeedIt) {
    GameCenterMng& center = *GameCenterMng::instance();
    List<GPGSResult> results;
    List<std::int64_t> scores;
    // Runs once before and once after the sign-in, so the same calls can be compared in both
    // states.
    const auto report = [&] {
        const auto note = [&](GPGSResult result) { results.add(result); };
        GPGSManager::UnlockAchievement("first", note);
        GPGSManager::IncrementAchievement("many", 3, note);
        GPGSManager::ReportScoreLeaderboard("missions", 7, note);
        center.UpdateScore(9);
        center.SubmitAchievement(150, "capped");
        GPGSManager::LoadMetaDataLeaderBoard("missions",
                                             [&](const List<std::int64_t>& all) { scores = all; });
        EXPECT_EQ(center.GetAchievementProgress("first"), -1) << "not loaded yet";
        session.frames(2);
    };
    report();
    EXPECT_TRUE(results.empty() && scores.empty());

    // This sign-in happens by itself; the callback is reserved for one the player asks for.
    center.Init([](bool) { ADD_FAILURE() << "nobody has asked by hand"; });
    session.frames(2);
    report();
    // Three calls pass the note callback, and each succeeds once. Nothing from the first round is
    // delivered late.
    EXPECT_EQ(results, List<GPGSResult>::filled(3, GPGSResult::SUCCESS));
    // Scores 7 and 9 went to the board, and one entry of 9 is left.
    EXPECT_EQ(scores, List<std::int64_t>{9});
    EXPECT_EQ(center.GetAchievementProgress("first"), 100);
    // Submitted as 150 and held at 100.
    EXPECT_EQ(center.GetAchievementProgress("capped"), 100);
}

TEST_F(SignIn, leavesTheBackupOfAnotherAccountAlone) {
    // The save belongs to another account than the one signing in and claims to be in step with
    // its backup. That claim has to be withdrawn, or the next upload would replace a foreign
    // record.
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
    // None of the three bodies carries a complete object to restore. Each has to fail before local
    // data is touched, which the "kept" entry shows.
    for (const char* body : {"\x08\x01", "\x08\x01\x12\x02{\"", "\x08\x01\x12\x02[]"}) {
        answer.body = body;
        // Reset in each round, so that a callback that doesn't come can't pass with the code of
        // the round before.
        code = 0;
        QClient::LoadUserData([&](int ended) { code = ended; });
        session.frames(3);
        EXPECT_EQ(code, QClient::kFailed);
        EXPECT_EQ(PlayerPrefs::GetInt("kept"), 1);
    }
}

}  // namespace
