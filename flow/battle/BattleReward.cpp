/*
 * Works out what a finished battle pays and hands it over at once. Grant picks the base pay by
 * mode and outcome, adds the gifts, cuts the sum to the share kept after a loss, and only then
 * applies bonuses and pays. LostNow measures how far a lost battle went, and ConsolationCash turns
 * that into cash. The returned BattleReward tells what was given, so a caller must not pay it out
 * again, and Grant must run once for a battle.
 */
#include "flow/battle/BattleReward.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/missions/ConfigBattle.h"
#include "config/passes/ConfigBulletRushBoostBonus.h"
#include "config/progression/ConfigMedal.h"
#include "config/rewards/ConfigGiftReward.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "data/weapons/Armour.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/tower/TowerNode.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/skins/MedalSystemHelper.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

// Used for the box of a won short event, the only box here that is made from a fixed number.
constexpr int kEventBox = 11;  ///< in the table of boxes

/// Who holds out gets something, however few zombies fell: a part of the mission's pay by the seconds.
float PartForTime(int seconds) {
    static constexpr std::pair<int, float> kParts[] = {{120, 0.5f}, {105, 0.45f}, {90, 0.4f},  {75, 0.3f},
                                                       {60, 0.25f}, {45, 0.2f},   {30, 0.15f}, {15, 0.1f}};
    // Goes from the longest time down and takes the first that fits, so the order of the table
    // matters: 100 seconds miss 120 and 105 and get 0.4 from 90. Less than 15 seconds give 0.
    for (const auto& [from, part] : kParts) {
        if (seconds >= from) return part;
    }
    return 0;
}

TradeFeature PlaceOf(MissionType mode) {
    switch (mode) {
        case MissionType::RaidBoss:
        case MissionType::RaidBoss_QV2:
            return TradeFeature::EndBattle_RaidBoss;
        case MissionType::Extreme:
            return TradeFeature::EndBattle_Tower;
        default:
            return TradeFeature::EndBattle;
    }
}

CardStat CashCardOf(MissionType mode) {
    return mode == MissionType::Extreme        ? CardStat::CashInTower
           : mode == MissionType::RaidBoss_QV2 ? CardStat::CashInBoss
                                               : CardStat::CashInMainMission;
}

/// What the player's things add to the cash of a battle.
int WithBonuses(int cash, QSystem& system) {
    const MissionType mode = system.missiontype();
    int total = 0;
    if (mode == MissionType::FarmMode) {
        // Sets cash as well as total, so that the booster below works on the multiplied amount.
        // Skins, cards and medals add nothing in this mode.
        total = cash = int(roundEven(FarmModeManager::FARMMODE_REWARD_MULTIPLY() * float(cash)));
    } else {
        // The skin's result is the starting total, and cash itself isn't added again. Cards and
        // medals are reckoned from the plain cash, not from each other: 1000 with a factor of 1.1,
        // a card giving 50 and a medal of 0.05 make 1100 + 50 + 50 = 1200.
        total = int(system.skins.GetCashBuffBySkin() * float(cash));
        total += int(CardSystemController::ActiveCard(CashCardOf(mode), cash));
        total += int(MedalSystemHelper::GetBuffByType(MedalBuff::CASH_REWARD) * cash);
    }

    BoosterManager& boosters = system.userData.BoosterManager;
    Booster* booster = boosters.DicBooster().find(BoosterType::Cash);
    // Uses up one booster for each battle that pays cash, and saves the new count. Its part too
    // comes from cash and not from the total so far. Grant doesn't call this when no cash is kept,
    // so such a battle costs no booster.
    if (booster && booster->RemainItems > 0) {
        total += int(booster->Value * float(cash));
        booster->RemainItems -= 1;
        boosters.Save();
    }
    return total;
}

/// A gun that the player doesn't have, or a skin.
void GiveSkin(const std::string& key, QSystem& system) {
    const SkinKeyParts parts(key);
    if (!parts.gun.empty()) system.skins.UnlockGunSkinOnly(parts.gun, parts.skin.value_or(0), true);
    // A key with a skin part, as AK47_3, is done after the unlocking above. One without is looked
    // up as the name of a gun, and a name that the table doesn't know gives no gun.
    const auto gun = parts.skin ? nullptr : Tables().configItem()->GetConfigByName(key, true);
    if (!gun) return;
    constexpr int kClipsWithGun = 10;
    system.guns.InventoryUpdate(gun->idItem, system.userData.GunLevel(), true);
    // A new gun comes with ammunition: a clip of 30 gives 300 bullets.
    system.armour.AddBulletGun(gun->idItem, kClipsWithGun * gun->clipSize());
}

/// After a loss the player keeps a share.
int Kept(int amount, bool isWon, QSystem& system) {
    if (isWon) return amount;
    constexpr int kWhole = 100;
    if (system.missiontype() == MissionType::Extreme) return 0;
    // Multiplied in 64 bits, as 50,000,000 times 50 percent passes the range of int before the
    // division. The fraction is dropped: 30 percent of 999 is 299. A lost tower floor has returned
    // 0 before this.
    return int(std::int64_t(amount) * system.features.percentLoseReward / kWhole);
}

}  // namespace

LostBattle BattleReward::LostNow() {
    const QSystem& system = *QSystem::instance();
    const Handle<Gameplay> battle = Gameplay::instance();
    LostBattle lost;
    lost.seconds = system.state.battleDuration;
    lost.hasFallen = system.state.player && system.state.player->isDead();
    lost.reason = reasonOfLoss();
    // A boss comes first: if there is one, its lost health is the measure and the kills don't
    // matter. At 250 of 1000 health left, beaten is 0.75; a total of 0 gives 0 instead of a
    // division by zero.
    if (const Handle<RovivuBase> boss = system.boss()) {
        lost.hasBoss = true;
        lost.beaten = boss->totalHP > 0 ? 1 - boss->curTotalHP() / boss->totalHP : 0;
    } else if (battle && battle->totalRovivu > 0) {
        // The cast comes before the division, which would otherwise be one of integers and give 0
        // for 30 of 120 instead of 0.25.
        lost.beaten = double(ControlResult::rovivuKilled()) / battle->totalRovivu;
    } else {
        lost.hadRovivus = false;
    }
    return lost;
}

// Pays the better of fight and time, not both. For 1000 cash, 0.3 beaten gives 300 and 100 seconds
// give 400, so 400 is paid. A fight is worth at least one percent, here 10; where there was nobody
// to fight, only the time counts.
int BattleReward::ConsolationCash(int cash, const LostBattle& lost) {
    constexpr double kLeast = 0.01;
    const int forFight = lost.hadRovivus ? int(std::max(kLeast, lost.beaten) * cash) : 0;
    const int forTime = int(PartForTime(toInt(roundEven(lost.seconds))) * float(cash));
    return std::max(forFight, forTime);
}

BattleReward BattleReward::Grant(const BattleConfig& battle, bool isWon) {
    QSystem& system = *QSystem::instance();
    const MissionType mode = system.missiontype();
    const bool isEvent = mode == MissionType::EventShortTime, isRaid = mode == MissionType::RaidBoss_QV2;
    int cash = battle.gamemoney, gold = battle.paymoney;
    if (isRaid) {
        // A raid is paid by its own manager, won or lost, in place of the battle's row and the
        // consolation.
        cash = int(RaidBossManager_QV2::CalculateCashReward(false));
    } else if (!isWon) {
        const LostBattle lost = LostNow();
        cash = mode == MissionType::FarmMode ? 0 : ConsolationCash(cash, lost);
        gold = ConsolationGold(gold, lost);
    } else if (mode == MissionType::FarmMode) {
        cash = toInt(cash * FarmModeManager::ShareDestroyed());  // as the HUD has counted it
    }
    if (const Handle<Gameplay> field = Gameplay::instance()) {
        // Gifts are added after the consolation but before Kept, so after a loss the player keeps
        // only a share of them as well.
        cash += field->GetRewardAmount(eTypeLuckyGift::GameMoney);
        gold += field->GetRewardAmount(eTypeLuckyGift::PayMoney);
    }
    for (const auto& gift :
         ConfigManager::instance().configLuckyMissionGift()->GetRandomListLuckyMissionGift()) {
        if (gift->typeGift == eTypeLuckyGift::GameMoney) cash += gift->number;
        if (gift->typeGift == eTypeLuckyGift::PayMoney) gold += gift->number;
    }

    BattleReward reward;
    const TradeFeature place = PlaceOf(mode);
    const TradeOptions options{.itemId = toText(battle.battleInfoID)};
    // Nothing kept means no payment and no bonuses, as after a lost tower floor.
    if (const int kept = Kept(cash, isWon, system); kept > 0) {
        reward.cash = WithBonuses(kept, system);
        if (BattleItemManager::IsBoostFree(BoostType::X2Cash)) {
            const auto rates = ConfigManager::instance().configBulletRushBoostBonus();
            // Reckoned from the cash with its bonuses and kept apart from it: 1200 at a rate of
            // 0.5 adds 600, and 1800 are paid in one go.
            reward.cashByBoost =
                toInt(roundEven(rates->GetBonusRate(BoostType::X2Cash) * float(reward.cash)));
        }
        system.money.AddGameMoneyInvi(reward.cash + reward.cashByBoost, place, options);
    }
    // Events and raids pay no gold, not even what the gifts added above. Gold gets no bonuses in
    // the other modes either.
    if (const int kept = isEvent || isRaid ? 0 : Kept(gold, isWon, system); kept > 0) {
        reward.gold = kept;
        system.money.AddPayMoneyInvi(kept, place, options);
    }
    if (mode == MissionType::Extreme && isWon) {
        reward.skin = TowerGift::Of(battle);
        GiveSkin(reward.skin, system);
        TowerInfoView::FinishFloor();
    }
    // A raid gives its box after a loss too, while the event below gives one only for a win.
    if (isRaid) reward.box = BoxGachaManager::GenerateNewRaidBoss_BoxData(false);
    if (isEvent && isWon)
        reward.box = BoxGachaManager::GenerateNewBoxData(kEventBox, BoxEarnLocation::EVENTSHORTTIME);
    if (reward.box) OwedBoxes::Add(*reward.box);  // in the same save as the cash
    return reward;
}

}  // namespace QProject
