/*
 * Brings the cards that act onto the battle's screen and takes them off again. A request waits in
 * `queue` until the next frame, where `CreateCard` drops it or gives it a big card in a slot. When
 * the big card is done, `OnHideCardBig` either frees it or sends a trail to a cell of the small
 * row. A card can thus be in any of three lists, and hiding searches them all. Cards bound to a
 * gun are parked in `cacheHide` and come back through the same queue.
 */
#include "meta/cards/CardSystemIngame.h"

#include <algorithm>

#include "config/cards/ConfigCard.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Layout.h"
#include "meta/cards/hud/ShownCards.h"

namespace QProject {

namespace {

// The list must hold at least one card, as the first serves as the original of a copy. A copy
// joins the list and is found again once it is free, so the list grows only to the most cards busy
// at one time.
template <class Card>
Handle<Card> FreeOrNewCard(List<Handle<Card>>& cards) {
    if (const Handle<Card>* free = cards.find([](const Handle<Card>& card) { return card->IsFree(); }))
        return *free;
    SceneObject& original = cards.first()->object();
    return cards.add(world().copy(original, original.parent())->template component<Card>());
}

/// The one that shows the kind in that form, or in place of both.
template <class Card>
Handle<Card> ShownCardOf(const List<Handle<Card>>& cards, CardStat stat, bool isAwaken, bool inAnyForm) {
    const Handle<Card>* found = cards.find([&](const Handle<Card>& card) {
        // A card marked `isReplace` stands for both forms: a search for the plain form finds it
        // even when it is awakened.
        return card->Shows(stat) && (card->isAwaken == isAwaken || card->isReplace || inAnyForm);
    });
    return found ? *found : nullptr;
}

}  // namespace

Handle<CardSystemIngame> CardSystemIngame::Instance() {
    return sessionState<Shown>().instance;
}

void CardSystemIngame::created() {
    sessionState<Shown>().instance = this;
}

void CardSystemIngame::Clear() {
    const Handle<CardSystemIngame> hud = Instance();
    if (!hud) return;
    // The queue and the parked cards go too, or a card of the last battle could come up in the
    // next one.
    hud->queue.clear();
    hud->cacheHide.clear();
    for (const Handle<CardTrailIngame>& trail : hud->cardTrailIngames) trail->WillHide(true);
    for (const Handle<CardSmallIngame>& small : hud->cardSmallIngames) small->OnHide();
    for (const Handle<CardBigSlotIngame>& slot : hud->cardBigSlotIngames) slot->SetUse(false);
    for (const Handle<CardBigIngame>& big : hud->cardBigIngames) {
        big->Free();
        big->object().setActive(false);
    }
}

bool CardSystemIngame::IsOnGun(CardStat stat) {
    return Instance() && Instance()->TypeCardOnGun.contains(stat);
}

// --- Showing ----------------------------------------------------------------------------------------------

void CardSystemIngame::AddToQueue(CardStat stat, bool isAwaken, bool isReplace) {
    const Handle<CardSystemIngame> hud = Instance();
    // Being listed for either form is enough here; `CreateCard` checks the list of the form that
    // is really asked for.
    if (!hud || !(hud->TypeCardShow.contains(stat) || hud->TypeCardAwakenShow.contains(stat))) return;
    MyQueue* waiting = hud->queue.find([&](const MyQueue& card) { return card.cardStat == stat; });
    // For these kinds one entry waits at a time: plain and then awakened in the same frame become
    // one awakened entry that replaces. Other kinds may wait twice.
    if (waiting && hud->TypeCardAwakenReplace.contains(stat)) {
        *waiting = {stat, waiting->isAwaken || isAwaken, true};
    } else {
        hud->queue.add({stat, isAwaken, isReplace});
    }
}

void CardSystemIngame::frame() {
    if (queue.empty()) return;
    // The queue is emptied before the loop, so a request made while cards are created waits for
    // the next frame and doesn't change the list being walked.
    for (const MyQueue& card : std::exchange(queue, {})) CreateCard(card);
}

void CardSystemIngame::CreateCard(const MyQueue& card) {
    const CardStat stat = card.cardStat;
    if (!(card.isAwaken ? TypeCardAwakenShow : TypeCardShow).contains(stat)) return;
    const bool replaces = TypeCardAwakenReplace.contains(stat);
    // A card on its way out doesn't count, so its kind can come up anew while the old one leaves.
    // For a kind that replaces, either form counts.
    const auto stays = [&](const auto& cards) {
        const auto shown = ShownCardOf(cards, stat, card.isAwaken, replaces);
        return shown && !shown->willHide;
    };
    if (stays(cardBigIngames) || stays(cardTrailIngames) || stays(cardSmallIngames)) return;
    if (card.isAwaken && replaces) HideSmallCard(stat, false, true);
    FreeOrNewCard(cardBigIngames)->OnShow(ChooseSlot(), stat, card.isAwaken, card.isReplace);
}

/// The first free one, else the one that has been in use longest.
Handle<CardBigSlotIngame> CardSystemIngame::ChooseSlot() const {
    Handle<CardBigSlotIngame> oldest = cardBigSlotIngames.first();
    for (const Handle<CardBigSlotIngame>& slot : cardBigSlotIngames) {
        if (!slot->Used) return slot;
        // Only busy slots get here. On a tie the earlier one stays: with 2, 5 and 5 the second
        // slot is chosen.
        if (slot->timeLive > oldest->timeLive) oldest = slot;
    }
    return oldest;
}

void CardSystemIngame::OnHideCardBig(const Handle<CardBigIngame>& big) {
    const bool stays =
        !big->willHide && (big->isAwaken ? TypeCardAwakenSmall : TypeCardSmall).contains(big->cardStat);
    // A cell is asked for only when the card stays, because `TakeSmallCell` moves the start of the
    // next search. With no free cell the big card simply ends; otherwise it is handed to the trail
    // and not freed here.
    const Handle<CardSmallIngame> small = stays ? TakeSmallCell() : nullptr;
    if (!small) return big->Free();
    small->object().moveToBack();
    FreeOrNewCard(cardTrailIngames)->OnShow(big, small);
}

Handle<CardSmallIngame> CardSystemIngame::TakeSmallCell() {
    const int count = cardSmallIngames.size();
    for (int i = 0; i < count; ++i) {
        const Handle<CardSmallIngame> cell = cardSmallIngames[(indexCardSmall + i) % count];
        if (!cell->IsFree()) continue;
        // The start moves on by one, whichever cell was found. With 4 cells, start 3 and cell 3
        // busy, cell 0 is taken and the next search starts at 0.
        indexCardSmall = (indexCardSmall + 1) % count;
        return cell;
    }
    return nullptr;
}

// --- Hiding -----------------------------------------------------------------------------------------------

void CardSystemIngame::HideSmallCard(CardStat stat, bool isAwaken, bool immediate) {
    const Handle<CardSystemIngame> hud = Instance();
    // The awakened form of a replacing kind ignores a hide that isn't immediate.
    if (!hud || (!immediate && isAwaken && hud->TypeCardAwakenReplace.contains(stat))) return;
    if (const auto big = ShownCardOf(hud->cardBigIngames, stat, isAwaken, false)) big->WillHide(immediate);
    if (const auto trail = ShownCardOf(hud->cardTrailIngames, stat, isAwaken, false))
        trail->WillHide(immediate);
    if (const auto small = ShownCardOf(hud->cardSmallIngames, stat, isAwaken, false)) small->Hide(immediate);
}

Handle<CardSmallIngame> CardSystemIngame::SmallCardOf(CardStat stat) const {
    return ShownCardOf(cardSmallIngames, stat, false, true);
}

void CardSystemIngame::HideSmallCard(CardStat stat, bool) {
    // The second argument has no effect: this overload hides at once. It acts only if the kind has
    // a small card, and passes on that card's form.
    const Handle<CardSmallIngame> small = Instance() ? Instance()->SmallCardOf(stat) : nullptr;
    if (small) HideSmallCard(stat, small->isAwaken, true);
}

void CardSystemIngame::CacheAndHideSmallCard(int gunID, CardStat stat) {
    const Handle<CardSmallIngame> small = Instance() ? Instance()->SmallCardOf(stat) : nullptr;
    if (!small) return;
    // The form is noted before the card is hidden and its cell can go to another. Parking the same
    // gun and kind again overwrites the note.
    Instance()->cacheHide[{gunID, stat}] = {stat, small->isAwaken, small->isReplace};
    HideSmallCard(stat, small->isAwaken, true);
}

void CardSystemIngame::CacheAddToQueue(int gunID, CardStat stat) {
    if (!Instance()) return;
    // `extract` removes the note, so a parked card returns once; without a note nothing happens.
    if (const auto parked = Instance()->cacheHide.extract({gunID, stat}))
        AddToQueue(stat, parked.mapped().isAwaken, parked.mapped().isReplace);
}

DESCRIBE(CardSystemIngame, Component) {
    FIELDS(TypeCardShow, TypeCardAwakenShow, TypeCardSmall, TypeCardAwakenSmall, TypeCardAwakenReplace,
           TypeCardOnGun, smallHorizontalLayoutGroup, cardSmallIngames, cardBigSlotIngames, cardBigIngames,
           cardTrailIngames);
    order(-1);  // right after the cards' controller
}

}  // namespace QProject
