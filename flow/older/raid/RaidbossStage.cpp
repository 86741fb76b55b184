/*
 * Fills the part that the older boss screens share: pictures, notice, ticket count, rules and
 * reward table. Open writes the rules and closes the reward panel, which stays closed until
 * UpdateRewardRatePanel has filled its cells. ShowBoss is handed its boss, but the reward table
 * takes the id from RaidBossController, so selectedBossId has to be set before that call.
 */
#include "flow/older/raid/RaidbossStage.h"

#include "battle/hud/Shown.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/older/raid/RewardRateInfoCtrl.h"
#include "ui/widgets/QImage.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

void RaidbossStage::Open() {
    SetInfoLb();
    modeInfoPanel->setActive(IsFirstTime);
    // Cleared only after the panel has read it, and written only while it is still true, so later
    // openings store nothing.
    if (IsFirstTime) IsFirstTime = false;
    HideRewardInfoPanel();
}

void RaidbossStage::ShowBoss(const RaidbossBossRecord& boss, const std::string& notice) {
    constexpr float kDim = 0.35f;
    // The notice decides everything here: an empty one means a bright boss with buttons, while any
    // text dims the picture to 0.35 and hides them.
    const bool isOpen = notice.empty();
    bossImg->color = isOpen ? Color::white() : Color{kDim, kDim, kDim, 1};
    bossImg->SetSpriteName(boss.mainPicName);
    bossNameImg->SetSpriteName(boss.labelPicName);
    SetShown(noticeTxt, !isOpen);
    noticeTxt->setText(notice);
    btnPanel->setActive(isOpen);
}

void RaidbossStage::UpdateRaidbossTicket() {
    constexpr int kTextTickets = 8051;
    fightTxt->setText(format(QUtil::GetString(kTextTickets), User().GetTotalRaidbossTicket()));
}

void RaidbossStage::SetInfoLb() {
    constexpr const char *kAmber = "FCBF30", *kGreen = "2B9B62", *kRed = "CD5937";
    const auto text = [](int id) { return QUtil::GetString(id); };
    const auto colored = [&](const char* color, int id) { return format("[{0}]{1}[-]", color, text(id)); };
    infoLb->setText(text(8289) + "\n\n" + colored(kAmber, 8290) + ":\n" + text(8291) + "\n" + text(8292) +
                    "\n\n" + colored(kGreen, 8298) + ": " + text(8293) + "\n" + colored(kRed, 8299) + ": " +
                    text(8294) + "\n\n" + colored(kAmber, 8295));
}

void RaidbossStage::UpdateRewardRatePanel(const Shared<ConfigRaidbossReward>& rewards) {
    for (int place = 0; place < kPlaces; ++place) {
        const auto rows = rewards->GetRewards(place, RaidBossController::Instance().selectedBossId);
        for (int i = 0; i < kRewardsOfPlace; ++i) {
            // The list is flat, place after place: place 2 with i = 1 gives cell 2 * 3 + 1 = 7, so
            // nine cells are needed. Places with fewer than three rewards hide their remaining
            // cells.
            RewardRateInfoCtrl& cell = *rewardRateInfoList[place * kRewardsOfPlace + i];
            i < rows.size() ? cell.Show(*rows[i]) : cell.Hide();
        }
    }
    rewardInfoPanel->setActive(true);
}

void RaidbossStage::ShowModeInfoPanel() {
    modeInfoPanel->setActive(true);
}
void RaidbossStage::HideModeInfoPanel() {
    modeInfoPanel->setActive(false);
}
void RaidbossStage::HideRewardInfoPanel() {
    rewardInfoPanel->setActive(false);
}

DESCRIBE(RaidbossStage, Component) {
    FIELDS(bossImg, bossNameImg, noticeTxt, fightTxt, infoLb, btnPanel, rewardInfoPanel, modeInfoPanel,
           rewardRateInfoList);
    OPERATIONS(ShowModeInfoPanel, HideModeInfoPanel, HideRewardInfoPanel);
}

}  // namespace QProject
