/*
 * Builds the data of card boxes from config rows, raid boss milestones or plain card rewards, and
 * works out how many cards a box holds. Boxes from a row go through BoxOfRow, which copies rates
 * and raises the certain cards with the level. Raid boss and reward boxes have no row, so their
 * contents are entirely certain cards, put in by FillWithCertainCards. The makers return a new box
 * and leave the shared Opening alone. CalculateTotalCard does read the box in hand there when it
 * gets no box id.
 */
#include "meta/gifts/BoxGachaManager.h"

#include <cmath>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/events/LiveOpsTables.h"
#include "config/events/ShortTimeEventTables.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/Query.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

namespace {

// The amount is multiplied first, so the box already holds the final count and nothing needs to
// scale it again when it opens.
Shared<BoxItemData> CardsOfEvent(CardRarity rarity, int amount) {
    return BoxGachaManager::GenerateCardReward(
        int(rarity), EventShortTimeController::GetMilestoneRewardMultipliedCardCount(amount),
        BoxEarnLocation::EVENTSHORTTIME);
}

/// A box that holds nothing but these.
void FillWithCertainCards(BoxItemData& box, int common, int uncommon, int rare, int legendary) {
    // Expects a new box, because totalCard is added to and not set. The rarity serves as the index
    // into the four counts, so their order must follow the values 0 to 3. Each count goes both
    // into the guarantee field and into dicGuarantee, which GetCardRarity reads. The rates stay 0.
    for (const CardRarity rarity : BoxItemData::kRarities) {
        const int count = std::array{common, uncommon, rare, legendary}[std::size_t(rarity)];
        box.Guarantee(rarity) = count;
        box.dicGuarantee.set(rarity, count);
        box.totalCard += count;
    }
}

}  // namespace

BoxGachaManager::Opening& BoxGachaManager::opening() {
    return sessionState<Opening>();
}

Shared<BoxItemData> BoxGachaManager::GenerateNewBoxData(int boxId, BoxEarnLocation location,
                                                        int playerLevel) {
    // The row is used without a check, so boxId must be one that the table of the present space
    // has.
    const auto row = Tables().ConfigBoxDetail()->GetRecordById(boxId);
    return BoxOfRow(*row, location, playerLevel);
}

Shared<BoxItemData> BoxGachaManager::GenerateNewBoxDataMainMission(int boxId, BoxEarnLocation location,
                                                                   int playerLevel) {
    const auto row = Tables().ConfigBoxMainMission()->GetRecordById(boxId);
    return BoxOfRow(*row, location, playerLevel);
}

Shared<BoxItemData> BoxGachaManager::GenerateFreeBox() {
    // The count of opened free boxes runs from 0 to 5, so at 5 the next one is the sixth and
    // becomes UPPER. A free box must also be in stock: with none left the next box is one for an
    // ad, which does not advance the cycle, and it stays LOOT.
    const bool endsCycle = TotalFreeBoxOpen() >= kFreeBoxCycle - 1 && CurrentFreeBox() > 0;
    const auto row =
        Tables().ConfigBoxDetail()->GetRecordByBoxType(endsCycle ? BoxType::UPPER : BoxType::LOOT);
    return BoxOfRow(*row, BoxEarnLocation::SHOP, 0);
}

Shared<BoxItemData> BoxGachaManager::BoxOfRow(const ConfigBoxDetailRecord& row, BoxEarnLocation location,
                                              int playerLevel) {
    const auto box = Shared<BoxItemData>::make();
    box->boxId = row.id;
    box->boxType = row.BoxType;
    box->boxEarnLocation = location;
    box->boxPrice = box->realPrice = row.realPrice;
    int textId = 0;
    // A name that parses as a number is the id of a text and is looked up; any other name is shown
    // as it stands.
    box->boxName = tryParse(row.boxName, textId) ? QUtil::GetString(textId) : row.boxName;
    box->boxImage = row.boxImage;
    box->backGroundImage = row.backGroundImage;
    box->totalCard = row.totalCard;
    box->commonRate = row.commonRate;
    box->unCommonRate = row.uncommonRate;
    box->rareRate = row.rareRate;
    box->legendaryRate = row.legendaryRate;

    // A level of at least 1 from the caller wins. Otherwise the level of the normal game is taken,
    // even in the event space, and the level of the present space serves when that one is below 1.
    const int level = playerLevel >= 1          ? playerLevel
                      : playerGachaLevel() >= 1 ? playerGachaLevel()
                                                : PlayerGachaLevel();
    const auto stats = Tables().configBoxBaseStats()->GetFirstRecord();
    // Adds one certain card for every full levelsPerCard levels, by integer division: base 1, 10
    // levels per card and level 25 give 1 + 2 = 3. A base of 0 stays 0 at any level, so a box does
    // not gain a rarity that its row leaves out. A levelsPerCard of 0 turns the growth off and
    // keeps it from being a divisor.
    const auto guarantee = [&](CardRarity rarity, int base, int levelsPerCard) {
        const bool grows = row.totalRatio > 0 && base > 0 && levelsPerCard != 0;
        box->Guarantee(rarity) = base + (grows ? level / levelsPerCard : 0);
        box->dicGuarantee.set(rarity, box->Guarantee(rarity));
    };
    guarantee(CardRarity::Uncommon, row.uncommonBase, stats->uncommonIncreaseLoop);
    guarantee(CardRarity::Rare, row.rareBase, stats->rareIncreaseLoop);
    guarantee(CardRarity::Legendary, row.legendaryBase, stats->legendaryIncreaseLoop);
    return box;
}

Shared<BoxItemData> BoxGachaManager::GenerateNewRaidBoss_BoxData(bool getCurrentMileStone) {
    constexpr int kCommonInAnyCase = 2;
    const int milestone = getCurrentMileStone ? RaidBossManager_QV2::GetMileStoneCurrentBoss()
                                              : RaidBossManager_QV2::bossMilestone_inBattle();
    // The rate is the number of milestones that one card takes. Milestones count from 0 here,
    // hence the 1 added: milestone 4 at 2.5 per card gives 5 / 2.5 = 2 cards. A rate of 0 or less
    // gives none instead of a division by zero.
    const auto cards = [milestone](float milestonesPerCard) {
        return milestonesPerCard > 0 ? int(std::floor(float(milestone + 1) / milestonesPerCard)) : 0;
    };
    const Shared<ConfigRewardScaleRaidBossRecord> scale = RaidBossManager_QV2::GetRaidBossRewardScale();
    const auto box = Shared<BoxItemData>::make();
    box->boxType = BoxType::RAID_BOX_BASIC;
    box->boxEarnLocation = BoxEarnLocation::RAIDBOSS;
    // Only the picture comes from the table; boxId stays 0, and the cards come from the scale of
    // the boss.
    box->boxImage = Tables().ConfigBoxDetail()->GetRecordByBoxType(box->boxType)->boxImage;
    FillWithCertainCards(*box, cards(scale->commonRate) + kCommonInAnyCase, cards(scale->uncommonRate),
                         cards(scale->rareRate), cards(scale->legendaryRate));
    return box;
}

// Puts the whole amount on the rarity whose number is rewardId and 0 on the others. With rewardId
// 2 and amount 5, that is 5 rare cards and nothing else.
Shared<BoxItemData> BoxGachaManager::GenerateCardReward(int rewardId, int amount, BoxEarnLocation location) {
    const auto cards = [=](CardRarity rarity) { return int(rarity) == rewardId ? amount : 0; };
    const auto box = Shared<BoxItemData>::make();
    box->boxType = BoxType::CARD_TYPE;
    box->boxEarnLocation = location;
    box->boxImage = QUtil::GetCardInfoImage(CardRarity(rewardId));
    FillWithCertainCards(*box, cards(CardRarity::Common), cards(CardRarity::Uncommon),
                         cards(CardRarity::Rare), cards(CardRarity::Legendary));
    box->totalCard = amount;  // also for a rarity that no card has
    return box;
}

Shared<BoxItemData> BoxGachaManager::GenerateNewEventShortTimeCardReward_BoxData(
    const ConfigEventShortTimeMilestoneRecord& row) {
    return CardsOfEvent(CardRarity(row.RewardID), row.Amount);
}
// The rows of this and the next two overloads name the rarity in Val, which has to be converted,
// while a milestone row holds its number in RewardID.
Shared<BoxItemData> BoxGachaManager::GenerateNewEventShortTimeCardReward_BoxData(
    const ConfigELOLuckyWheelDetailRecord& row) {
    return CardsOfEvent(Query::ToEnum<CardRarity>(row.Val), row.Amount);
}
Shared<BoxItemData> BoxGachaManager::GenerateNewEventShortTimeCardReward_BoxData(
    const ConfigGoldenFortuneDetailRecord& row) {
    return CardsOfEvent(Query::ToEnum<CardRarity>(row.Val), row.Amount);
}
Shared<BoxItemData> BoxGachaManager::GenerateNewEventShortTimeCardReward_BoxData(
    const ConfigELOStepUpPurchaseItemDetailRecord& row) {
    return CardsOfEvent(Query::ToEnum<CardRarity>(row.Val), row.Amount);
}

int BoxGachaManager::CalculateTotalCard(int boxId, int playerGachaLevel, std::optional<bool> inEvent) {
    // Without a row the count was fixed when the box was made, so it is read from the box in hand,
    // which must be set by then.
    if (boxId <= 0) return opening().curBoxData->totalCard;
    const bool isEvent = inEvent.value_or(EventShortTimeController::IsInSpecialSpace());
    const auto boxes =
        isEvent ? Tables().Held<ConfigBoxDetail>("EST_ConfigBoxDetail") : Tables().configBoxDetail();
    const auto stats =
        isEvent ? Tables().Held<ConfigBoxBaseStats>("EST_ConfigBoxBaseStats") : Tables().configBoxBaseStats();
    const int own = isEvent ? EST_playerGachaLevel() : BoxGachaManager::playerGachaLevel();
    const auto row = boxes->GetRecordById(boxId);
    const auto base = stats->GetFirstRecord();
    // Divides as float, so a part of a loop counts too: level 15 with a totalIncreaseLoop of 10 is
    // 1.5 loops.
    const float loops = float(playerGachaLevel > 0 ? playerGachaLevel : own) / float(base->totalIncreaseLoop);
    // The sum is rounded down once, at the end. With totalRatio 2, startAmount 10, 1.5 loops and
    // baseNumber 2 it is 20 + 1.5, so 21 cards.
    return toInt(std::floor(row->totalRatio * float(base->startAmount) +
                            row->totalRatio * loops / float(row->baseNumber)));
}

int BoxGachaManager::GetMultipliedCardCount(int card, int boxLevel, bool isInEST) {
    const auto table = isInEST ? Tables().EST_ConfigCardByProgressionGachaBox()
                               : Tables().Base_ConfigCardByProgressionGachaBox();
    const auto row = table->GetConfigByBoxLevel(boxLevel);
    // A box level without a row leaves the count as it is. Otherwise the product is rounded to a
    // whole card: 7 cards at 1.25 are 8.75, so 9.
    return row ? toInt(roundEven(float(card) * row->cardMultiplier)) : card;
}

// For the types ruled out here StartGacha draws the totalCard stored in the box instead of
// computing it from a row.
bool BoxGachaManager::BoxDependOnRatio(BoxType boxType) {
    return boxType != BoxType::NONE && boxType != BoxType::RAID_BOX_BASIC && boxType != BoxType::CARD_TYPE &&
           boxType != BoxType::EVENT_BOX_BASIC;
}

}  // namespace QProject
