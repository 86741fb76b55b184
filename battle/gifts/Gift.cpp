/*
 * Queues gifts and shows them one at a time, 0.2 seconds apart. CreateGift and CreateGiftReward
 * also report to quests and tracking, while the visual variants only add to listGiftReward. frame
 * takes the newest entry and hands it to Show, which puts the word at the crosshair and adds
 * either coins or a label at the point of the drop. Items come from giftPool and have to go back
 * there.
 */
#include "battle/gifts/Gift.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/gifts/Eff_BossDrop.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/hud/popups/AutoDestroy.h"
#include "battle/hud/popups/Text3D.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/quests/QuestTypes.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "meta/quests/QuestManager.h"
#include "services/analytics/TrackingManager.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

namespace {

Shared<BattleConfig> SelectedBattle() {
    return QSystem::instance()->GetConfigByID(QSystem::instance()->state.curBattleIDSelect);
}

Vector3 Scattered(Vector3 point) {
    constexpr float kMost = 1.5f;  // metres
    point.x += sharedRandom().range(-kMost, kMost);
    point.z += sharedRandom().range(-kMost, kMost);
    return point;
}

}  // namespace

void Gift::started() {
    // Prepares one copy of each effect ahead of the first drop; empty names mark kinds without
    // one.
    for (const std::string& effect : strEffects) {
        if (!effect.empty()) EffectPoolManager::InitEff(effect, 1, false);
    }
}

// --- The queue --------------------------------------------------------------------------------------------

void Gift::CreateGift(const Reward& gift, Vector3 pos, bool forceonground, bool bigDrop) {
    constexpr float kDeepest = 16384;
    const MissionType mission = QSystem::instance()->missiontype();
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle || !battle->CanAddItemDrop(gift->typeGiftReward, gift->value) ||
        mission == MissionType::CashMission || mission == MissionType::TrialSkin ||
        mission == MissionType::SideMission)
        return;
    if (mission != MissionType::AR) {
        // The ray starts one unit higher, so a point lying exactly on the ground still finds it.
        // Without a hit, or with forceonground, the height becomes 0. AR battles keep the point as
        // given.
        const auto ground = physics().ray(pos + Vector3::up(), -Vector3::up(), kDeepest, kAllLayers);
        pos.y = ground && !forceonground ? ground->point.y : 0;
    }
    // The queue gets its own copy, so later changes to the caller's reward don't reach it.
    CreateGiftReward(gift->Clone(), pos, bigDrop);
}

void Gift::CreateGiftReward(const Reward& randomReward, const Vector3& pos, bool isBossDrop) {
    listGiftReward.add({randomReward, pos, isBossDrop});
    // Counted when queued, not when shown.
    QuestManager::Counter(QuestType::Bonus, 0);
    TrackingManager::GiftReceived(randomReward);
}

void Gift::CreateGiftRewardVisual(const Reward& reward, const Vector3& pos) {
    // Marked as a boss drop for ordinary kills too, so these coins also fall from above.
    listGiftReward.add({reward, pos, true});
}

void Gift::CreateVisualGift(Vector3 position, bool isBoss, eTypeGiftReward moneyType) {
    if (!isBoss) return CreateGiftRewardVisual(GetVisualGift(moneyType, 1), Scattered(position));
    if (!CheckHaveBossMission()) return;
    const int gold = SelectedBattle()->paymoney;
    // Never more drops than gold, so each is worth at least 1. With no gold the loop doesn't run
    // and nothing is divided by zero.
    const int drops = std::min(gold, maxGiftVisual);
    for (int i = 0; i < drops; ++i) {
        // The last drop carries the remainder: 23 gold in 5 drops gives 4, 4, 4, 4 and 7.
        const int share = gold / drops + (i + 1 == drops ? gold % drops : 0);
        // Scatters from the previous drop, not from the boss, so the coins can wander further than
        // 1.5 metres.
        if (i > 0) position = Scattered(position);
        CreateGiftRewardVisual(GetVisualGiftBoss(std::uint16_t(share)), position);
    }
}

bool Gift::CheckHaveBossMission() {
    const Shared<BattleConfig> battle = SelectedBattle();
    return battle && battle->bossID != 0;
}

Gift::Reward Gift::GetVisualGift(eTypeGiftReward kind, std::uint16_t number) {
    const Reward reward = Reward::make();
    reward->Type = std::uint8_t(kind);
    reward->typeGiftReward = kind;
    reward->value = number;
    return reward;
}

// --- What is seen -----------------------------------------------------------------------------------------

void Gift::frame() {
    constexpr float kBetweenTwo = 0.2f;
    // An empty queue resets the wait, so the next gift appears in the first frame after it
    // arrives.
    timeStack = listGiftReward.empty() ? 0 : timeStack - TimeScaleManager::ScaleDeltaTime();
    if (listGiftReward.empty() || timeStack > 0) return;
    timeStack = kBetweenTwo;
    // A copy, because the entry is removed before it is shown.
    const Drop newest = listGiftReward.last();
    listGiftReward.removeAt(listGiftReward.size() - 1);
    if (newest.reward) Show(newest);
}

void Gift::Show(const Drop& drop) {
    constexpr int kWord = 1;
    constexpr float kUntilFaded = 0.95f;  // seconds; then it would begin again
    CDebug::LogL(format("gift {0} {1}", drop.reward->typeGiftReward, drop.reward->value));
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    const bool hasCrosshair = hud && hud->targetPanel && hud->targetPanel->Center;
    // Without a crosshair the word is placed at the origin.
    const Handle<SceneObject> item =
        SpawnItem(kWord, hasCrosshair ? hud->targetPanel->Center->position() : Vector3(), {});
    // Relies on the order of the enum: kinds up to PayMoney are money. strEffects needs an entry
    // for each of them, as ShowCoins uses the kind as index.
    drop.reward->typeGiftReward <= eTypeGiftReward::PayMoney ? ShowCoins(drop) : ShowLabel(drop);
    const Handle<AutoDestroy> fade = item->component<AutoDestroy>();
    // The item carries its reward, which GetRewardFormGift reads back.
    fade->GiftRewardRecord = drop.reward;
    fade->Enable(drop.point);
    giftPool->giveBackAfter(item, kUntilFaded);
}

void Gift::ShowCoins(const Drop& drop) const {
    if (QSystem::instance()->missiontype() == MissionType::AR) return;
    const Handle<SceneObject> effect =
        EffectPoolManager::SpawnEff(strEffects[int(drop.reward->typeGiftReward)]);
    if (!effect) return;
    // Must come before SetInitPosition, which takes the landing point from the object.
    effect->setPosition(drop.point);
    const Handle<Eff_BossDrop> coins = effect->component<Eff_BossDrop>();
    const std::string value = std::to_string(drop.reward->value);
    drop.isBossDrop ? coins->SetInitPosition(drop.point, value) : coins->Setvalue(value);
}

/// All that is no money lies there as a picture.
void Gift::ShowLabel(const Drop& drop) {
    constexpr int kLabel = 0;
    const Handle<Text3D> label = SpawnItem(kLabel, drop.point, {})->component<Text3D>();
    // Unlike the word, the label gets no timed return here; it is handed this component instead.
    label->gift = this;
    label->Init(format("+{0}", drop.reward->value), drop.point, Color::white(),
                int(drop.reward->typeGiftReward));
}

Handle<SceneObject> Gift::SpawnItem(int index, const Vector3& position, const Quaternion& rotation) {
    return giftPool->take(itemPrefabs[index], position, rotation);
}

void Gift::Despawn(const Handle<SceneObject>& item) {
    giftPool->giveBack(item);
}

Gift::Reward Gift::GetRewardFormGift(const Handle<SceneObject>& item) {
    // Read before the item goes back, since the pool may hand it out again with another reward.
    const Reward reward = item->component<AutoDestroy>()->GiftRewardRecord;
    Despawn(item);
    return reward;
}

DESCRIBE(Gift, Component) {
    FIELDS(giftPool, itemPrefabs, strEffects, maxGiftVisual);
}

}  // namespace QProject
