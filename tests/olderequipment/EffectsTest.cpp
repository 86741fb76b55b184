/*
 * Checks feat counting and tech effect values directly, with no screen open. The feat test puts
 * its own records into the shared MedalSystemHelper and reads progress back by id; the tech tests
 * build their effects locally. Where a Session is held, it is created first and lives until the
 * test ends.
 */
#include <gtest/gtest.h>

#include "battle/weapons/TechEffectData.h"
#include "config/progression/ConfigMedal.h"
#include "config/weapons/ConfigTech.h"
#include "engine/session/Session.h"
#include "meta/skins/MedalSystemHelper.h"

namespace QProject {

TEST(Medals, oneFeatTakesWhatWasDone) {
    Session session;
    MedalSystemHelper& medals = MedalSystemHelper::Instance();
    constexpr int kKills = 3, kWins = 4, kGhoul = 7, kAny = -1;
    const auto add = [&](int id, int kind, int object, int counter) {
        const auto feat = Shared<FeatRecord>::make();
        feat->id = std::int16_t(id);
        feat->questType = std::int16_t(kind);
        feat->objectId = std::int16_t(object);
        feat->counter = std::int16_t(counter);
        medals._featRecords.add(feat);
    };
    add(1, kWins, kAny, 1);
    add(2, kKills, kGhoul, 2);
    add(3, kKills, kAny, 5);

    medals._Counter(kKills, kGhoul, 1);
    EXPECT_EQ(medals.GetFeatProgress(2), 0) << "medals are switched off";
    // CountFeat goes past the switch that held _Counter back. One call moves one feat: feat 2
    // names the object, so it gains 1 and the wildcard feat 3 stays at 0.
    medals.CountFeat(kKills, kGhoul, 1);
    EXPECT_EQ(medals.GetFeatProgress(2), 1);
    EXPECT_EQ(medals.GetFeatProgress(3), 0);
    medals.CountFeat(kKills, kGhoul, 1);
    EXPECT_EQ(medals.GetFeatStatus(2), FeatSaveData::Done);
    // Feat 2 is finished at 2 of 2, so the whole 4 goes to feat 3, which stops one short of its 5.
    medals.CountFeat(kKills, kGhoul, 4);
    EXPECT_EQ(medals.GetFeatProgress(2), 2) << "it is done";
    EXPECT_EQ(medals.GetFeatProgress(3), 4);
    EXPECT_EQ(medals.GetFeatStatus(3), FeatSaveData::InProgress);
    EXPECT_EQ(medals.GetFeatStatus(1), FeatSaveData::InProgress);
}

TEST(Techs, twoThatMakeBulletsStrongerWorkTogether) {
    const auto sum = [](TechEffectType first, TechEffectType second) {
        TechEffectData tech, other;
        tech.effectType = first;
        other.effectType = second;
        tech.firstParam = 5;
        other.firstParam = 2;
        tech.Add(other);
        return tech.firstParam;
    };
    using enum TechEffectType;
    // Equal types add up to 5 + 2 = 7. A different type, or an equal type that doesn't stack,
    // leaves the first value at 5.
    EXPECT_EQ(sum(BOOST_DAMAGE_HEAD_SHOT, BOOST_DAMAGE_HEAD_SHOT), 7);
    EXPECT_EQ(sum(BOOST_DAMAGE_HEAD_SHOT, BOOST_DAMAGE), 5);
    EXPECT_EQ(sum(FREEZE_ROVIVU_AND_REDUCE_HEALTH_PER_SECOND, FREEZE_ROVIVU_AND_REDUCE_HEALTH_PER_SECOND), 5);
}

TEST(Techs, aParameterIsANumberOrGoesByTheLevel) {
    Session session;
    EXPECT_EQ(TechEffectData::GetParamValue("2.5", "BOOST_DAMAGE", 1, 1), 2.5f);
    // Text that holds no number gives 0 instead of failing.
    for (const char* none : {"", "NONE", "many"})
        EXPECT_EQ(TechEffectData::GetParamValue(none, "BOOST_DAMAGE", 1, 1), 0);
    EXPECT_EQ(TechEffectData::GetParamValue("BASE_ON_STAR", "BOOST_DAMAGE", 1, 99), 0) << "no such level";
    TechEffectRecord row;
    row.effType = "BOOST_DAMAGE_HEAD_SHOT";
    row.techid = 1;
    row.rare = 3;
    row.firstParam = "12";
    const TechEffectData tech(row, 4);
    EXPECT_EQ(tech.effectType, TechEffectType::BOOST_DAMAGE_HEAD_SHOT);
    EXPECT_EQ(tech.firstParam, 12);
    EXPECT_EQ(tech.techlevel, 4);
}

}  // namespace QProject
