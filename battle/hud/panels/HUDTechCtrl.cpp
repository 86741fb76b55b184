/*
 * Keeps one line for each TechEffectType and drives it with query strings. Dispatch is on the
 * event bus from started to destroyed and picks the show or the disable path. A line is made when
 * its type is first shown; later it is only switched off and used again, so _techEffects only
 * grows.
 */
#include "battle/hud/panels/HUDTechCtrl.h"

#include "battle/hud/InGameHUDItem.h"
#include "battle/hud/Shown.h"
#include "battle/hud/TechHudActionEvent.h"
#include "battle/hud/panels/TechEffectCtrl.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigTech.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "engine/base/Error.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

namespace {

// An `efftype` that cannot be read counts as BOOST_DAMAGE. Showing and disabling both ask here, so
// they still meet on the same line.
TechEffectType EffectTypeIn(const std::string& query) {
    try {
        return Query::GetEnum<TechEffectType>("efftype", query);
    } catch (const Error&) {
        return TechEffectType::BOOST_DAMAGE;
    }
}

}  // namespace

void HUDTechCtrl::started() {
    GameDirector::Events().AddEventHandler<&HUDTechCtrl::Dispatch>(this);
}

void HUDTechCtrl::destroyed() {
    GameDirector::Events().RemoveEventHandler<&HUDTechCtrl::Dispatch>(this);
}

void HUDTechCtrl::Show() {
    InGameHUDItem::Show();
    for (const auto& [type, line] : _techEffects) SetShown(line, false);
}

/// A flash changes nothing.
void HUDTechCtrl::Dispatch(const TechHudActionEvent& action) {
    if (action.ActionType == TechHudAction::ActiveTechEffect) ShowTechEffect(action.QueryStr);
    if (action.ActionType == TechHudAction::DisableTechEffect) DisableTechEffect(action.QueryStr);
}

void HUDTechCtrl::ShowTechEffect(const std::string& query) {
    constexpr float kLineHeight = 45;
    const Shared<TechTypeRecord> tech =
        Tables().configTechType()->GetRecordById(Query::GetInt("techid", query));
    // Checked before a line is made, so an unknown `techid` leaves no empty line behind.
    if (!tech) return;
    const TechEffectType type = EffectTypeIn(query);
    if (!_techEffects.contains(type))
        _techEffects.add(type, world().copy(_techLiteTemplate, _techRoot)->component<TechEffectCtrl>());
    TechEffectCtrl& line = *_techEffects.at(type);
    // Slot 1 lies at 45 - 45 = 0 and slot 3 at 45 - 135 = -90, so higher slots are further down.
    line.object().setLocalPosition({0, kLineHeight - kLineHeight * float(tech->slot), 0});
    line.object().setLocalScale(Vector3::one());
    line.SetItem(tech->icon, Query::GetInt("techrare", query), Query::GetInt("techlevel", query));
    line.ShowEffect(Query::GetStringWithEqualSign("value", query), Query::GetFloat("timer", query),
                    Query::GetBool("isshowtimer", query), Query::GetBool("ispersistant", query));
}

void HUDTechCtrl::DisableTechEffect(const std::string& query) {
    const Handle<TechEffectCtrl> line = _techEffects.get(EffectTypeIn(query));
    // A line that was never made, or is already off, has nothing to fade.
    if (line && line->object().isActive()) line->HideEffect();
}

DESCRIBE(HUDTechCtrl, InGameHUDItem) {
    FIELDS(_techLiteTemplate, _techRoot);
}

}  // namespace QProject
