// How rewards fly into the bar along the top: a swarm of icons bursts out of the place where they were won
// and gathers at the counter, which counts up as they arrive.

#include <algorithm>

#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "ui/widgets/QLabel.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

constexpr int kStock = 30;             ///< icons in the air at the same time
constexpr float kFirstArrival = 0.9f;  ///< seconds from the burst
constexpr float kLastArrival = 1.8f;

/// Never the game's own: a flight changes nothing in the next battle.
Random& Scatter() {
    struct Flights {
        Random random{1};
    };
    return sessionState<Flights>().random;
}

// The limits belong to the lower step: 10,000 gives 5 icons, 49,999 gives 7 and 50,000 gives 12.
int IconsForCash(std::int64_t amount) {
    if (amount <= 10'000) return 5;
    return amount <= 49'999 ? 7 : 12;
}
// Small amounts get one icon for each unit, so 3 gives 3. From 8 to 999 it stays at 7, and 1000
// gives 12. Zero or less sends no icon, because the loop in ShowEffect does not run.
int IconsForGoldOrScore(std::int64_t amount) {
    if (amount <= 7) return int(amount);
    return amount <= 999 ? 7 : 12;
}

}  // namespace

// --- The icons --------------------------------------------------------------------------------------------

void TopPersistentHUD::FillPool() {
    // The icons are made in advance and switched off, so a burst only has to wake them. Without a
    // prefab the pool stays empty, and ShowEffect returns no flights.
    for (int i = 0; i < kStock && _effectPrefab; ++i) {
        const Handle<SceneObject> icon = world().copy(_effectPrefab->object(), PoolEffectContainer->object());
        icon->setActive(false);
        _poolEffect.push_back({icon->component<Image>(), {}});
    }
}

// Takes icons from the pool in a ring, and returns their flights so that a counter can wait for
// them. Three quick bursts of 12 need 36 icons, so with 30 in stock the third takes back the first
// six of the first burst.
List<Tween> TopPersistentHUD::ShowEffect(float fromX, float fromY, float toX, float toY, int amount,
                                         const Handle<Sprite>& sprite, float scale) {
    PoolEffectContainer->overridesOrder = true;
    List<Tween> flights;
    for (int i = 0; i < amount && !_poolEffect.empty(); ++i) {
        Flyer& flyer = _poolEffect[nextFlyer];  // the one that has been in the air for the longest time
        nextFlyer = (nextFlyer + 1) % _poolEffect.size();
        // Otherwise the old flight would go on pulling at the icon, and its end would hide it in
        // the middle of the new one.
        flyer.flight.stop();

        const Handle<SceneObject> icon = flyer.image->object();
        icon->setActive(true);
        flyer.image->setSprite(sprite);
        flyer.image->fitToPicture();
        icon->setPosition({fromX, fromY, 0});
        icon->setLocalScale({scale, scale, scale});

        // Larger bursts scatter wider: 5 icons stay within 50 units of the start on each axis, 12
        // within 120.
        const int spread = 10 * amount;
        const float x = fromX + float(Scatter().range(-spread, spread));
        const float y = fromY + float(Scatter().range(-spread, spread));
        // Out to the scattered point in 0.1 seconds, a tiny random pause, then 0.8 seconds to the
        // goal while shrinking to half. That makes 0.91 to 0.92 seconds in all, just after
        // kFirstArrival.
        flyer.flight = Sequence(this)
                           .append(tweenPosition(icon, {x, y, 0}, 0.1f).ease(Easing::InOutCirc))
                           .wait(Scatter().range(0.01f, 0.02f))
                           .append(tweenPosition(icon, {toX, toY, 0}, 0.8f).ease(Easing::InSine))
                           .join(tweenScale(icon, scale / 2, 0.8f).ease(Easing::InSine))
                           .onComplete([icon] { icon->setActive(false); });
        flights.add(flyer.flight);
    }
    return flights;
}

// --- Counters ---------------------------------------------------------------------------------------------

void TopPersistentHUD::Follow(Counter& counter, List<Tween> flights) {
    for (const Tween& flight : flights) {
        flight.onEnd([this, &counter] { Settle(counter); });
        counter.flights.add(flight);
    }
}

/// Back to rest, as soon as nothing is on its way any more.
void TopPersistentHUD::Settle(Counter& counter) {
    counter.flights.removeWhere([](const Tween& flight) { return flight.isOver(); });
    // Flights, count and kicks all report here when they end, in whatever order. As long as one of
    // them is under way the counter stays raised; the last one gets past this line, and
    // showBalance then replaces the number that was counted up.
    if (!counter.flights.empty() || counter.countUp.isActive() || counter.punch.isActive()) return;
    counter.canvas->overridesOrder = false;
    counter.showBalance();
    counter.icon->setLocalScale(Vector3::one());
}

// Puts the icon back to its resting size first, because a kick cut off halfway would leave it too
// large for the next to start from. For money, six kicks of 0.15 seconds last 0.9 seconds, which
// leads from kFirstArrival to kLastArrival.
void TopPersistentHUD::Punch(Counter& counter, float seconds, int times) {
    counter.punch.stop();
    counter.icon->setLocalScale(Vector3::one());
    counter.punch = kickScale(counter.icon, {0.5f, 0.5f, 0.5f}, seconds)
                        .loops(times)
                        .delay(kFirstArrival)
                        .onEnd([this, &counter] { Settle(counter); });
}

// The position is read on arrival and not at the burst, so the particles hit an icon that has
// moved meanwhile. Without a place they play where they are.
void TopPersistentHUD::PlayTick(const Handle<ParticleSystem>& tick, const Handle<SceneObject>& place) {
    if (!tick) return;
    callAfter(this, kFirstArrival, [tick, place] {
        if (place) tick->object().setPosition(place->position());
        tick->play();
    });
    callAfter(this, kLastArrival, [tick] { tick->stop(); });
}

// Takes the raised order away at once, without waiting for Settle; flights and counts go on.
void TopPersistentHUD::LowerCounters() {
    for (Counter* counter : {&cash, &gold, &energy}) counter->canvas->overridesOrder = false;
}

// --- Money ------------------------------------------------------------------------------------------------

void TopPersistentHUD::ShowMoneyEffect(Counter& counter, const Handle<QLabel>& number, Vector2 from,
                                       std::int64_t balance, std::int64_t amount, int icons,
                                       const Handle<Sprite>& sprite) {
    const Vector3 to = counter.icon->position();
    Follow(counter, ShowEffect(from.x, from.y, to.x, to.y, icons, sprite, 1));
    counter.canvas->overridesOrder = true;

    // The balance must already contain what was won. With 12,000 after winning 2,000, the label
    // drops to 10,000, waits there until kFirstArrival, passes 11,000 halfway and is back at
    // 12,000 a second after it began to count.
    const std::int64_t start = balance - amount;
    number->setText(QUtil::GetStringFormatNum(start));
    counter.countUp.stop();
    counter.countUp = tweenBetween(this, 0.0f, 1.0f, 1,
                                   [number, start, amount](float share) {
                                       const float now = float(start) + float(amount) * share;
                                       number->setText(QUtil::GetStringFormatNum(now));
                                   })
                          .delay(kFirstArrival)
                          .onEnd([this, &counter] { Settle(counter); });
    Punch(counter, 0.15f, 6);
    PlayTick(counter.tick, counter.icon);
}

void TopPersistentHUD::ShowCashEffect(float x, float y, std::int64_t cashValue,
                                      const Handle<Sprite>& sprite) {
    ShowMoneyEffect(cash, lbcash, {x, y}, QSystem::instance()->userData.GameMoney(), cashValue,
                    IconsForCash(cashValue), sprite);
}

void TopPersistentHUD::ShowGoldEffect(float x, float y, std::int64_t goldValue,
                                      const Handle<Sprite>& sprite) {
    ShowMoneyEffect(gold, lbgold, {x, y}, QSystem::instance()->userData.payMoney, goldValue,
                    IconsForGoldOrScore(goldValue), sprite);
}

// Counts in whole steps, one for each icon, where money glides. With 7 in stock after winning 3,
// it shows 4 at once and then 5, 6 and 7 at 0.9, 1.0 and 1.1 seconds. As with money, the gain has
// to be booked before the call.
void TopPersistentHUD::ShowEnergyEffect(float x, float y, int energyValue, const Handle<Sprite>& sprite) {
    constexpr int kMostIcons = 10;
    // A gain above 10 still gets ten icons and ten steps. With 40 after winning 25, it counts from
    // 15 to 25, and the rest comes when Settle calls showBalance.
    const int icons = std::clamp(energyValue, 0, kMostIcons);
    const int start = EventShortTimeEnergyController::Instance()->CurEnergy() - energyValue;
    SetFakeEnergy(start);
    const Vector3 to = energy.icon->position();
    Follow(energy, ShowEffect(x, y, to.x, to.y, icons, sprite, 0.5f));
    energy.canvas->overridesOrder = true;

    energy.countUp.stop();
    Sequence steps(this);
    steps.wait(kFirstArrival);
    for (int i = 1; i <= icons; ++i) {
        // Each step keeps its own number, since the loop is long over when it is shown.
        steps.call([this, now = start + i] { SetFakeEnergy(now); }).wait(0.1f);
    }
    steps.wait(0.5f);
    // Also runs when there are no icons, so that Settle still lowers the canvas raised above.
    energy.countUp = steps.onEnd([this] { Settle(energy); });
    if (icons > 0) Punch(energy, 0.1f, icons);
}

// --- Scores -----------------------------------------------------------------------------------------------

void TopPersistentHUD::ShowScoreEffect(const Target& target, Vector2 from, int score,
                                       const Handle<Sprite>& sprite) {
    if (!target.icon) return;  // the event is over
    const Vector3 to = target.icon->position();
    // These flights are not given to Follow: no number counts up here and no canvas is raised, so
    // nothing has to settle afterwards.
    ShowEffect(from.x, from.y, to.x, to.y, IconsForGoldOrScore(score), sprite, 1);
    // Brings a kick that is still running to its end, so that the next one starts from the resting
    // size. Punch gets there by setting the scale itself.
    target.punch.finish();
    target.punch = kickScale(target.icon, {0.25f, 0.25f, 0.25f}, 0.15f).loops(6).delay(target.delay);
    PlayTick(target.tick, target.icon);
}

void TopPersistentHUD::ShowSeasonPassScoreEffect(float x, float y, int score, const Handle<Sprite>& sprite) {
    ShowScoreEffect({PassSystem::GetEventIcon(EventID::BATTLEPASS_SEASONPASS), effTickSeasonPass,
                     _seasonPassIconTween, 0.9f},
                    {x, y}, score, sprite);
}
void TopPersistentHUD::ShowHeadShotMasterScoreEffect(float x, float y, int score,
                                                     const Handle<Sprite>& sprite) {
    ShowScoreEffect({PassSystem::GetEventIcon(EventID::BATTLEPASS_HEADSHOT_MASTER), effTickHeadshotMaster,
                     _headShotMasterIconTween, 0.9f},
                    {x, y}, score, sprite);
}
// The kick starts at 0.8 seconds here, a tenth before the particles, which PlayTick starts at
// kFirstArrival for every target. For the season pass both start together.
void TopPersistentHUD::ShowBulletRushScoreEffect(float x, float y, int score, const Handle<Sprite>& sprite) {
    ShowScoreEffect(
        {PassSystem::GetEventIcon(EventID::BULLET_RUSH), effTickBulletRush, _bulletRushIconTween, 0.8f},
        {x, y}, score, sprite);
}
void TopPersistentHUD::ShowSurvivalCupScoreEffect(float x, float y, int score, const Handle<Sprite>& sprite) {
    ShowScoreEffect(
        {PassSystem::GetEventIcon(EventID::SURVIVAL_CUP), effTickSurvivalCup, _survivalCupIconTween, 0.8f},
        {x, y}, score, sprite);
}

}  // namespace QProject
