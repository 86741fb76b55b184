/*
 * Raises a batch of cards in one go and then lets the screen catch up. SetUpgrade starts the
 * routine for the power text and calls OnStartUpgrade, which sorts the cards, gives each a pooled
 * tile, raises it and saves once after the last. From then on the data is final, and the tiles,
 * the lightning and the new power merely reveal it on their own timers. The popup's close block is
 * lifted when the new power has faded in.
 */
#include "meta/cards/screens/UpgradeAllCardPanel.h"

#include <algorithm>

#include "config/cards/ConfigCard.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/pool/Pool.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/UpgradeCardView.h"
#include "meta/cards/screens/CardMoves.h"
#include "meta/cards/screens/CardUI.h"
#include "meta/cards/screens/CardUpgradeInfo.h"

namespace QProject {

namespace {

std::string CardPowerText() {
    // The bonus is a fraction: 0.125 becomes 12.5 before it is written to two decimals.
    return CardUI::PercentText(CardSystemController::CardPowerBonusPercent() * 100.0);
}

}  // namespace

void UpgradeAllCardPanel::SetUpgrade(const Cards& cards) {
    ClearTiles();
    object().setActive(!cards.empty());
    if (cards.empty()) return;
    imgArrow->setAlpha(0);
    txtToPower->setAlpha(0);
    // May start before the tiles exist, because it waits half a second before it looks at the
    // first of them.
    ShowNewPower().boundTo(this);
    OnStartUpgrade(cards);
    scroller->setVerticalPosition(1);
}

void UpgradeAllCardPanel::ClearTiles() {
    cardsUIPool->giveBackAll();
    // The list goes together with the pool's tiles, since a tile given back may next stand for
    // another card.
    cardsUI.clear();
}

void UpgradeAllCardPanel::OnStartUpgrade(Cards cards) {
    shookScreenThisTime = false;
    // Read before the loop below raises anything; after it the old power could no longer be
    // computed.
    txtFromPower->setText(CardPowerText());
    txtToPower->setText("");
    OrderedMap<int, int> awakening;  // the step that each of those cards reaches
    for (const Shared<ConfigCardRecord>& card : cards) {
        if (CardSystemController::WillChangeAwakenLevelNextUpgrade(card, true))
            awakening.set(card->ID, CardSystemController::NextUpgradeAwakenLevel(card, true));
    }
    // The highest step comes first: cards reaching steps 2, none and 3 end up as 3, 2, none. The
    // list is the method's own copy, so the caller's order stays as it was.
    cards.sort([&](const auto& a, const auto& b) { return awakening.get(a->ID) > awakening.get(b->ID); });

    ClearTiles();
    for (const Shared<ConfigCardRecord>& card : cards) {
        const auto tile = cardsUIPool->take(cardPrefab, containerGLG->object())->component<CardUpgradeInfo>();
        // Has to precede Upgrade, because the tile takes its old level from the stored data.
        tile->UpdateInfoStartUpgrade(card, !awakening.empty(), awakening.contains(card->ID),
                                     [this] { ShakeScreen(); });
        tile->Upgrade();
        cardsUI.add(tile);
    }
    CardSystemController::SaveData();

    constexpr int kFewTiles = 4;  // stand in the middle
    containerCSF->setEnabled(cardsUI.size() > kFewTiles);
    if (!containerCSF->isEnabled()) containerGLG->object().box()->stretch();
    if (!awakening.empty()) StrikeLightning(awakening.size()).boundTo(this);
}

int UpgradeAllCardPanel::GetCardColumnCount() const {
    const Grid& grid = *containerGLG;
    const float room = grid.object().box()->width() - grid.margins().left - grid.margins().right;
    // A row of n cells has n - 1 gaps, so one gap is added to the room before dividing. With 640
    // of room, cells of 200 and gaps of 20 this gives 660 / 220 = 3, where 640 / 220 would give 2.
    return std::max(0, int((room + grid.spacing().x) / (grid.cellSize().x + grid.spacing().x)));
}

/// On those of the first row; the awakening cards stand first.
Task<> UpgradeAllCardPanel::StrikeLightning(int awakening) {
    co_await seconds(0.2f);
    // With five awakening cards and three columns, three bolts fall. The index stays within
    // cardsUI because each awakening card has a tile.
    for (int i = 0; i < std::min(awakening, GetCardColumnCount()); ++i) {
        const Handle<SceneObject> bolt = lightingEffectPool->take(lightningEffectPrefab);
        const float x = cardsUI[i]->object().position().x;
        bolt->setPosition({x, bolt->position().y, 0});
        tweenPosition(bolt, {x, lightningEffectEndPoint->position().y, 0}, 0.2f);
    }
    co_await seconds(0.3f);
    lightingEffectPool->giveBackAll();
}

Task<> UpgradeAllCardPanel::ShowNewPower() {
    constexpr float kFade = 0.6f;
    // After this pause the first tile speaks for all, as they share one suspense time. There must
    // be a first tile, which SetUpgrade ensures by returning early on an empty list.
    co_await seconds(0.5f);
    while (!cardsUI.first()->UpgradeDone) co_await nextFrame();
    txtToPower->setText(CardPowerText());
    tweenAlpha(imgArrow, 1, kFade);
    co_await tweenAlpha(txtToPower, 1, kFade);
    object().componentUpwards<UpgradeCardView>()->SetBlockClose(false);
}

void UpgradeAllCardPanel::ShakeScreen() {
    // The exchange returns the old value, so the first awakening tile shakes the panel and the
    // others find it done. OnStartUpgrade resets it for the next batch.
    if (!std::exchange(shookScreenThisTime, true)) CardMoves::Shake(object());
}

DESCRIBE(UpgradeAllCardPanel, Component) {
    FIELDS(containerCSF, containerGLG, scroller, cardsUIPool, lightingEffectPool, cardPrefab,
           lightningEffectPrefab, lightningEffectEndPoint, txtFromPower, txtToPower, imgArrow);
}

}  // namespace QProject
