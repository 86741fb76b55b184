/*
 * Turns rows of the card tables into what the game asks for: values at a level, description text,
 * unlocked or random cards, and awakening steps. ParseData must have run on a row first, because
 * the lookups compare its enum fields and not the text they were read from. A value goes from the
 * row's parameters through ValueAt to CardFormula, and from there through Fill into a localized
 * text. The player's progress comes in from outside, through CardSystemController and QSystem.
 */
#include "config/cards/ConfigCard.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/cards/CardFormula.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "meta/cards/CardSystemController.h"

namespace QProject {

// The names mirror the enumerators in the header, so a new enumerator has to be added in both
// places.
DESCRIBE_ENUM(CardType, Buff, Power, Mastery);
DESCRIBE_ENUM(CardActiveTime, Always, ActiveAfterReload, ActiveBeforeGetHit, ActiveAfterGetHit,
              ActiveAfterHeadShoot, FirstTimeShoot, ActiveAfterDie, ActiveAfterShootRovivu);
DESCRIBE_ENUM(CardStat, FireRate, Power, ClipSize, CritRate, CashInMainMission, CashInTower, CashInBoss,
              GoldInQuest, Dodged, GravityField, BodyShield, ShieldUp, HealHP, DoubleClipSize,
              DoubleDamageInClipSize, PushNearByRovivuAway, StrikeRandomRovivu, PowerFirstBullet,
              ReflectRovivu, ExplosiveHead, ElectricShot, DoubleCritChangeInClipSize, FireWall, SlowTime,
              IncreaseDamageGun1, IncreaseDamageGun2, IncreaseDamageGun3, IncreaseDamageGun4,
              AddCritDamageInClipSize, Revival, UltraRocket, IceBullet);

DESCRIBE(ConfigCardRecord) {
    // The enum fields and configRarity are left out on purpose: they are no columns, and ParseData
    // derives them from the str fields.
    FIELDS(ID, Name, Image, strCardType, strCardRarity, strCardActiveTime, strCardStat, DescriptionID,
           DescriptionX, calculationX, paramX1, paramX2, paramX3, paramX4, UnitX, RoundX, MaxValueX,
           DescriptionY, calculationY, paramY1, paramY2, paramY3, paramY4, UnitY, RoundY, MaxValueY,
           DescriptionZ, calculationZ, paramZ1, paramZ2, paramZ3, paramZ4, UnitZ, RoundZ, MaxValueZ,
           MissionUnlock, Cooldown);
    // These columns are level caps. An empty one becomes a level so high that growth goes on,
    // while 0 would make every higher level count as level 0.
    whenEmpty("999999999", {"MaxValueX", "MaxValueY", "MaxValueZ"});
}
DESCRIBE(ConfigCardAwakenRecord) {
    FIELDS(IdCard, LvRequire, StrCardStat, DescriptionID, Desc1, Value1, UnitValue1, Desc2, Value2,
           UnitValue2, Desc3, Value3, UnitValue3, Desc4, Value4, UnitValue4);
    // Zero is what Description takes as absent: a DescriptionID of 0 gives no text, and a value of
    // 0 ends the list of values.
    whenEmpty("0",
              {"DescriptionID", "Desc1", "Value1", "Desc2", "Value2", "Desc3", "Value3", "Desc4", "Value4"});
}
DESCRIBE(ConfigCardVideoRecord) {
    FIELDS(ID, Bundle);
}
DESCRIBE(ConfigCardUpgradeRecord) {
    FIELDS(ID, IDCard, Level, ValueX, ValueY, ValueZ, CardNeed, Cash);
}
DESCRIBE(ConfigBoxRecord) {
    FIELDS(ID, Name, Image, Quantity, GuaranteeCommon, GuaranteeUncommon, GuaranteeRare, GuaranteeLegendary,
           RateCommon, RateUncommon, RateRare, RateLegendary);
}
static const RegisterTable<ConfigCard> kConfigCard("ConfigCard");
static const RegisterTable<ConfigCardAwaken> kConfigCardAwaken("ConfigCardAwaken");
static const RegisterTable<ConfigCardVideo> kConfigCardVideo("ConfigCardVideo");
static const RegisterTable<ConfigCardUpgrade> kConfigCardUpgrade("ConfigCardUpgrade");
static const RegisterTable<ConfigBox> kConfigBox("ConfigBox");

// --- Cards ------------------------------------------------------------------------------------------------

void ConfigCardRecord::ParseData() {
    // The enum types are written with QProject:: because the fields of the same names hide them
    // inside the record.
    CardType = Query::ToEnum<QProject::CardType>(strCardType);
    CardRarity = Query::ToEnum<QProject::CardRarity>(strCardRarity);
    CardActiveTime = Query::ToEnum<QProject::CardActiveTime>(strCardActiveTime);
    CardStat = Query::ToEnum<QProject::CardStat>(strCardStat);
    const auto rarities = ConfigManager::instance().ConfigCardRarity();
    // Has to come after CardRarity is parsed, as that is the search key. The power and upgrade
    // getters read through this pointer.
    configRarity = rarities->GetConfig(CardRarity);
}

namespace {

/// Only rarities grow along the sigmoid: a card that names it has no value.
float ValueAt(const CardFormula& formula, int level, int decimals) {
    // The 0 also reaches Fill, which then leaves out this value and the ones after it.
    return formula.name == CardFormula::SIGMOIDLOGISTIC_FORMULA ? 0 : formula.At(level, decimals);
}

}  // namespace

float ConfigCardRecord::GetValueX(int level) const {
    // The braces fill CardFormula by position: name, p1 to p4, then maxLevel. The name is only a
    // view of calculationX, which is fine because the formula doesn't outlive the call.
    return ValueAt({calculationX, paramX1, paramX2, paramX3, paramX4, MaxValueX}, level, RoundX);
}
float ConfigCardRecord::GetValueY(int level) const {
    return ValueAt({calculationY, paramY1, paramY2, paramY3, paramY4, MaxValueY}, level, RoundY);
}
float ConfigCardRecord::GetValueZ(int level) const {
    return ValueAt({calculationZ, paramZ1, paramZ2, paramZ3, paramZ4, MaxValueZ}, level, RoundZ);
}

namespace {

/// Fills in the values up to the first one that the card doesn't have.
std::string Fill(const std::string& text, std::initializer_list<float> values) {
    std::vector<FormatArg> filled;
    for (const float value : values) {
        // Placeholders go by position, so a gap can't be skipped: 12, 0, 5 passes on just 12.
        // Written as a negation so that NaN stops the loop too.
        if (!(value > 0)) break;
        filled.emplace_back(value);
    }
    // Without values the text skips formatting and comes back as it is, placeholders included.
    return filled.empty() ? text : formatList(text, filled.data(), filled.size());
}

}  // namespace

std::string ConfigCard::GetDesc(int cardID, int cardLevel) {
    const Shared<Row> card = ConfigManager::instance().ConfigCard()->GetConfigById(cardID);
    // All three values are worked out here even if Fill then stops at the first.
    return Fill(ResourceStringController::GetLocalizedString(card->DescriptionID, ""),
                {card->GetValueX(cardLevel), card->GetValueY(cardLevel), card->GetValueZ(cardLevel)});
}

ConfigCard::RowList ConfigCard::GetAllUnlockedCard() const {
    RowList unlocked;
    for (const Shared<Row>& card : records) {
        // An empty answer from IsUnlocked means that the card is open; anything in it keeps the
        // card out.
        if (CardSystemController::IsUnlocked(card).empty()) unlocked.add(card);
    }
    return unlocked;
}

Shared<ConfigCardRecord> ConfigCard::GetRandomCardRecordByRarity(CardRarity cardRarity,
                                                                 const RowList& lstCf) {
    const int reached = QSystem::instance()->userData.HighestMissionWonId();
    RowList open;
    for (const Shared<Row>& card : lstCf) {
        // With mission 10 as the highest won, a card with MissionUnlock 10 is open and one with 11
        // isn't.
        if (card->CardRarity == cardRarity && card->MissionUnlock <= reached) open.add(card);
    }
    // When nothing fits, the draw is from the whole list, so the card may then be of another
    // rarity or still locked.
    return sharedRandom().pick(open.empty() ? lstCf : open);
}

// --- Awakening --------------------------------------------------------------------------------------------

void ConfigCardAwakenRecord::ParseData() {
    CardStat = Query::ToEnum<QProject::CardStat>(StrCardStat);
}

std::string ConfigCardAwakenRecord::Description() const {
    if (DescriptionID < 1) return "";
    // Values 10, 0, 5, 0 pass on just the 10.
    return Fill(ResourceStringController::GetLocalizedString(DescriptionID, ""),
                {Value1, Value2, Value3, Value4});
}

Shared<ConfigCardAwakenRecord> ConfigCardAwaken::GetFirstConfigByCardID(int cardID) const {
    // First in table order, which is the lowest step as long as a card's rows ascend by LvRequire.
    return FirstWith(&Row::IdCard, cardID);
}
Shared<ConfigCardAwakenRecord> ConfigCardAwaken::GetCurrentConfigByCardIDAndLevel(int cardID,
                                                                                  int level) const {
    // Needs a card's rows in ascending order of LvRequire. With steps at 5, 10 and 15, level 12
    // gives the step at 10, and level 4 gives none.
    return LastWhere([&](const Row& step) { return step.IdCard == cardID && step.LvRequire <= level; });
}
Shared<ConfigCardAwakenRecord> ConfigCardAwaken::GetNextConfigByCardIDAndLevel(int cardID, int level) const {
    // The counterpart of the current step: with steps at 5, 10 and 15, level 12 gives 15, level 10
    // also gives 15, and level 15 gives none.
    return FirstWhere([&](const Row& step) { return step.IdCard == cardID && step.LvRequire > level; });
}

int ConfigCardAwaken::GetLevelAwakenByCardIDAndLevel(int cardID, int level) const {
    const RowList steps = AllWith(&Row::IdCard, cardID);
    // Walks down from the highest step, so the first match is the furthest one reached and its
    // position plus one is the count. With steps at 5, 10 and 15 and level 12, index 2 fails and
    // index 1 matches, which gives 2.
    for (int i = steps.size() - 1; i >= 0; --i) {
        if (steps[i]->LvRequire <= level) return i + 1;
    }
    // Tells a card with steps but none reached, 0, from a card without steps, -1.
    return steps.empty() ? -1 : 0;
}

}  // namespace QProject
