/*
 * Fills the boss card of the loading screen from a battle's configuration and checks the name,
 * advice, skills and portrait on it. One test builds the configuration by hand, the other asks the
 * system for a raid battle.
 */
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/loading/ViewBoss.h"
#include "tests/bosses/EveryBoss.h"

namespace QProject {
namespace {

TEST(BossIntro, tellsOfTheBattleOrElseOfTheKind) {
    KindBattle field;
    // One card serves both cases, so the second also shows that Init clears what the first left:
    // three skills after two, and a portrait switched off after one was shown.
    ViewBoss& card = *world().copy(load<SceneObject>("UI/Loading/Boss"))->component<ViewBoss>();
    struct Case {
        int battle, boss;
        const char *name, *adviceBegins;
        int skills;
        bool hasPortrait;
    };
    for (const Case& one : {Case{20, 4401, "THE STONE GIANT", "It was here", 2, true},
                            Case{9999, 2101, "THE BUTCHER", "He comes out", 3, false}}) {
        BattleConfig battle;
        battle.battleInfoID = one.battle;
        battle.bossID = one.boss;
        card.Init(battle);
        field.session.frame();
        EXPECT_EQ(card._txtBossName->text(), one.name);
        EXPECT_TRUE(card._txtBossDescription->text().starts_with(one.adviceBegins));
        EXPECT_EQ(card._skillInfoParent->childCount(), one.skills);
        EXPECT_EQ(card._imgBoss->isEnabled(), one.hasPortrait);
    }
}

/// Old Salt stands in no battle of the campaign before the player has reached his.
TEST(BossIntro, givesTheAdviceForTheRaidsOwnBoss) {
    KindBattle field;
    QSystem& system = *QSystem::instance();
    // The mission type and the raid record are set before the battle is asked for, because the
    // number 3 alone does not tell which kind of mission is meant.
    system.SetMissiontype(MissionType::RaidBoss_QV2);
    system.state.raidbossInfo = Tables().configRaidboss()->GetRecordById(3);
    ViewBoss& card = *world().copy(load<SceneObject>("UI/Loading/Boss"))->component<ViewBoss>();
    // Holds the configuration for as long as the card may use it.
    const Shared<BattleConfig> battle = system.GetConfigByID(3);
    card.Init(*battle);
    EXPECT_EQ(card._txtBossName->text(), "OLD SALT");
    EXPECT_TRUE(card._txtBossDescription->text().starts_with("Shoot his barrels"));
}

}  // namespace
}  // namespace QProject
