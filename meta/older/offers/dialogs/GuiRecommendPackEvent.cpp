/*
 * Fills a row over the map with a card for each pack of the recommended offers. Show puts the
 * panel over the map and passes the current recommendations to ShowPacks, which rebuilds the row
 * from the config tables of each offer's kind. Hide takes it off the map again, whether the player
 * leaves or there is nothing to show.
 */
#include "meta/older/offers/dialogs/GuiRecommendPackEvent.h"

#include <algorithm>

#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "meta/older/MapScreen.h"
#include "meta/older/cards/CardRow.h"
#include "meta/older/cards/PromoPackObject.h"

namespace QProject {

namespace {

using TYPE = RecommendPackMng::TYPE;

// Show and Hide must name the same state, or the map would keep the one that was set.
constexpr SubMapState kState = SubMapState::MAP_STATE_RECOMMENDPACK;

/// The other kinds have no cards here.
constexpr bool HasCards(TYPE type) {
    using enum RecommendPackMng::TYPE;
    // A new kind of offer has to be added here to be seen: ShowPacks passes over the others
    // without looking up their tables.
    constexpr TYPE kShown[] = {STARTER,           PERMANENT,        EVENT_TOKEN,
                               EVENT_SKIN,        SPECIALOFFERS,    SPECIALOFFERSFORM2,
                               EVENT_EQUIPMENT,   CHALLENGE,        MONKEY_EVENT_TOKEN,
                               EVENT_BATTLE_PASS, SPECIAL_JOURNEY,  FIREBASE_TRIGGER,
                               TARGET_USER_OFFER, GUN_TRIAL_OFFER,  LEGACY_SPIN_OFFER,
                               FREE_OFFER,        FIRST_CONVERSION, DRONES};
    return std::ranges::find(kShown, type) != std::end(kShown);
}

}  // namespace

/// The wider the screen, the more cards show at once.
void GuiRecommendPackEvent::started() {
    constexpr float kShapeOfTemplate = 1.6f;
    const Vector2 screen = input().screenSize();
    Box& strip = *Container->parent()->box();
    // A screen of 1920 by 1080 has a shape of 1.78, so a strip 900 wide becomes 1000; at 1.6 it
    // stays as it is. It multiplies the present width, so a second run would stretch it again.
    strip.setWidth(strip.size().x * screen.x / screen.y / kShapeOfTemplate);
}

void GuiRecommendPackEvent::Show() {
    // The panel has to be up before ShowPacks, which may call Hide at once; the other way round it
    // would stay open and empty.
    ShowOverMap(object(), kState);
    ShowPacks(RecommendPackMng::GetRecommendPack());
}

void GuiRecommendPackEvent::Hide() {
    HideFromMap(object(), kState);
}

void GuiRecommendPackEvent::OnBtnExitClick() {
    // Only the player's own exit saves the game; closing for want of offers goes straight to Hide.
    QSystem::instance()->SaveGame();
    Hide();
}

void GuiRecommendPackEvent::ShowPacks(const RecommendPackMng::Packs& offers) {
    constexpr Vector2 kCard = {280, 500};
    // The old cards go first, so they are gone even when the list is empty and the panel closes.
    Container->destroyChildren();
    if (offers.empty()) return Hide();
    for (const RecommendPackID& offer : offers) {
        const auto table =
            HasCards(offer.type) ? RecommendPackMng::GetConfigRecommendSet(offer.type).packs : nullptr;
        if (!table) continue;
        // One offer can bring several cards: two offers with 2 and 3 packs give 5.
        for (const auto& pack : table->GetListConfigByType(offer.packID)) {
            const auto card = MakeCard(PromoPackTemplate, Container, *pack, {}, TradeFeature::Shop);
            card->object().box()->setSize(kCard);
            card->InitInfo(pack, offer.type, PackCard::OfferOf(*pack, offer.type));
        }
    }
}

DESCRIBE(GuiRecommendPackEvent, Component) {
    FIELDS(Container, PromoPackTemplate);
    OPERATIONS(OnBtnExitClick);
}
DESCRIBE(GuiRecommendPackController, GuiController) {}

}  // namespace QProject
