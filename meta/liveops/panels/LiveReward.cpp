#include "meta/liveops/panels/LiveReward.h"

#include <algorithm>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Stored.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/liveops/LiveOpsData.h"
#include "meta/liveops/LiveOpsReward.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/tooltips/ToolTip.h"

namespace QProject {

DESCRIBE(LiveReward) {
    FIELDS(Event, Type, Val, Amount, Source);
}

namespace {

/// How the rewards of one kind of event are told apart from others.
struct Origin {
    EventID event;
    TradeFeature gold = TradeFeature::Unknown, cash = TradeFeature::Unknown;
    BoxEarnLocation cards = BoxEarnLocation::EVENTSHORTTIME, boxes = BoxEarnLocation::EVENTSHORTTIME;
    bool growsCards = false;  ///< with the level of the player's boxes
};

const Origin& OriginOf(EventID event) {
    using enum TradeFeature;
    using enum BoxEarnLocation;
    static constexpr Origin kOrigins[] = {
        {EventID::NONE},
        {EventID::EVENT_LUCKY_WHEEL, Unknown, Unknown, EVENTSHORTTIME, EVENTSHORTTIME, true},
        {EventID::EVENT_STEP_UP_PURCHASE, Unknown, Unknown, EVENTSHORTTIME, EVENTSHORTTIME, true},
        {EventID::EVENT_WHEEL_OF_FORTUNE, ELO_LuckyWheel, LuckyWheel, ELO_WHEELOFFORTUNE, SPINNER},
        {EventID::EVENT_GACHA_BOX, ELO_LuckyWheel, GachaBox, ELO_GACHABOX, ELO_GACHABOX},
        {EventID::EVENT_EXCHANGE_SPIN, ELO_ExchangeSpin, ELO_ExchangeSpin, ELO_EXCHANGESPIN,
         ELO_EXCHANGESPIN}};
    const Origin* found = std::ranges::find(kOrigins, event, &Origin::event);
    return found != std::end(kOrigins) ? *found : kOrigins[0];
}

constexpr StoredRecord<List<LiveReward>> kOwedRewards{"owed_live_rewards"};

Shared<ConfigBoxDetailRecord> BoxNamed(const std::string& type) {
    return Tables().configBoxDetail()->GetRecordByBoxType(Query::ToEnum<BoxType>(type));
}

bool IsBattleItem(ItemType type) {
    return type >= ItemType::BOOST_TOXIC && type <= ItemType::CONSUM_COMBO;
}

}  // namespace

LiveReward LiveReward::Of(const EventLiveOpsSingleData& event, ItemType type, std::string val, int amount) {
    if (type == ItemType::CASH) amount = CashValue(amount, event.MaxBattleCompleted);
    if (type == ItemType::CARD && OriginOf(event.EventLiveOpsType).growsCards)
        amount = EventShortTimeController::GetMilestoneRewardMultipliedCardCount(amount);
    return {event.EventLiveOpsType, type, std::move(val), amount};
}

int LiveReward::CashValue(int amount, int maxBattleCompleted) {
    return LiveOpsReward::CashFor(amount, maxBattleCompleted);
}

// --- Granting ---------------------------------------------------------------------------------------------

bool LiveReward::CanBeGiven() const {
    return IsBattleItem(Type) || LiveOpsReward{Type, Val, Amount}.CanGrant();
}

void LiveReward::Grant(const Vector3& from) const {
    if (!CanBeGiven()) return;
    Origin origin = OriginOf(Event);
    if (Source != TradeFeature::Unknown) origin.gold = origin.cash = Source;
    if (IsBattleItem(Type)) return BattleItemManager::Receive(Type, Amount, origin.gold);
    const BoxEarnLocation boxes = Type == ItemType::CARD ? origin.cards : origin.boxes;
    LiveOpsReward{Type, Val, Amount}.Grant({origin.gold, origin.cash, boxes}, from);
    RewardReceivedManager::ShowReward();
}

void LiveReward::Owe() const {
    kOwedRewards->add(*this);
    kOwedRewards.Save();
}

/// Live events belong to the normal game, and so do their rewards.
void LiveReward::Settle(const Vector3& from) {
    if (kOwedRewards->empty() || EventShortTimeController::IsInSpecialSpace()) return;
    const OneSave oneSave;
    const List<LiveReward> rewards = *kOwedRewards;
    kOwedRewards.Set({});
    for (const LiveReward& reward : rewards) reward.Grant(from);
    QSystem::instance()->SaveGameLocal();
}

// --- Showing ----------------------------------------------------------------------------------------------

void LiveReward::ShowIcon(const Handle<Image>& image, ItemType type, const std::string& val) {
    switch (type) {
        case ItemType::WEAPON:
        case ItemType::WEAPON_SKIN:
            return GUIManager::LoadSpriteGunOrSkin(image, val);
        case ItemType::CARD:
            return image->setSprite(
                CardSystemController::GetSpriteRGBA(QUtil::GetCardInfoImage(Query::ToEnum<CardRarity>(val))));
        case ItemType::GACHABOX: {
            const auto box = BoxNamed(val);
            return image->setSprite(box ? CardSystemController::GetSpriteRGBA(box->boxImage) : nullptr);
        }
        default: {
            const Handle<Sprite> sprite = GUIManager::GetSpriteRGBA(val);
            image->setSprite(sprite ? sprite : GUIManager::GetSpriteBase(val));
        }
    }
}

void LiveReward::ShowToolTip(const Handle<SceneObject>& parent, const Handle<SceneObject>& target,
                             ItemType type, const std::string& val) {
    if (type == ItemType::GACHABOX) {
        if (const auto box = BoxNamed(val))
            ToolTip::Instance()->ShowBoxToolTip(parent, target, ToolTip::BOX_REWARD_OFFSET, box->id);
    }
    if (type != ItemType::WEAPON_SKIN) return;
    const List<std::string> parts = split(val, '_');
    const auto gun = Tables().configItem()->GetConfigByName(parts[0]);
    if (gun && parts.size() == 2)
        ToolTip::Instance()->ShowGunSkinToolTip(parent, target, {}, gun->idItem, parseOr(parts[1], 0));
}

}  // namespace QProject
