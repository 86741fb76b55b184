/*
 * Opens a dialog over the map, fills it with the battle pass packs and closes it once the pass is
 * owned. Show makes it visible and then hands the packs from RecommendPackMng to a CardRow. While
 * it is open, frame checks the player's data, so a purchase made elsewhere closes it too.
 */
#include "meta/older/offers/dialogs/BattlePass35.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/older/MapScreen.h"
#include "meta/older/cards/CardRow.h"
#include "meta/older/cards/PromoPackObject.h"

namespace QProject {

void BattlePass35::Show() {
    ShowOverMap(object());
    InitBattlePassPacks();
}

void BattlePass35::Hide() {
    HideFromMap(object());
}

void BattlePass35::AutoScale34() {
    Container->setLocalScale(Vector3::one() * 0.85f);
    btnBack->setLocalScale(Vector3::one() * 0.8f);
    btnBack->setLocalPosition({28, 281, 0});
}

/// Who has the pass needs no other.
void BattlePass35::frame() {
    constexpr int kLastWithMore = 2;
    // A scale of zero counts as hidden, which keeps Hide from being called for a dialog at that
    // scale. Versions up to 2 stay open even with the pass bought.
    const bool isShown = object().localScale() != Vector3();
    if (isShown && User().haveBoughtBattlePass35() && EventStatics::battlePassVersion > kLastWithMore) Hide();
}

void BattlePass35::InitBattlePassPacks() {
    ShowPacks(RecommendPackMng::GetBattlePassPacks());
}

void BattlePass35::ShowPacks(const RecommendPackMng::Packs& offers) {
    // A new row is built for each call, so no offset carries over from the last one.
    CardRow{PromoPackTemplate, Container, TradeFeature::EventBP, SizedByRow::Events}.Show(
        offers, RecommendPackMng::TYPE::EVENT_BATTLE_PASS);
}

DESCRIBE(BattlePass35, Component) {
    FIELDS(Container, PromoPackTemplate, btnBack);
    OPERATIONS(Hide);
}
DESCRIBE(BattlePassCheatMenu, Component) {
    OPERATIONS(Show, NextEvent);
}
DESCRIBE(ConfigRewardBoxRaidBoss, Component) {}

}  // namespace QProject
