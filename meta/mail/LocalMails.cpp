/*
 * Builds the welcome mail and the compensation mail from stored marks rather than from a stored
 * mail. Creation time and read mark lie in PlayerPrefs, the claim flags in the user's data. The
 * compensation's cash is estimated from the gap between the player's power and that asked by the
 * next battle, priced in levels, guns and ranks, and is then kept. Filling starts by emptying the
 * mailbox, so mails from the server have to be added after it.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigLoopMission.h"
#include "config/progression/ConfigRankUp.h"
#include "config/weapons/ConfigUpgradeDPS.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/time/Clock.h"
#include "meta/mail/MailBoxController.h"
#include "net/functions/ServiceRecords.h"

namespace QProject {

// The two mails that the game writes itself.

namespace {

constexpr const char* kSupportAddress = "support@tessaline.example";

/// Without its text and rewards. None when it was claimed and is older than three days.
MailBoxController::Mail BeginOwnMail(int id, const char* createKey, const char* readKey, bool isClaimed,
                                     std::string title) {
    constexpr double kDaysKept = 3;
    // Written once and reused afterwards, so the mail keeps its date and its place in the sorted
    // list although it is built anew.
    if (!PlayerPrefs::HasKey(createKey)) PlayerPrefs::SetLong(createKey, Timestamp::Now()._seconds);
    const Timestamp created{PlayerPrefs::GetLong(createKey)};
    // Age counts from creation, not from the claim: a mail claimed on its fifth day is left out at
    // the next filling, while an unclaimed one stays however old it is.
    if (isClaimed && (clock().now() - created.GetDate()).totalDays() > kDaysKept) return nullptr;
    const char* status = isClaimed ? "Collected" : PlayerPrefs::HasKey(readKey) ? "Readed" : "Unread";
    // The empty database id marks it as the game's own: PushToMailbox compares no duplicates for
    // it, and IsOwnMail requires it.
    return MailBoxController::CreateMail(id, "", status, std::move(title), "", "", {}, {}, created, {});
}

// Both ends are included, and a range that ends before it starts costs nothing. Each rank costs
// A·r² + B·r + C: with A 2, B 3 and C 5, rank 4 costs 32 + 12 + 5 = 49. A rank without a row adds
// nothing.
std::int64_t CostOfRanks(int first, int last) {
    std::int64_t cost = 0;
    for (int rank = first; rank <= last; ++rank) {
        const float r = float(rank);
        if (const auto row = Tables().configRankUp()->GetConfigByUserRank(rank))
            cost += toLong(row->C + (row->A * r * r + row->B * r));
    }
    return cost;
}

// The first level is the one after the player's own, as that one is already paid for. A level
// missing in the table is free.
std::int64_t CostOfLevels(int first, int last) {
    std::int64_t cost = 0;
    for (int level = first; level <= last; ++level) {
        if (const auto row = Tables().configUpgradeDPS()->GetConfigByLevel(level)) cost += row->price;
    }
    return cost;
}

/// Of the first guns that the player lacks.
std::int64_t CostOfGuns(int count) {
    std::int64_t cost = 0;
    for (const Shared<ItemConfig>& gun : Tables().configItem()->GetAllConfig()) {
        // `count` falls only for guns that are lacking, thanks to the order of the test. With a
        // count of 2 and the first, third and fourth gun lacking, the first and third are paid.
        // Zero or a negative count pays for none.
        if (!User().Inventory().contains(gun->idItem) && count-- > 0) cost += gun->price;
    }
    return cost;
}

double PowerOfNextBattle() {
    const int next = User().BattleCompletedVal().GetBattlesUnCompleted(1).first();
    const auto battle = Tables().configBattle()->GetConfigByID(next, false, MissionType::Normal);
    // Zero is never above the player's power, so a battle without a row leads to no cash.
    if (!battle) return 0;
    const bool isListed =
        battle->battleInfoID < Tables().ConfigLoopMission()->records.first()->CheckpointMission;
    return isListed ? battle->suggestGunPower : battle->SuggestPower;
}

/// What it costs to make the player's power so many times as great.
std::int64_t CostOfGrowth(double ratio) {
    constexpr int kLastLevel = 170, kLevelsPerGun = 10;
    constexpr double kGainPerLevel = 1.07, kGainPerRank = 1.0276;
    // Solves gain^n = factor for n. Doubling the power takes ln 2 / ln 1.07, about 10 levels, or
    // ln 2 / ln 1.0276, about 25 ranks.
    const auto steps = [](double factor, double gain) { return toInt(std::log(factor) / std::log(gain)); };
    const int level = User().GunLevel(), rank = User().rankLevel;
    // With the levels used up, growth can come from ranks alone, counted on from the player's
    // present one.
    if (level >= kLastLevel) return CostOfRanks(rank + 1, rank + steps(ratio, kGainPerRank));

    const int goal = level + steps(ratio, kGainPerLevel);
    // Levels are paid up to the cap, and what is left of the ratio is paid in ranks from 1. From
    // level 165 with ratio 2 the goal is about 175: levels 166 to 170 give 1.07^5, about 1.40, and
    // the remaining 1.43 takes about 13 ranks.
    std::int64_t cost = CostOfLevels(level + 1, std::min(goal, kLastLevel));
    if (goal > kLastLevel)
        cost += CostOfRanks(1, steps(ratio / std::pow(kGainPerLevel, kLastLevel - level), kGainPerRank));
    // Rounded up to whole guns, then capped: goal 43 needs 50 levels. If the guns owned open 30,
    // two more are priced; if they open 60, the count is negative and CostOfGuns returns 0.
    const int needed = std::min((goal + kLevelsPerGun - 1) / kLevelsPerGun * kLevelsPerGun, kLastLevel);
    const int opened = User().Inventory().size() * GunSystem::Instance()->NumberGunUpgradeAvailablePerGun();
    return cost + CostOfGuns((needed - opened) / kLevelsPerGun);
}

}  // namespace

void MailBoxController::FirstInitMailData() {
    Instance()._mailDatas.clear();
    // Both results are taken before they are joined; calling the functions inside the `||` would
    // skip the second mail whenever the first was inserted.
    const bool hasWelcome = InsertWelcomeMail();
    const bool hasCompensation = InsertCompensationMailNewVersion72();
    if (hasWelcome || hasCompensation) QSystem::instance()->SaveGameLocal();
    RefreshMailCounter();
}

bool MailBoxController::InsertWelcomeMail() {
    constexpr int kGold = 10;
    const Mail mail = BeginOwnMail(kWelcomeMail, welcome_mail_create_key, welcome_mail_readstatus_key,
                                   User().IsClaimRewardWelcomeMail,
                                   "★Welcome to the Battlefield – Unleash The Zombie Mayhem!★");
    if (!mail) return false;
    mail->content = format(
        "Dear Survivors,\n\nStep into the game, your gateway to the zombie apocalypse\nGear up for intense "
        "battles, strategic warfare, and a relentless fight for survival\n\nAny questions or issues? Reach "
        "out to us at <color=#ff8533>{0}</color>\nWe're here to ensure your zombie-slaying experience is "
        "top-notch!\n\nLet the games begin!",
        kSupportAddress);
    // Ids and amounts belong together by position, here and in the other mail; KindOf reads "1" as
    // gold and "0" as cash.
    mail->listRewardIds = {"1"};
    mail->listRewardAmount = {kGold};
    PushToMailbox(mail);
    return true;
}

bool MailBoxController::InsertCompensationMailNewVersion72() {
    constexpr int kLastOldVersion = 71, kGold = 1200;
    // The demand for some firepower also protects the estimate, which divides by it.
    if (User().newUserVersion > kLastOldVersion || GunSystem::Instance()->GetFirePowerUI() <= 0) return false;
    const Mail mail = BeginOwnMail(
        kCompensationMail, compensation_mail_create_key, compensation_mail_readstatus_key,
        User().IsClaimRewardCompensationMailNewVersion72, "Important Update Notice and Compensation!");
    if (!mail) return false;
    mail->content = format(
        "Dear Survivors,\n\nWe hope this message finds you well and that you are continuing to enjoy your "
        "time in our game.\n\nWith the release of our latest update, we have introduced significant "
        "balancing changes to the system, including adjustments to power mechanics. These changes are "
        "designed to enhance overall gameplay balance and ensure a fair experience for all players. However, "
        "we understand that such adjustments may cause some frustration, especially if they affect your "
        "current strategies or progress.\n\nTo show our appreciation for your continued support and "
        "understanding, we are offering the following resources as compensation.\n\nWe deeply value your "
        "dedication and feedback as we work to make the game an even better experience. Thank you for "
        "standing with us through these changes and for being an essential part of our community.\n\nIf you "
        "have any questions or concerns, our support team is always here to help. You can reach us at "
        "{0}.\n\nThank you for your understanding and continued support.\n\nStay strong and keep "
        "fighting!\n\nWarm regards,\nThe Development Team.",
        kSupportAddress);
    mail->listRewardIds = {"1", "0"};
    mail->listRewardAmount = {kGold, toInt(double(CalculateCompensationCashNewVersion72()))};
    PushToMailbox(mail);
    return true;
}

std::int64_t MailBoxController::CalculateCompensationCashNewVersion72() {
    // The first result stands, zero included. The mail is rebuilt at each filling, and without
    // this its cash would change as the player grows or moves on to another battle.
    if (PlayerPrefs::HasKey(compensation_mail_reward_cash))
        return toLong(PlayerPrefs::GetFloat(compensation_mail_reward_cash));
    const double owned = GunSystem::Instance()->GetFirePowerUI(), asked = PowerOfNextBattle();
    const std::int64_t cash = asked > owned ? CostOfGrowth(asked / owned) : 0;
    PlayerPrefs::SetFloat(compensation_mail_reward_cash, float(cash));
    return cash;
}

}  // namespace QProject
