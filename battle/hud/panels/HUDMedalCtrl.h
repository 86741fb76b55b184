#pragma once

#include <functional>
#include <string>

#include "battle/hud/InGameHUDItem.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/progression/ConfigMedal.h"
#include "core/Game.h"
#include "engine/base/OrderedMap.h"

namespace QProject {

struct MedalHudActionEvent;

/// Lists what the player's medals add in this battle.
class HUDMedalCtrl : public InGameHUDItem {
public:
    // Authored. A row has the children "Icon", "Icon/line" and "Value".
    Handle<SceneObject> _medalLiteTemplate, _medalRoot;

    List<Handle<SceneObject>> _medalLites;  ///< the rows that were made so far

    /// A row for each medal that adds some percent.
    void ListMedals(const std::function<double(int medalId)>& percentOf);
    void Dispatch(const MedalHudActionEvent& action);

    void Show() override;
    void started() override;
    void destroyed() override;

private:
    Handle<SceneObject> AddMedalObject();
    void ShowMedalEffect(const std::string& query);

    OrderedMap<MedalBuff, Handle<SceneObject>> _buffMedalTransform;  ///< the glint of each row
};

}  // namespace QProject
