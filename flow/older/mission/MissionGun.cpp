// The gun that the older mission panel recommends, and what the mission pays.

#include <algorithm>

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Label.h"
#include "flow/older/mission/ControlMission.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/widgets/QImage.h"
#include "ui/widgets/effects/TextChangeEff.h"

namespace QProject {

namespace {

// True if the gun is in one of the two equipment slots. An empty slot has no entry, so it is
// tested before it is read.
bool IsCarried(int gun) {
    const auto& slots = User().EquipedItems();
    const auto carries = [&](int slot) { return slots.contains(slot) && slots.get(slot) == gun; };
    return carries(DataPlayerDefault::Default_SlotEqui1) || carries(DataPlayerDefault::Default_SlotEqui2);
}

}  // namespace

// --- The gun ----------------------------------------------------------------------------------------------

void ControlMission::Recommend(int gun, int level) {
    // Both values are stored before the button is refreshed, because RefreshBtnRecommend reads
    // them from the members.
    idGunRecommend = gun;
    lvGunRecommend = level;
    UpdateGunStartUI(level);
    const auto row = Tables().configItem()->GetConfigByID(gun);
    // A gun without a row in the item table gets the placeholder picture.
    picGunRecommend->SetSpriteName(row ? row->picName : "Empty");
    RefreshBtnRecommend();
}

void ControlMission::RefreshBtnRecommend() {
    QSystem& system = *QSystem::instance();
    // Starts from the case of a gun the player does not own; each test below changes that or
    // stops. Owned but not carried gives "EQUIP". Carried at level 3 with level 5 wanted gives
    // "UPGRADE", and at level 5 the button gives way to the equipped sign.
    lbGunRecom->setText("CHECK IT");
    ActiveButtonBuy(true);
    if (!system.guns.CheckHaveGun(idGunRecommend)) return;
    if (!IsCarried(idGunRecommend)) return lbGunRecom->setText("EQUIP");
    ActiveButtonBuy(false);
    // While the gun of the challenge mode is carried its level is not compared, so no upgrade is
    // asked for.
    if (system.segments.ChallengeModeActivated() && recommendGunId != -1 && recommendGunId == idGunRecommend)
        return lbGunRecom->setText("EQUIP");
    if (QUtil::GetGunLevel(idGunRecommend) >= lvGunRecommend) return;
    lbGunRecom->setText("UPGRADE");
    ActiveButtonBuy(true);
}

void ControlMission::ActiveButtonBuy(bool isShown) {
    btnBuy->setActive(isShown);
    goEquiped->setActive(!isShown);
}

/// Into a free slot, if there is one.
void ControlMission::OnBuyClick() {
    QSystem& system = *QSystem::instance();
    if (!system.guns.CheckHaveGun(idGunRecommend)) {
        // Closing the panel keeps idGunRecommend, so it can still be used for the shop and for
        // tracking below.
        HideMe();
        GuiManager::ShowWeaponShop(idGunRecommend, false);
        return TrackingManager::RecommendationFollowed("BuyWeapon", std::to_string(idGunRecommend),
                                                       "BattleInfo");
    }
    for (const int slot : {DataPlayerDefault::Default_SlotEqui1, DataPlayerDefault::Default_SlotEqui2}) {
        // The first slot takes precedence when both are free, and the loop ends with it.
        if (!User().EquipedItems().contains(slot)) return system.guns.EquipedItems(slot, idGunRecommend);
    }
    // Reached only with both slots taken. Neither gun is replaced; the button is just brought up
    // to date if the gun is one of the two.
    if (IsCarried(idGunRecommend)) RefreshBtnRecommend();
}

/// From level 4 on one star and the number.
void ControlMission::UpdateGunStartUI(int level) {
    constexpr int kMostStars = 3;
    // Level 2 fills two stars and shows all frames. Level 5 leaves one filled star and its frame,
    // with "X" and "5" beside it.
    const bool isCounted = level > kMostStars;
    // Runs over the filled stars and uses the same index for the frames, so arrStarInactive must
    // be at least as long as arrStarA.
    for (int i = 0; i < arrStarA.size(); ++i) {
        const bool isShown = !isCounted || i == 0;
        arrStarA[i]->setActive(isShown && i < level);
        arrStarInactive[i]->setActive(isShown);
    }
    addStarNum->setText(isCounted ? std::to_string(level) : std::string());
    txtX->setText(isCounted ? "X" : "");
}

// --- The pay ----------------------------------------------------------------------------------------------

void ControlMission::UpdateChallengeUI() {
    QSystem& system = *QSystem::instance();
    // The challenge part may ask for a redraw before a battle was set; the main mission selected
    // in the system then stands in and is kept in _battle.
    if (!_battle)
        _battle = system.missions.GetMainMissionBattleConfigById(system.GetCurMissionSelect().battleInfoID);
    if (!_battle) return;
    cashTween->playBackward();
    goldTween->playBackward();
    lbgoldReward->setText(QUtil::GetStringFormatNum(_battle->paymoney));
    lbcashReward->setText(QUtil::GetStringFormatNum(_battle->gamemoney));
    // A reward of 0 hides both the number and its icon.
    SetShown(lbgoldReward, _battle->paymoney > 0);
    SetShown(goReward->find("goldIcon"), _battle->paymoney > 0);
    SetShown(lbcashReward, _battle->gamemoney > 0);
    SetShown(goReward->find("cashIcon"), _battle->gamemoney > 0);

    // An id of -1 means that the challenge mode suggests no gun for this battle.
    std::tie(recommendGunId, recommendGunLevel) =
        system.segments.GetSuggestGunChallenge(_battle->battleInfoID);
    if (system.segments.ChallengeModeActivated() && recommendGunId != -1) {
        // The gun is already on show, so neither the picture nor the pending change needs an
        // update.
        if (recommendGunId == idGunRecommend) return;
        // Remembered until the player accepts the challenge, when OnClickChallengeAcceptBtn uses
        // it up.
        isChangeGunChallenge = true;
    } else {
        // Falls back to the gun of the battle, so that the two members do not keep an id of -1 for
        // Recommend.
        recommendGunId = _battle->suggestGun;
        recommendGunLevel = _battle->suggestGunLevel;
    }
    Recommend(recommendGunId, recommendGunLevel);
}

void ControlMission::OnClickChallengeAcceptBtn(bool isUsed) {
    // The flag is taken and cleared only when the box is ticked, since the first test ends the
    // expression otherwise. Unticking thus keeps the change pending, and one change is announced
    // once.
    if (!isUsed || !std::exchange(isChangeGunChallenge, false)) return;
    TextChangeEff::Pending().isShowAtPos = true;
    // Half a unit to the right of the gun picture, so the position has to be read when the box is
    // ticked.
    TextChangeEff::Pending().posShow = picGunRecommend->object().position() + Vector3{0.5f, 0, 0};
}

}  // namespace QProject
