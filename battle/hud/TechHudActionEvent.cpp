/*
 * Builds the events that tell the list of working techs what to show. Active and Disabled write a
 * query text, and the constructor keeps it and reads the action back out of it, so text and
 * ActionType always agree.
 */
#include "battle/hud/TechHudActionEvent.h"

#include "battle/weapons/TechEffectData.h"
#include "core/Query.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "ui/widgets/rewards/TechItemDisplayUGUI.h"

namespace QProject {

// Reads the action from QueryStr, since query has been moved from by then. This relies on QueryStr
// being declared before ActionType.
TechHudActionEvent::TechHudActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<TechHudAction>(QueryStr)) {}

TechHudActionEvent TechHudActionEvent::Active(const TechEffectData& tech, std::string_view what,
                                              std::string_view sign, float percent) {
    // Sent with isshowtimer=False; Disabled is what asks for the end.
    constexpr int kForAsLongAsItWorks = 1000;  // seconds
    // An equals sign would end the value, so the text has "||" in its place.
    const std::string text = format(
        "<b>{0}</b>\n<i><size||16>{1}</size></i> {2}<b><color||{3}>{4:##,0.###}</color></b>﹪", tech.techName,
        what, sign, TechItemDisplay::ColorOf(TechItemDisplay::rareColors, tech.techrare), percent);
    return TechHudActionEvent(Query::Create(
        "ActiveTechEffect",
        {format("efftype={0}", tech.effectType), format("techid={0}", tech.techid),
         format("techrare={0}", tech.techrare), format("techlevel={0}", tech.techlevel), "value=" + text,
         format("timer={0}", kForAsLongAsItWorks), "isshowtimer=False", "ispersistant=False"}));
}

// Names the tech by its effect type alone, without id or level.
TechHudActionEvent TechHudActionEvent::Disabled(TechEffectType tech) {
    return TechHudActionEvent(Query::Create("DisableTechEffect", {format("efftype={0}", tech)}));
}

DESCRIBE_ENUM(TechEffectType, NONE, BOOST_DAMAGE, BOOST_DAMAGE_ON_HAT, BOOST_DAMAGE_ON_SHIELD,
              BOOST_DAMAGE_HEAD_SHOT, BOOST_FIRERATE_AFTER_KILL_ROVIVU, BOOST_FIRERATE_ON_LOW_HEALTH_ROVIVU,
              BOOST_DAMAGE_AFTER_KILL_ROVIVU, BOOST_DAMAGE_ON_FULL_HEALTH_ROVIVU,
              REDUCE_ROVIVU_HEALTH_ROVIVU_WHEN_APPEAR, REDUCE_BOSS_HEALTH_WHEN_KILL_ROVIVU,
              FREEZE_ROVIVU_AND_REDUCE_HEALTH_PER_SECOND, ELECTROCUTE_ROVIVU_RANDOM_PER_SECOND);
// The action names written as text in Active and Disabled have to match these.
DESCRIBE_ENUM(TechHudAction, ActiveTechEffect, DisableTechEffect, FlashTechEffect);

}  // namespace QProject
