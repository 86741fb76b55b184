/*
 * Turns rows of event tables into rewards, then grants, shows or stores them. Of fixes the amount
 * once; after that, CanBeGiven guards the table lookups, AsGiven swaps a skin for gold, Give
 * changes the player's data and Show hands the visible part to RewardReceivedManager. Grant runs
 * these in the order they need. Owe and Settle share one stored list, through which a reward can
 * outlast the screen that won it. The kind of event decides, by the table of origins, what
 * analytics and boxes are told.
 */
#include "meta/liveops/panels/LiveReward.h"

#include <algorithm>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/shop/ConfigShopBank.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Tickets.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/BoxItemData.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/liveops/LiveOpsData.h"
#include "meta/offers/PackGun.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/skins/SkinPictures.h"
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
    // Used in Of, when the reward is made, so the stored amount already has it.
    bool growsCards = false;  ///< with the level of the player's boxes
};

const Origin& OriginOf(EventID event) {
    using enum TradeFeature;
    using enum BoxEarnLocation;
    // Fields left out keep the defaults of Origin. The entry for NONE has to stay first, because
    // OriginOf returns it for events that aren't listed.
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

// Owe adds to it, Settle empties it.
constexpr StoredRecord<List<LiveReward>> kOwedRewards{"owed_live_rewards"};

// A name that can't be read is looked up as NONE. Callers must expect null; CanBeGiven relies on
// it to refuse unknown boxes.
Shared<ConfigBoxDetailRecord> BoxNamed(const std::string& type) {
    return Tables().configBoxDetail()->GetRecordByBoxType(readEnum(type, BoxType::NONE));
}

// Goes by the order of the enum: whatever is placed between these two counts as a battle item, and
// Give passes it to BattleItemManager.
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

// The number of battles picks a multiplier, and without a row it is 1. An amount of 1000 at a
// multiplier of 2.5 makes 2500, which then goes through RoundToK.
int LiveReward::CashValue(int amount, int battles) {
    const auto progress = Tables().ConfigShopBankCashProgression()->GetConfigById(battles, true);
    return toInt(FloatExtensions::RoundToK(float(amount) * (progress ? progress->Multiplier : 1)));
}

std::string LiveReward::Name() const {
    if (IsGunOrSkin(Type)) {
        const PackGun gun(Val);
        // A gun without a skin number is named by its skin 0.
        return toUpper(NameOfSkin(gun.picName, gun.skin.value_or(0)));
    }
    const auto box = Type == ItemType::GACHABOX ? BoxNamed(Val) : nullptr;
    return box ? ResourceStringController::GetLocalizedString(box->boxName, box->boxName) : "";
}

std::string LiveReward::Caption() const {
    const std::string name = Name();
    return name.empty() ? format("{0:N0}", Amount) : name;
}

// --- Granting ---------------------------------------------------------------------------------------------

bool LiveReward::CanBeGiven() const {
    using enum ItemType;
    // Guns, skins and boxes need a row in their tables, as Give uses it unasked. Money and tickets
    // need none.
    switch (Type) {
        case WEAPON:
            return bool(PackGun(Val).GunRow());
        case WEAPON_SKIN:
            return bool(PackGun(Val).SkinRow());
        case CARD:
            // A rarity that can't be read becomes Undefined and so fails the comparison.
            return readEnum(Val, CardRarity::Undefined) < CardRarity::Undefined;
        case GACHABOX:
            return bool(BoxNamed(Val));
        case GOLD:
        case CASH:
        case HIJACK_TICKET:
        case RAIDBOSS_TICKET:
        case LUCKY_SPINNER_TICKET:
            return true;
        default:
            return IsBattleItem(Type);
    }
}

// Anything but a skin comes back unchanged, and so does a skin for which no gold is due. Event and
// Source go along, so the gold is booked like the reward it replaces.
LiveReward LiveReward::AsGiven() const {
    if (Type != ItemType::WEAPON_SKIN) return *this;
    const int gold = QSystem::instance()->skins.GoldInsteadOf(Val);
    return gold > 0 ? LiveReward{Event, ItemType::GOLD, "Icon_Gold3", gold, Source} : *this;
}

void LiveReward::Give() const {
    using enum ItemType;
    // Everything below uses rows and the skin number without a check, which holds only after this
    // one.
    if (!CanBeGiven()) return;
    const Origin& origin = OriginOf(Event);
    // A Source set on the reward itself goes before the usual one of its event.
    const auto source = [this](TradeFeature usual) {
        return Source == TradeFeature::Unknown ? usual : Source;
    };
    QSystem& system = *QSystem::instance();
    const PackGun gun(Val);
    switch (Type) {
        case WEAPON:
            return system.guns.InventoryUpdate(gun.GunRow()->idItem, User().GunLevel(), true);
        case WEAPON_SKIN:  // its bonuses count once
            // The replacement is gold, so this second Give ends in the case for GOLD and goes no
            // deeper.
            if (const LiveReward given = AsGiven(); given.Type != Type) return given.Give();
            if (!gun.HasSkin()) system.skins.UnlockGunSkinOnly(gun.picName, *gun.skin, false);
            return;
        case GOLD:
            return system.money.AddPayMoney(Amount, source(origin.gold));
        case CASH:
            return system.money.AddGameMoney(Amount, source(origin.cash));
        case CARD: {
            // The fallback isn't reached, since CanBeGiven has refused such names already.
            const int rarity = int(readEnum(Val, CardRarity::Common));
            const auto cards = BoxGachaManager::GenerateCardReward(rarity, Amount, origin.cards);
            return OwedBoxes::Add(*cards);
        }
        case GACHABOX:
            return OwedBoxes::Add(BoxNamed(Val)->id, origin.boxes, Amount);
        case HIJACK_TICKET:
            return system.tickets.AddHijackTicket(Amount, false);
        case RAIDBOSS_TICKET:
            return system.tickets.AddRaidBossTicket(Amount, false);
        case LUCKY_SPINNER_TICKET:
            return system.tickets.AddLuckySpinnerTicket(Amount, false);
        default:
            // Only battle items get here; CanBeGiven has turned away the other types.
            return BattleItemManager::Receive(Type, Amount, source(origin.gold));
    }
}

// Types not named here show nothing from this place. The amount is taken as it stands, so a skin
// that became gold must be passed as what AsGiven made of it.
void LiveReward::Show(const Vector3& from) const {
    if (Type == ItemType::WEAPON) RewardReceivedManager::AddWeapon(Val);
    if (Type == ItemType::WEAPON_SKIN) RewardReceivedManager::AddWeaponSkin(Val);
    if (Type == ItemType::GOLD) RewardReceivedManager::AddGold(Amount, from, true);
    if (Type == ItemType::CASH) RewardReceivedManager::AddCash(Amount, from, true);
}

void LiveReward::Grant(const Vector3& from) const {
    if (!CanBeGiven()) return;
    // This has to be asked before Give. Afterwards the player has the skin, so asking then could
    // present gold in place of the skin he has just won.
    const LiveReward given = AsGiven();
    given.Give();
    given.Show(from);
    RewardReceivedManager::ShowReward();
}

void LiveReward::Owe() const {
    kOwedRewards->add(*this);
    kOwedRewards.Save();
}

/// Live events belong to the normal game, and so do their rewards.
void LiveReward::Settle(const Vector3& from) {
    // Rewards that can't be settled now stay in the list for a later call.
    if (kOwedRewards->empty() || EventShortTimeController::IsInSpecialSpace()) return;
    const OneSave oneSave;
    // Copied and emptied before the first grant: a reward owed while these are granted isn't wiped
    // out, and a Settle called in between doesn't find the same ones again.
    const List<LiveReward> rewards = *kOwedRewards;
    kOwedRewards.Set({});
    for (const LiveReward& reward : rewards) reward.Grant(from);
    QSystem::instance()->SaveGameLocal();
}

// --- Showing ----------------------------------------------------------------------------------------------

void LiveReward::ShowIcon(const Handle<Image>& image, ItemType type, const std::string& val) {
    // Val is read by type: a gun or skin, a rarity, a box type, or else a sprite's name. A rarity
    // that can't be read shows the common card, while an unknown box clears the picture.
    switch (type) {
        case ItemType::WEAPON:
        case ItemType::WEAPON_SKIN:
            return GUIManager::LoadSpriteGunOrSkin(image, val);
        case ItemType::CARD:
            return image->setSprite(CardSystemController::GetSpriteRGBA(
                QUtil::GetCardInfoImage(readEnum(val, CardRarity::Common))));
        case ItemType::GACHABOX: {
            const auto box = BoxNamed(val);
            return image->setSprite(box ? CardSystemController::GetSpriteRGBA(box->boxImage) : nullptr);
        }
        default: {
            // The base sprites are asked only when the first lookup finds nothing.
            const Handle<Sprite> sprite = GUIManager::GetSpriteRGBA(val);
            image->setSprite(sprite ? sprite : GUIManager::GetSpriteBase(val));
        }
    }
}

// Only boxes and skins have a tooltip; other types, and names without a row, leave without showing
// one.
void LiveReward::ShowToolTip(const Handle<SceneObject>& parent, const Handle<SceneObject>& target,
                             ItemType type, const std::string& val) {
    if (type == ItemType::GACHABOX) {
        if (const auto box = BoxNamed(val))
            ToolTip::Instance()->ShowBoxToolTip(parent, target, ToolTip::BOX_REWARD_OFFSET, box->id);
    }
    if (type != ItemType::WEAPON_SKIN) return;
    const PackGun skin(val);
    if (skin.SkinRow())
        ToolTip::Instance()->ShowGunSkinToolTip(parent, target, {}, skin.GunRow()->idItem, *skin.skin);
}

}  // namespace QProject
