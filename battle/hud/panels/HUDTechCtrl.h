#pragma once

#include <string>

#include "battle/hud/InGameHUDItem.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/base/OrderedMap.h"

namespace QProject {

class TechEffectCtrl;
struct TechHudActionEvent;

/// Lists the techs of the gun that work just now, one line for each kind. Told by TechHudActionEvent.
class HUDTechCtrl : public InGameHUDItem {
public:
    // Authored.
    Handle<SceneObject> _techLiteTemplate, _techRoot;

    OrderedMap<TechEffectType, Handle<TechEffectCtrl>> _techEffects;  ///< made when first needed

    void Dispatch(const TechHudActionEvent& action);

    void Show() override;
    void started() override;
    void destroyed() override;

private:
    void ShowTechEffect(const std::string& query);
    void DisableTechEffect(const std::string& query);
};

}  // namespace QProject
