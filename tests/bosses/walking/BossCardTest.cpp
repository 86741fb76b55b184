#include "config/missions/ConfigBattle.h"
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

}  // namespace
}  // namespace QProject
