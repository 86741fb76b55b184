/*
 * Sends gift boxes along numbered routes, each route on its own timer, and carries out what an
 * opened box holds. Bring finds or makes the manager, takes back boxes still out, sets the count
 * and runs Init, which fills the routes and timers that frame reads. From then on frame works by
 * state: Nomal sends boxes, Stop waits, Start sets the waiting boxes moving again and returns to
 * Nomal. The boxes travel by themselves and come back through Despawn or DestroyEnvironment, both
 * of which end in giftPool.
 */
#include "battle/gifts/GiftRouteManager.h"

#include "battle/gameplay/Happening.h"
#include "battle/gifts/Eff_BossDrop.h"
#include "battle/gifts/LuckyGiftController.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/scene/props/BattleStage.h"
#include "battle/scene/routes/QRoute.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/positions/ConfigGiftRoute.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "data/economy/Money.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

namespace {

float Varied(float value, float by) {
    return value + sharedRandom().range(-by, by);
}

void CountGiftTime(bool runs) {
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->CountingTimeGift = runs;
}

}  // namespace

// The assignment sets every field that is not given back to its default. So timeSpawn is 0, and
// the first UpdateTime already allows a box.
void GiftRouteManager::RouteInfo::Init(float usualSpeed, float alphaSpeed, float usualTime, float alphaTime) {
    *this = {usualSpeed, alphaSpeed, usualTime, alphaTime};
    speed = Varied(configSpeed, configAlphaSpeed);
}

// Once canSpawn is true it stays so until UpdateSpawn, so a box that is due waits rather than
// being lost.
void GiftRouteManager::RouteInfo::UpdateTime() {
    currentTimeSpawn += TimeScaleManager::ScaleDeltaTime();
    if (currentTimeSpawn >= timeSpawn) canSpawn = true;
}

// Draws the values for the next box. With a usual time of 4 and a variation of 1, the next wait is
// between 3 and 5 seconds.
void GiftRouteManager::RouteInfo::UpdateSpawn() {
    canSpawn = false;
    currentTimeSpawn = 0;
    speed = Varied(configSpeed, configAlphaSpeed);
    timeSpawn = Varied(configTimeSpawn, configAlphaTimeSpawn);
}

Handle<GiftRouteManager> GiftRouteManager::instance() {
    return world().first<GiftRouteManager>();
}

void GiftRouteManager::Bring(int boxes) {
    Handle<GiftRouteManager> manager = instance();
    if (!manager) {
        const Handle<BattleStage> stage = world().first<BattleStage>();
        if (!stage) return;
        const auto routes = load<SceneObject>("Prefabs/Battle/Gifts/GiftRoutes");
        manager = world().copy(routes, &stage->object())->component<GiftRouteManager>();
    }
    // Held in a list of its own, because Despawn gives boxes back to the pool while the loop runs.
    const List<Handle<SceneObject>> earlier = manager->giftPool->copiesOut();
    for (const Handle<SceneObject>& box : earlier) manager->Despawn(box);
    manager->boxesLeft = boxes;
    manager->Init();
}

void GiftRouteManager::Init() {
    routes = object().componentsBelow<QRoute>();
    for (const Handle<QRoute>& route : routes) route->CalculateSegments();
    routeInfo.clear();
    // The table's key serves as timer key and as position in routes alike. Without a table there
    // are no timers, and no box sets out.
    if (const auto table = Tables().configGiftRoute()) {
        for (const auto& [index, row] : table->GetDicRecord())
            routeInfo.set(index, {}).Init(row->speed, row->alphaSpeed, row->timeSpawn, row->alphaTimeSpawn);
    }
    currentState = eState::Nomal;
    for (const std::string& effect : strEffects) {
        if (!effect.empty()) EffectPoolManager::InitEff(effect, 1, true);
    }
}

// Route timers advance only in SendBoxes, so they stand still during a pause and resume where they
// were.
void GiftRouteManager::frame() {
    if (currentState == eState::Nomal) return SendBoxes();
    if (currentState == eState::Stop) return StandStill();
    StartAll();
    CountGiftTime(true);
    currentState = eState::Nomal;
}

// --- Boxes on their way -----------------------------------------------------------------------------------

void GiftRouteManager::SendBoxes() {
    constexpr int kSlowDownBelow = 34, kPlusTimeBelow = 67;  // of 100
    for (auto& [index, info] : routeInfo) {
        info.UpdateTime();
        // An empty boxesLeft does not equal 0, so an endless run passes this test, while a count
        // that is used up holds back every route.
        if (!info.canSpawn || boxesLeft == 0) continue;
        if (boxesLeft) --*boxesLeft;
        // Of the numbers 0 to 99, those up to 33 slow down, 34 to 66 add time and 67 to 99 hold a
        // reward; 50, for instance, adds time.
        const int drawn = sharedRandom().below(100);
        const eLuckyGift kind = drawn < kSlowDownBelow   ? eLuckyGift::SlowDownGift
                                : drawn < kPlusTimeBelow ? eLuckyGift::PlusTime
                                                         : eLuckyGift::Gift;
        // A battle without a time for gifts adds none.
        const bool isLaidOut = !itemPrefabs[int(kind)].empty();
        // itemPrefabs is read by the number of the kind, so it needs entries 0 to 2. A kind whose
        // entry is empty becomes a plain Gift.
        CreateGift(index, info.speed, isLaidOut ? kind : eLuckyGift::Gift, {});
        // Has to follow CreateGift, since it replaces the speed that this box was given.
        info.UpdateSpawn();
    }
}

void GiftRouteManager::CreateGift(int index, float speed, eLuckyGift kind, const Vector3& position) {
    // The table may have more rows than the scene has routes; a row without a route makes no box.
    if (index >= routes.size()) return;
    const Handle<SceneObject> box = SpawnItem(int(kind), position, {});
    box->setLocalEulerAngles({0, float(sharedRandom().below(360)), 0});
    box->component<LuckyGiftController>()->Init(index, speed, GetRoute(index));
}

// The fallback reads element 0, so there must be at least one route.
Handle<QRoute> GiftRouteManager::GetRoute(int index) const {
    return routes[index >= 0 && index < routes.size() ? index : 0];
}

Handle<SceneObject> GiftRouteManager::SpawnItem(int index, const Vector3& position,
                                                const Quaternion& rotation) {
    return giftPool->take(itemPrefabs[index], position, rotation);
}

void GiftRouteManager::Despawn(const Handle<SceneObject>& box) {
    giftPool->giveBack(box);
}

// Zero tells StandStill that the boxes have yet to be halted. It also starts the wait afresh: with
// 3 seconds to wait, a second call after 2 makes the pause last about 5 in all.
void GiftRouteManager::Stop() {
    currentTimeStop = 0;
    currentState = eState::Stop;
}

void GiftRouteManager::StandStill() {
    if (currentTimeStop == 0) {
        StopAll();
        CountGiftTime(false);
    }
    currentTimeStop += TimeScaleManager::ScaleDeltaTime();
    if (currentTimeStop < timeStop) return;
    currentState = eState::Start;
    currentTimeStop = 0;
}

void GiftRouteManager::StopAll() {
    for (const Handle<SceneObject>& box : giftPool->copiesOut())
        box->component<LuckyGiftController>()->Stop();
}

void GiftRouteManager::StartAll() {
    for (const Handle<SceneObject>& box : giftPool->copiesOut())
        box->component<LuckyGiftController>()->Move();
}

// --- An open box ------------------------------------------------------------------------------------------

void GiftRouteManager::DestroyEnvironment(int /*index*/, const Handle<SceneObject>& box,
                                          eLuckyGift luckyGift) {
    constexpr float kMoreSeconds = 5;
    SoundManager::PlayAudio2D(EffectID::GetGift);
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (luckyGift == eLuckyGift::PlusTime && hud) hud->PlusTimeGift(kMoreSeconds);
    if (luckyGift == eLuckyGift::SlowDownGift) Stop();
    // The place is read before Despawn hands the box back to the pool.
    if (luckyGift == eLuckyGift::Gift) GrantReward(box->position());
    Despawn(box);
    Happening::Tell(HappeningKind::Gift, enumName(luckyGift));
}

/// Grenades and aid kits are only shown: the player keeps no stock of them any more.
void GiftRouteManager::GrantReward(const Vector3& place) const {
    constexpr TradeFeature kFrom = TradeFeature::LuckyGift2DetroyEnvBattle;
    const auto table = Tables().configGiftRouteReward();
    const Shared<ConfigGiftRouteRewardRecord> reward = table ? table->GetRadomReward() : nullptr;
    // Without a table or a drawn record nothing is granted, yet the caller still removes the box.
    if (!reward) return;
    const eTypeGiftReward kind = reward->typeGiftReward();
    if (kind == eTypeGiftReward::GameMoney) QSystem::instance()->money.AddGameMoney(reward->value, kFrom);
    if (kind == eTypeGiftReward::PayMoney) QSystem::instance()->money.AddPayMoney(reward->value, kFrom);
    // Money has been added by now, so a kind without an effect still pays out. The effect list is
    // read by the number of the kind, hence the test of its size.
    if (kind > eTypeGiftReward::AidKit || int(kind) >= strEffects.size() || strEffects[int(kind)].empty())
        return;
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(strEffects[int(kind)]);
    if (!effect) return;
    effect->setPosition(place);
    if (const auto coins = effect->component<Eff_BossDrop>()) coins->Setvalue(std::to_string(reward->value));
}

DESCRIBE(GiftRouteManager, Component) {
    FIELDS(giftPool, itemPrefabs, strEffects, timeStop);
    OPERATIONS(Init);
}

}  // namespace QProject
