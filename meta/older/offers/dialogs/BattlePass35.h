#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/offers/recommended/RecommendPackMng.h"

namespace QProject {

class PromoPackObject;

/// Packs with an older battle pass.
class BattlePass35 : public Component {
public:
    // Set in the template.
    Handle<SceneObject> Container;              ///< of the cards
    Handle<PromoPackObject> PromoPackTemplate;  ///< a card
    Handle<SceneObject> btnBack;

    void Show();
    void Hide();
    void AutoScale34();
    void InitBattlePassPacks();
    void ShowPacks(const RecommendPackMng::Packs& offers);  ///< in place of those that are there

    void frame() override;
};

/// The developer's panel for the events of that pass; it is empty.
class BattlePassCheatMenu : public Component {
public:
    void Show() {}
    void NextEvent() {}
};

/// Stood for the boxes of an older raid.
class ConfigRewardBoxRaidBoss : public Component {};

}  // namespace QProject
