#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct BattleConfig;
struct ConfigBossLoadingSkillRecord;

/// One thing that a boss can do, on its card.
class BossLoadingSkillInfo : public Component {
public:
    // Set in the template.
    Handle<Image> _imgSkill;
    Handle<Label> _txtSkillName;
    Color _activeTextColor, _unactiveTextColor;

    void Init(const ConfigBossLoadingSkillRecord& record, bool isActive);  ///< active: in this battle
};

/// The card of the boss whose battle loads: name, portrait, advice and skills.
class ViewBoss : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _oldFormat;  ///< for the armoured vehicle: only a picture and a name
    Handle<Image> _imgBossOldFormat;
    Handle<Label> _txtBossNameOldFormat;
    Handle<SceneObject> _newFormat;
    Handle<Image> _imgBG, _imgBoss;
    Handle<Label> _txtBossName, _txtBossDescription;
    Handle<BossLoadingSkillInfo> _skillInfoPrefab;
    Handle<SceneObject> _skillInfoParent;
    std::string sprLoadingBossBG, sprLoadingHijack;  ///< in the atlas of the loading screen

    List<Handle<BossLoadingSkillInfo>> bossLoadingSkillInfos;

    void Init(const BattleConfig& battle);
};

}  // namespace QProject
