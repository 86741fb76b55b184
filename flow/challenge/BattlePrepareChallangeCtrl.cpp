/*
 * Adds the mission's cash to the challenge switch. The base class calls Reset, OnChoice and Hide
 * at its own moments, and all three end in ShowCash, which either writes the amount at once or
 * lets it run from newCash to oldCash. oldCash is the memory between calls: it is filled when a
 * battle's pay is written, so the first call cannot animate.
 */
#include "flow/challenge/BattlePrepareChallangeCtrl.h"

#include "battle/hud/Shown.h"
#include "config/missions/ConfigBattle.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/challenge/ChallengeHints.h"
#include "flow/challenge/ChallengeSwitches.h"

namespace QProject {

void BattlePrepareChallangeCtrl::Setup() {
    checkMark->setActive(QSystem::instance()->features.IsUseNewChallengeMode);
}

void BattlePrepareChallangeCtrl::Reset(const Shared<BattleConfig>& config) {
    // The config must be stored first, as ShowCash reads the pay from it.
    _config = config;
    ShowCash(false);
}

void BattlePrepareChallangeCtrl::Hide() {
    ChallengeSwitch::Hide();
    ShowCash(true);
}

bool BattlePrepareChallangeCtrl::MayShow() const {
    return !ChallengeSwitches::Get().IsABTestChallengeModeV3;
}

bool BattlePrepareChallangeCtrl::IsInUse() const {
    // OnChange in the base class asks this, so the check mark also depends on the gun that is
    // equipped.
    return ChallengeSwitch::IsInUse() && ChallengeSwitches::Get().IfChallengeModeAvailableByEquipGun;
}

void BattlePrepareChallangeCtrl::OnChoice(bool isClick) {
    // The cash is written anew only when the mode goes off; a click may animate it, a restored
    // choice does not ask for that.
    if (!useChallengeValue) ShowCash(isClick);
}

void BattlePrepareChallangeCtrl::AnnounceStrongerGun() {
    constexpr int kTextEquipped = 5833;
    // The first place that is set wins, and the switch itself serves when neither is.
    const Handle<SceneObject> chosen =
        showPowerGunTextPosition ? showPowerGunTextPosition : showPowerGunTextPos;
    ShowNotice(format(QUtil::GetString(kTextEquipped), ChallengeColored(kTextStrongerGun)),
               (chosen ? *chosen : object()).position() + Vector3{0.5f, 0, 0});
}

void BattlePrepareChallangeCtrl::ShowCash(bool mayCountDown) {
    if (!QSystem::IsChallengeModeV2() || !cashLbl) return;
    QSystem& system = *QSystem::instance();
    // A tween still running would go on overwriting the text that is written below.
    cashTween.stop();
    // Compares formatted texts, because the label is the only record of what is on screen.
    const bool hasChanged = oldCash && cashLbl->text() != QUtil::GetStringFormatNum(*oldCash);
    if (oldCash && system.MissionTypeChallangeMode() && ((mayCountDown && hasChanged) || useUpAnim)) {
        const auto show = [this](double cash) { cashLbl->setText(QUtil::GetStringFormatNum(int(cash))); };
        cashTween = tweenBetween(Handle<Object>(cashLbl), double(newCash), double(*oldCash), 1, show)
                        .onComplete([this] { useUpAnim = false; });
        // The booster's line keeps its last text here, since only the direct way below rewrites
        // it.
        return;
    }
    const MissionType mode = system.missiontype();
    int cash = 0;
    if (mode == MissionType::FarmMode) {
        cash = FarmModeManager::CashTimes(FarmModeManager::FARMMODE_REWARD_MULTIPLY_BASE);
    } else if (const auto battle =
                   _config ? _config : system.GetConfigByID(system.GetCurMissionSelect().battleInfoID)) {
        // Only a battle's pay is remembered; the farm mode leaves oldCash alone, and without a
        // battle the cash stays 0.
        oldCash = cash = battle->gamemoney;
    }
    cashLbl->setText(QUtil::GetStringFormatNum(cash));

    const Booster* booster = system.userData.BoosterManager.DicBooster().find(BoosterType::Cash);
    const bool takesBooster = mode == MissionType::Normal || mode == MissionType::EventShortTime;
    // The fraction is cut off: a booster value of 0.25 on 250 cash gives 62.5 and shows +62.
    const int more =
        takesBooster && booster && booster->RemainItems >= 1 ? int(booster->Value * float(cash)) : 0;
    SetShown(txtCashBonusByBooster, more > 0);
    txtCashBonusByBooster->setText(format("+{0}", QUtil::GetStringFormatNum(more)));
}

DESCRIBE(BattlePrepareChallangeCtrl, ChallengeSwitch) {
    FIELDS(cashLbl, txtCashBonusByBooster, showPowerGunTextPos);
}

}  // namespace QProject
