/*
 * Shows the small displays of a battle, each made when first needed. Show and the medal event both
 * go through ShowHUD, which gets the item from GetHUD; that looks in _hudItemsCached first and
 * otherwise copies the template listed in _huds.
 */
#include "ui/screens/InGameHUD.h"

#include "battle/hud/InGameHUDItem.h"
#include "battle/hud/InGameHudActionEvent.h"
#include "core/GameDirector.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "meta/skins/MedalSystemHelper.h"

namespace QProject {

void InGameHUD::created() {
    View::created();
    GameDirector::Events().AddEventHandler<&InGameHUD::Dispatch>(this);
}

void InGameHUD::destroyed() {
    // Undoes the registration in created, so that no event reaches a view that is gone.
    GameDirector::Events().RemoveEventHandler<&InGameHUD::Dispatch>(this);
}

void InGameHUD::Dispatch(const InGameHudActionEvent& action) {
    if (action.ActionType == InGameHudAction::ActiveMedalHUD) ShowHUD(InGameHUDType::MedalInfo);
}

void InGameHUD::Show() {
    View::Show();
    // Hides what an earlier showing left, or the medal display would stay when it is no longer
    // wanted.
    for (const auto& [type, item] : _hudItemsCached) item->Hide();
    if (MedalSystemHelper::IsShowMedalIconHUD()) ShowHUD(InGameHUDType::MedalInfo);
    ShowHUD(InGameHUDType::TechInBattle);
}

void InGameHUD::ShowHUD(InGameHUDType type, const std::function<void(InGameHUDItem&)>& beforeShow) {
    const Handle<InGameHUDItem> item = GetHUD(type);
    // A type without an entry or template in _huds is skipped silently.
    if (!item) return;
    // Runs on new and cached items alike, so it can set up the item before it appears.
    if (beforeShow) beforeShow(*item);
    item->Show();
}

Handle<InGameHUDItem> InGameHUD::GetHUD(InGameHUDType type) {
    if (const Handle<InGameHUDItem>* made = _hudItemsCached.find(type)) return *made;
    const InGameHUDAssetRef* source =
        _huds.find([type](const InGameHUDAssetRef& hud) { return hud.hudType == type; });
    if (!source || !source->AssetRef) return nullptr;
    const Handle<InGameHUDItem> made = world().copy(source->AssetRef, _hudRoot)->component<InGameHUDItem>();
    _hudItemsCached.set(type, made);
    return made;
}

DESCRIBE_ENUM(InGameHUDType, MedalInfo, TechInBattle);
DESCRIBE(InGameHUDAssetRef) {
    FIELDS(AssetRef, hudType);
}
DESCRIBE(InGameHUD, View) {
    FIELDS(_hudRoot, _huds);
}

}  // namespace QProject
