/*
 * Decides when a card acts and runs the effects it starts. A static table gives card kinds their
 * trigger and the source of their values; the ActiveCard calls look up the owned rows, test
 * unlocking, cooldown and chance, then take an effect from the pool, fill its outputs and start
 * it. Awakened cards take a similar path with their own configuration, running list and cooldowns.
 * On each frame Advance ages the running effects, gives spent ones back to the pool and lowers the
 * cooldowns. PoolObjectInBattle prepares the pool ahead of use, and DespawnAll ends whatever still
 * runs.
 */
#include <algorithm>
#include <limits>

#include "battle/hud/panels/PerkIngameView.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Random.h"
#include "engine/object/SceneObject.h"
#include "engine/pool/Pool.h"
#include "engine/time/Clock.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/CardSystemIngame.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuHurtEvent.h"

namespace QProject {

namespace {

/// A value that an effect is given.
struct CardValue {
    // The order matters: the awakened lookup below uses the distance from V1 as an array index, so
    // V1 to Endless must stay in step with that array. None comes first and is the default, so a
    // value left out of a rule reads as 0.
    enum Source { None, X, Y, Z, V1, V2, V3, V4, One, Endless };
    Source source = None;
    float factor = 1;

    // Meant for None, X, Y and Z only, as anything that is not None, X or Y reads Z. With the
    // factor 0.01, an X of 15 becomes 0.15.
    float Of(const ConfigCardRecord& card, int level) const {
        if (source == None) return 0;
        return factor * (source == X   ? card.GetValueX(level)
                         : source == Y ? card.GetValueY(level)
                                       : card.GetValueZ(level));
    }
    // Takes None or a source from V1 on; X, Y and Z would give an index below 0. V3 gives index 2
    // and so Value3, One gives the constant 1, and Endless gives the largest float, for a value
    // that should never run out.
    double Of(const ConfigCardAwakenRecord& step) const {
        const float values[] = {step.Value1, step.Value2, step.Value3,
                                step.Value4, 1,           std::numeric_limits<float>::max()};
        return source == None ? 0 : factor * values[source - V1];
    }
};

/// How the cards of a kind act.
struct CardRule {
    // Always skips both chance and cooldown for a plain card. An awakened one skips only the
    // chance, since its cooldown is tested in either case.
    enum When {
        Always,
        Rolled,  ///< by the chance X, with the card's cooldown; when awakened, by the chance V1
        Never
    };
    CardStat stat;
    When when;
    CardValue output0, output1;
    // An awakened part that a rule leaves out stays Never, and an omitted cooldown is 0, which
    // locks nothing.
    struct {
        When when = Never;
        CardValue output0 = {}, output1 = {}, cooldown = {};
    } awakened;
    bool addsAwakened = false;  ///< to its own first value
};

// Answers null for a kind that has no row, and callers treat that as a card that does nothing. The
// table is static, so the returned pointer stays valid.
const CardRule* RuleOfCard(CardStat stat) {
    using enum CardStat;
    using enum CardValue::Source;
    using enum CardRule::When;
    constexpr float kPercent = 0.01f;
    // These turn whole percents into fractions. Rows that name {X} or {V1} directly pass the
    // number on unscaled, so check how an effect uses its output before swapping one form for the
    // other.
    constexpr CardValue kPartX{X, kPercent}, kPart1{V1, kPercent}, kPart2{V2, kPercent};
    // Columns are kind, trigger, two outputs, then the awakened trigger, its two outputs and its
    // cooldown, and last addsAwakened. Where the trigger is Rolled, X or V1 is already spent as
    // the chance, so the outputs start from Y or V2. For example, the awakened Dodged rolls
    // against V1, outputs V2 and V3, and then locks for V4.
    static constexpr CardRule kRules[] = {
        {FireRate, Always, kPartX, {}, {Rolled, kPart2}},
        {Power, Always, kPartX, {}, {Rolled, kPart2}},
        {ClipSize, Always, kPartX, {}, {Rolled, kPart2}},
        {CritRate, Always, {X}, {}, {Rolled, kPart2}},
        {CashInMainMission, Always, kPartX, {}, {Always, kPart1}, true},
        {CashInTower, Always, kPartX, {}, {Always, kPart1}, true},
        {CashInBoss, Always, kPartX, {}, {Always, kPart1}, true},
        {GoldInQuest, Always, {X}, {}, {Always, {V1}}},
        {Dodged, Rolled, {}, {}, {Rolled, {V2}, {V3}, {V4}}},
        {GravityField, Rolled, {Y}, {Z}, {Rolled, {}, {}, {V2}}},
        {BodyShield, Rolled, {}, {}, {Rolled, {V2}, {V3}, {V4}}},
        {ShieldUp, Always, {X}, {Y}, {Rolled, {V2}, {V3}, {V4}}},
        {HealHP, Always, {Y}, {}, {Always, {V1}, {V2}}},
        {DoubleClipSize, Rolled, {}, {}, {Rolled, kPart2}},
        {DoubleDamageInClipSize, Rolled, {}, {}, {Rolled, kPart2}},
        {PushNearByRovivuAway, Rolled, {Y}, {}, {Never}},
        {StrikeRandomRovivu, Rolled, {Y}, {Z}, {Rolled, {V2}, {V3}, {V4}}},
        {PowerFirstBullet, Always, {X}, {}, {Rolled, {V2}}},
        {ReflectRovivu, Rolled, {Y}, {}, {Rolled, {V2}, {V3}, {V4}}},
        {ExplosiveHead, Rolled, {Y}, {Z}, {Rolled, {One}, {}, {V2}}},
        {ElectricShot, Rolled, {Y}, {Z}, {Rolled, {Endless}, {}, {V2}}},
        {DoubleCritChangeInClipSize, Rolled, {}, {}, {Rolled, {V2}, {}, {V3}}},
        {FireWall, Rolled, {Y}, {Z}, {Always, kPart1, {V2}}},
        {SlowTime, Rolled, {}, {}, {Never}},
        {IncreaseDamageGun1, Always, kPartX, {}, {Always, kPart1}},
        {IncreaseDamageGun2, Always, kPartX, {}, {Always, kPart1}},
        {IncreaseDamageGun3, Always, kPartX, {}, {Always, kPart1}},
        {IncreaseDamageGun4, Always, kPartX, {}, {Always, kPart1}},
        {AddCritDamageInClipSize, Rolled, {Y}, {}, {Rolled, kPart2}},
        {Revival, Rolled, {}, {}, {Always, {V1}, {V2}}},
        {UltraRocket, Rolled, {Y}, {}, {Rolled, {V2}, {}, {V3}}},
        {IceBullet, Rolled, {Y}, {Z}, {Rolled, {One}}}};
    const CardRule* rule = std::ranges::find(kRules, stat, &CardRule::stat);
    return rule == std::end(kRules) ? nullptr : rule;
}

template <class Effect>
Handle<Effect> TakeCardEffect(Pool& pool, const Handle<Effect>& original) {
    // A kind without a template gives null instead of an empty pooled object, and the callers then
    // start nothing.
    return original ? pool.take(original->object())->template component<Effect>() : nullptr;
}

}  // namespace

// Draws from 0 to 100, so a chance of 25 passes about one time in four and 100 passes every time.
// With IsCheat on, a second draw against CheatPercent replaces the first result and the card's own
// chance has no say.
bool CardSystemController::Rolls(float percent) const {
    const bool acts = gameRandom().range(0.0f, 100.0f) <= percent;
    return IsCheat ? gameRandom().range(0.0f, 100.0f) <= CheatPercent : acts;
}

// Reads DamageMultiply as a percentage of the current fire power: a fire power of 200 and a
// multiplier of 50 give about 100. Without a controller or its data asset the answer is 0.
double CardSystemController::GetDamageMultiply() {
    const Handle<CardSystemController> cards = Instance();
    if (!cards || !cards->cardActivityScriptableObject) return 0;
    return GunSystem::Instance()->GetFirePower() * double(0.01f) *
           cards->cardActivityScriptableObject->DamageMultiply;
}

// Looks only at plain effects that are still running; an awakened effect of the same kind does not
// count.
bool CardSystemController::GetCardActivated(CardStat stat) {
    const Handle<CardSystemController> cards = Instance();
    return cards && cards->CardActivated.find([&](const auto& effect) { return effect->MyCardStat == stat; });
}

void CardSystemController::OnRovivuHurt(const RovivuHurtEvent& event) {
    // The awakened rocket is tried only after the plain one has really started, so a failed roll
    // or a running cooldown of the plain card stops both.
    if (event.isShot && event.damage > 0 && ActiveCard(CardStat::UltraRocket, event.player, event.rovivu)) {
        ActiveCardAwaken(CardStat::UltraRocket, event.player, event.rovivu);
    }
    if (event.isKill && event.fromGun && !event.rovivu->IsBoss()) {
        ActiveCard(CardStat::ExplosiveHead, event.player, event.rovivu);
    }
}

// --- Cards ------------------------------------------------------------------------------------------------

double CardSystemController::ActiveCard(CardStat stat, double value) {
    for (const Row& card : OwnedRows(stat)) {
        const auto effect = ActiveCard(card, GetCardInfoByID(card->ID).Level, nullptr, nullptr);
        if (effect) return effect->Output0 * value;
    }
    return 0;
}

Handle<CardActivity> CardSystemController::ActiveCard(CardStat stat, const Handle<PlayerController>& player,
                                                      const Handle<RovivuBase>& zombie) {
    // Only the first owned row is tried here, while the overload that takes a value goes on to the
    // next row when one does not act.
    const List<Row> owned = OwnedRows(stat);
    if (owned.empty()) return nullptr;
    return ActiveCard(owned.first(), GetCardInfoByID(owned.first()->ID).Level, player, zombie);
}

Handle<CardActivity> CardSystemController::ActiveCard(const Row& card, int level,
                                                      const Handle<PlayerController>& player,
                                                      const Handle<RovivuBase>& zombie) {
    const CardRule* rule = RuleOfCard(card->CardStat);
    if (!rule || !Unlocked()) return nullptr;
    if (rule->when == CardRule::Rolled) {
        CardSystemController& cards = *Instance();
        // The cooldown is tested before the chance, so a locked card draws no random number. The
        // lock belongs to the kind, not to the single card.
        if (cards.dicCardLockTime.get(rule->stat) > 0 || !cards.Rolls(card->GetValueX(level))) return nullptr;
        cards.dicCardLockTime.set(rule->stat, card->Cooldown);  // first: what it does may ask for it again
    }
    return ActiveCardImmediate(card, level, player, zombie);
}

Handle<CardActivity> CardSystemController::ActiveCardImmediate(CardStat stat,
                                                               const Handle<PlayerController>& player,
                                                               const Handle<RovivuBase>& zombie) {
    // This way in skips the roll and the cooldown and does not ask whether the player owns the
    // card. A level below 1 is raised to 1 so that the value lookups get a real level.
    const Row card = Unlocked() ? Tables().ConfigCard()->GetCardByStat(stat) : nullptr;
    if (!card) return nullptr;
    return ActiveCardImmediate(card, std::max(GetCardInfoByID(card->ID).Level, 1), player, zombie);
}

Handle<CardActivity> CardSystemController::ActiveCardImmediate(const Row& card, int level,
                                                               const Handle<PlayerController>& player,
                                                               const Handle<RovivuBase>& zombie) {
    const CardRule* rule = RuleOfCard(card->CardStat);
    const Handle<CardActivity> effect =
        rule && Unlocked() ? Instance()->SpawnCardActivityObject(rule->stat) : nullptr;
    if (!effect) return nullptr;
    // Both outputs are filled before Init, so that whatever the effect does on starting can
    // already read them.
    effect->Output0 = rule->output0.Of(*card, level);
    effect->Output1 = rule->output1.Of(*card, level);
    // The awakened value joins the plain one in a single output: an X of 10 and a V1 of 5 give
    // 0.10 + 0.05 = 0.15. If the awakened card does not act, 0 is added.
    if (rule->addsAwakened) effect->Output0 += float(ActiveCardAwaken(rule->stat));
    effect->Init(player, zombie);
    // From here on the list keeps the effect running until Advance or DespawnAll ends it. Several
    // effects of one kind may be in it at once.
    Instance()->CardActivated.add(effect);
    if (const Handle<PerkIngameView> column = PerkIngameView::Instance()) column->OnPerkActivate(effect);
    CardSystemIngame::AddToQueue(rule->stat, false, false);
    return effect;
}

Handle<CardActivity> CardSystemController::SpawnCardActivityObject(CardStat stat) {
    if (!cardActivityScriptableObject) return nullptr;
    return TakeCardEffect(*Pool, cardActivityScriptableObject->GetCardActivityByStat(stat));
}

// --- Awakened cards ---------------------------------------------------------------------------------------

double CardSystemController::ActiveCardAwaken(CardStat stat) {
    // Stops at the first row that acts and hands back its raw Output0, with 0 when none does.
    for (const Row& card : OwnedRows(stat)) {
        const auto effect = ActiceCardAwaken(card->ID, GetCardInfoByID(card->ID).Level, nullptr, nullptr);
        if (effect) return effect->Output0;
    }
    return 0;
}

Handle<CardAwakenActivity> CardSystemController::ActiveCardAwaken(CardStat stat,
                                                                  const Handle<PlayerController>& player,
                                                                  const Handle<RovivuBase>& zombie) {
    Handle<CardAwakenActivity> last;
    // Unlike the overload above, this tries every owned row and answers with the result of the
    // last.
    for (const Row& card : OwnedRows(stat))
        last = ActiceCardAwaken(card->ID, GetCardInfoByID(card->ID).Level, player, zombie);
    return last;
}

Handle<CardAwakenActivity> CardSystemController::ActiceCardAwaken(int cardID, int level,
                                                                  const Handle<PlayerController>& player,
                                                                  const Handle<RovivuBase>& zombie) {
    if (!Unlocked()) return nullptr;
    // No record for this card and level means that the card has no awakened step to run, and the
    // call ends quietly.
    const auto step = Tables().ConfigCardAwaken()->GetCurrentConfigByCardIDAndLevel(cardID, level);
    const CardRule* rule =
        step ? RuleOfCard(Tables().ConfigCard()->GetConfigById(step->IdCard)->CardStat) : nullptr;
    if (!rule || rule->awakened.when == CardRule::Never) return nullptr;
    CardSystemController& cards = *Instance();
    if (cards.dicCardAwakenLockTime.get(rule->stat) > 0) return nullptr;
    // Value1 serves as the chance only for Rolled kinds. For Always kinds the roll is skipped,
    // which leaves Value1 free to be an output.
    if (rule->awakened.when == CardRule::Rolled && !cards.Rolls(step->Value1)) return nullptr;

    const Handle<CardAwakenActivity> effect = cards.SpawnCardAwakenActivityObject(rule->stat);
    if (!effect) return nullptr;
    effect->Output0 = rule->awakened.output0.Of(*step);
    effect->Output1 = rule->awakened.output1.Of(*step);
    // The lock is set before Init, so an effect that sets off its own kind again while starting
    // finds it closed. A V4 of 8 as the source keeps the kind locked for 8 seconds.
    cards.dicCardAwakenLockTime.set(rule->stat, float(rule->awakened.cooldown.Of(*step)));
    effect->Init(player, zombie);
    cards.CardAwakenActivited.add(effect);
    CardSystemIngame::AddToQueue(rule->stat, true, false);
    return effect;
}

Handle<CardAwakenActivity> CardSystemController::SpawnCardAwakenActivityObject(CardStat stat) {
    if (!cardAwakenActivityScriptableObject) return nullptr;
    return TakeCardEffect(*Pool, cardAwakenActivityScriptableObject->GetCardAwakenActivityByStat(stat));
}

// --- Running effects --------------------------------------------------------------------------------------

template <class Effect>
void CardSystemController::End(List<Handle<Effect>>& running, int index) {
    // The handle is copied first because removeAt drops the list's own. Despawn must come before
    // giveBack, so that the effect has put its parts away by the time the pool can hand it out
    // again.
    const Handle<Effect> effect = running[index];
    running.removeAt(index);
    effect->Despawn();
    Pool->giveBack(effect->object());
}

/// From the last to the first: those that are started meanwhile wait for the next frame.
template <class Effect>
void CardSystemController::Advance(List<Handle<Effect>>& running, OrderedMap<CardStat, float>& cooldowns,
                                   bool isAwaken) {
    const float passed = clock().deltaTime();
    for (int i = running.size() - 1; i >= 0; --i) {
        const Handle<Effect> effect = running[i];
        // Time is tested twice: an effect that runs out during this update ends in the same frame,
        // and one that starts with no time left ends without being updated.
        if (effect->CurTimeLive > 0) effect->MyUpdate(passed);
        if (effect->CurTimeLive > 0) continue;
        // The kind is read before End, after which the object belongs to the pool again.
        const CardStat stat = effect->MyCardStat;
        End(running, i);
        // Two effects of one kind share a small card, so it stays until the last of them ends.
        // Kinds for which IsOnGun holds ask to hide it at every end.
        const bool goesOn =
            running.find([&](const Handle<Effect>& other) { return other->MyCardStat == stat; });
        if (!goesOn || CardSystemIngame::IsOnGun(stat))
            CardSystemIngame::HideSmallCard(stat, isAwaken, false);
    }
    // Entries are never removed here and may sink below 0, which is why the cooldown tests ask for
    // more than 0.
    for (auto& [stat, left] : cooldowns) left -= passed;
}

void CardSystemController::frame() {
    Advance(CardActivated, dicCardLockTime, false);
    Advance(CardAwakenActivited, dicCardAwakenLockTime, true);
}

void CardSystemController::DespawnAll() {
    const Handle<CardSystemController> cards = Instance();
    // Each effect goes through End, so it is despawned and returned to the pool, not just dropped
    // from its list. The size is read anew on every pass, so an effect added to the list meanwhile
    // is ended too.
    if (!cards) return;
    while (!cards->CardActivated.empty()) cards->End(cards->CardActivated, cards->CardActivated.size() - 1);
    while (!cards->CardAwakenActivited.empty())
        cards->End(cards->CardAwakenActivited, cards->CardAwakenActivited.size() - 1);
    cards->dicCardAwakenLockTime.clear();
    CardSystemIngame::Clear();
}

void CardSystemController::PoolObjectInBattle() {
    if (!Unlocked() || !Instance()->cardActivityScriptableObject) return;
    const CardSystemController& cards = *Instance();
    const auto prepare = [&](const auto& effect) {
        if (effect) cards.Pool->prepare(effect->object(), effect->PooledCount);
    };
    // Only cards in the active set are prepared, each with the PooledCount of its template, which
    // spares taking new objects in the middle of a fight. The awakened template is added only for
    // cards with an awaken level above 0.
    for (const int id : DicActiveCard().keys()) {
        const Row card = Tables().ConfigCard()->GetConfigById(id);
        if (!card) continue;
        prepare(cards.cardActivityScriptableObject->GetCardActivityByStat(card->CardStat));
        if (AwakenLevel(id) > 0)
            prepare(cards.cardAwakenActivityScriptableObject->GetCardAwakenActivityByStat(card->CardStat));
    }
}

}  // namespace QProject
