/*
 * Polls the battle in each frame and shows its goal and special rule. The goal's text is renewed
 * each time, whereas ShowRule fills the sign only when the battle's type differs from shownRule_.
 * The meaning of the rule is up for the first nine seconds of play.
 */
#include "battle/hud/gauges/BattleTerms.h"

#include "battle/Gameplay.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigSpecialMission.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattleTexts.h"

namespace QProject {

void BattleTerms::frame() {
    constexpr float kReadingTime = 9;  // seconds
    constexpr float kInItsPlace = 66, kBelowBar = 8;
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle || !battle->currBattle) return;
    // The initial "?" makes the first battle count as a change.
    if (shownRule_ != battle->currBattle->type) ShowRule();
    meaning->object().parent()->setActive(battle->missionPlayedTime < kReadingTime);

    const std::string left = BattleTexts::Goal(battle->challengeChecker);
    goal->object().setActive(!left.empty() && !battle->HasOutcome());
    goal->setText(left);
    // The bar of those who are left stands above, if all have to fall.
    const bool hasBar = battle->challengeChecker.challengeType == ChallengeType::ClearTheMap;
    goal->box().setAnchoredY(hasBar ? kBelowBar : kInItsPlace);
}

void BattleTerms::ShowRule() {
    constexpr float kBelowBossBar = -52, kUsual = 8;
    // Used without a check, because frame has already made sure of the battle and its currBattle.
    const Gameplay& battle = *Gameplay::instance();
    const Shared<SpecialMissionRecord>& row = battle.specialMissionRecord;
    // Noted before the early return, so that a battle without a row hides the sign once instead of
    // coming back here in each frame.
    shownRule_ = battle.currBattle->type;
    const Handle<SceneObject> sign = rule->object().parent();
    sign->setActive(bool(row));
    if (!row) return;
    sign->box()->setAnchoredY(battle.IsCentralBossMission() ? kBelowBossBar : kUsual);
    rule->color = BattleTexts::ColorOf(*row);
    rule->setText(QUtil::GetString(row->nameid));
    meaning->setText(QUtil::GetString(row->desid));
    icon->spriteName = row->icon;
}

DESCRIBE(BattleTerms, Component) {
    FIELDS(goal, rule, meaning, icon);
}

}  // namespace QProject
