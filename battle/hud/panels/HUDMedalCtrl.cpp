/*
 * Lists the medals that give a bonus and plays a sweep of light over one when its buff takes
 * effect. Show fills the rows through ListMedals, which also notes the line in each row by buff.
 * Events from GameDirector arrive at Dispatch, and ShowMedalEffect finds the line through that
 * map, so an effect has nothing to play on before the list is filled.
 */
#include "battle/hud/panels/HUDMedalCtrl.h"

#include "battle/hud/InGameHUDItem.h"
#include "battle/hud/panels/MedalHudActionEvent.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/progression/ConfigMedal.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "engine/base/Easing.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/skins/MedalSystemHelper.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void HUDMedalCtrl::started() {
    GameDirector::Events().AddEventHandler<&HUDMedalCtrl::Dispatch>(this);
}

void HUDMedalCtrl::destroyed() {
    // Pairs with the registration in started.
    GameDirector::Events().RemoveEventHandler<&HUDMedalCtrl::Dispatch>(this);
}

void HUDMedalCtrl::Show() {
    InGameHUDItem::Show();
    ListMedals(&MedalSystemHelper::GetMedalBuffValue);
}

void HUDMedalCtrl::ListMedals(const std::function<double(int medalId)>& percentOf) {
    // The map is built anew with the list, so that an effect finds only buffs that are listed now.
    _buffMedalTransform.clear();
    int used = 0;
    for (const Shared<MedalRecord>& medal : Tables().configMedals()->records) {
        const double percent = percentOf(medal->id);
        // A medal without a bonus takes up no row, because used has not been raised yet.
        if (percent <= 0) continue;
        // Rows of an earlier list are filled again, and a new one is copied only when they run
        // out.
        const Handle<SceneObject> row = used < _medalLites.size() ? _medalLites[used] : AddMedalObject();
        ++used;
        row->find("Icon")->component<Image>()->setSprite(GUIManager::GetSpriteRGBA(medal->icon));
        row->find("Value")->component<Label>()->setText(format("+{0}%", percent));
        _buffMedalTransform.set(medal->buff, row->find("Icon/line"));
    }
}

Handle<SceneObject> HUDMedalCtrl::AddMedalObject() {
    const Handle<SceneObject> row = world().copy(_medalLiteTemplate, _medalRoot);
    row->setActive(true);
    // Kept for the next call of ListMedals.
    return _medalLites.add(row);
}

void HUDMedalCtrl::Dispatch(const MedalHudActionEvent& action) {
    if (action.ActionType == MedalHudAction::ActiveMedalEffect) ShowMedalEffect(action.QueryStr);
}

void HUDMedalCtrl::ShowMedalEffect(const std::string& query) {
    constexpr Vector3 kCorner = {50, 50, 0};
    constexpr float kSeconds = 0.75f;
    const std::string wanted = Query::GetString("medalbuff", query);
    for (const auto& [buff, line] : _buffMedalTransform) {
        // The event names the buff as text, so renaming a value of the enum breaks the match with
        // its senders.
        if (enumName(buff) != wanted) continue;
        // Ends a sweep that is still running, or two tweens would move the same line. The new one
        // starts at (-50, -50) and reaches (50, 50) in 0.75 seconds.
        tweensOf(line).stop();
        line->setLocalPosition(-kCorner);
        tweenLocalPosition(line, kCorner, kSeconds).ease(Easing::OutCirc);
    }
}

DESCRIBE(HUDMedalCtrl, InGameHUDItem) {
    FIELDS(_medalLiteTemplate, _medalRoot);
}

}  // namespace QProject
