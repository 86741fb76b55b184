/*
 * Checks what is remembered of the player's record in the cloud, and that the question about
 * loading it cannot block the tutorial. Answers are passed straight to the handler, so no server
 * is needed.
 */
#include "core/system/CloudSync.h"
#include "net/QClient.h"
#include "net/commands/ServerCommands.h"
#include "tests/data/PlayerTest.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace {

using namespace QProject;

class CloudSync : public PlayerTest {};

TEST_F(CloudSync, tellsWhatTheServerKeeps) {
    // The money arrives as text, and 34500000000 does not fit into 32 bits. A failed call, a
    // return code of 0 or unreadable data gives -1; as the first case has set real amounts, this
    // also shows that old ones are wiped.
    const struct {
        int code, retCode;
        const char* data;
        std::int64_t gold, cash;
    } cases[] = {
        {QClient::kSuccess, 1, R"({"PayMoney":"12","GameMoney":"34500000000"})", 12, 34500000000},
        {QClient::kSuccess, 1, "no record", -1, -1},
        {QClient::kSuccess, 0, "", -1, -1},
        {QClient::kFailed, 1, R"({"PayMoney":"12"})", -1, -1},
    };
    for (const auto& [code, retCode, data, gold, cash] : cases) {
        system->cloud.HandleResponseAskUserData(code, {retCode, data});
        EXPECT_EQ(system->features.crtGoldOnCloud, gold) << data;
        EXPECT_EQ(system->features.crtCashOnCloud, cash) << data;
        // Power is missing from the good answer, yet it must not be -1 there.
        EXPECT_EQ(system->features.crtPowerOnCloud == -1, gold == -1) << data;
    }
}

TEST_F(CloudSync, theQuestionInTheTutorialHoldsNothingUpForGood) {
    const auto ask = [&] {
        // The flag is raised before each question, and the frames give the box time to open.
        system->features.askLoadDataWhenDoneTutorial = true;
        system->cloud.AskSyncDataAtTutorial();
        session.frames(60);
    };
    ask();
    QMessageBox::instance()->OnBtnBack();  // closed without an answer
    EXPECT_EQ(PlayerPrefs::GetInt("SynDataAsk"), 1);

    ask();
    QMessageBox::instance()->OnBtnYes();  // but there is no network
    EXPECT_FALSE(QTutorialManager::callLoadGameFromTutorial());
}

}  // namespace
