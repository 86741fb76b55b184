/*
 * Drives the shared reward dialog through showing and hiding and compares the player's payMoney
 * before and after, to pin down when gifts are paid out and that none is lost or paid twice.
 */
#include "engine/ui/Label.h"
#include "meta/gifts/GiftRewardData.h"
#include "tests/data/PlayerTest.h"
#include "ui/dialogs/QMessageBoxRewardList.h"

namespace {

using namespace QProject;

class RewardList : public PlayerTest {
protected:
    static Shared<GiftRewardData> Reward(GiftRewardType type, int number, const std::string& name = {}) {
        const auto reward = Shared<GiftRewardData>::make();
        reward->RewardType = type;
        reward->number = number;
        reward->strValue = name;
        return reward;
    }
};

TEST_F(RewardList, isPaidOutOnceWhenItCloses) {
    const Handle<QMessageBoxRewardList> list = QMessageBoxRewardList::instance();
    const std::int64_t before = system->userData.payMoney;
    int completed = 0;
    list->OnCompleteClaim = [&] { ++completed; };
    list->Show("Gift", "",
               {Reward(GiftRewardType::PayMoney, 300), nullptr, Reward(GiftRewardType::GunSkin, 2, "AK47")});
    // The null entry is skipped, so three entries give two children, and nothing is paid while the
    // list is open.
    EXPECT_EQ(list->container->childCount(), 2);
    EXPECT_EQ(system->userData.payMoney, before);
    list->Hide();
    // The second Hide must neither pay another 300 nor call OnCompleteClaim again.
    list->Hide();
    session.frames(3);
    EXPECT_EQ(system->userData.payMoney, before + 300);
    EXPECT_EQ(completed, 1);
}

TEST_F(RewardList, losesNothingWhenTheNextOneComes) {
    const Handle<QMessageBoxRewardList> list = QMessageBoxRewardList::instance();
    const std::int64_t before = system->userData.payMoney;
    list->Show("Gift", "", {Reward(GiftRewardType::PayMoney, 100)});
    // The first list is still open and unpaid here, so its 100 must not vanish: 100 + 30 = 130.
    list->Show("Gift", "", {Reward(GiftRewardType::PayMoney, 30)});
    list->Hide();
    EXPECT_EQ(system->userData.payMoney, before + 130);
}

TEST_F(RewardList, saysWhenThereIsNothing) {
    const Handle<QMessageBoxRewardList> list = QMessageBoxRewardList::instance();
    // An empty list turns the caption into an error and writes to the log.
    list->Show("Gift", "Yours", {});
    EXPECT_TRUE(list->txtCaption->text().starts_with("Something went wrong"));
    EXPECT_TRUE(log::theLog().contains("Can't found any reward"));
}

}  // namespace
