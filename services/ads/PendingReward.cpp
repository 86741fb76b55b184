// The reward of an ad during which the game ended.

#include <algorithm>

#include "battle/items/BattleItemManager.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/economy/Money.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/drawing/Sprite.h"
#include "engine/routine/Timers.h"
#include "engine/time/Clock.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/daily/DailyBonusGui.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/screen/DailyQuestUI.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "meta/supply/BoosterKind.h"
#include "meta/supply/SupplyBox.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "meta/wheels/LuckySpinnerManager.h"
#include "meta/wheels/LuckyWheel.h"
#include "services/ads/AdsCallbacks.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// What the box says, and what closing it gives.
struct PendingOffer {
    // The id of a text, looked up when the box is shown.
    int message;
    // May be empty: the box is still shown, and closing it only clears the pending place.
    std::function<void()> give;
    // An empty string shows no amount at all, whereas no value lets ShowPendingOffer format the
    // noted one.
    std::optional<std::string> amount = {};  ///< in place of the value that was noted
    Handle<Sprite> icon = nullptr;           ///< in place of that of its kind
    float size = 0;                          ///< of the icon; 0: its own
    int subject = 0;                         ///< a text that the message names
};

// The icon for offers that bring none of their own. Kinds that aren't listed have no picture.
Handle<Sprite> IconOf(eTypeLuckyGift kind) {
    using enum eTypeLuckyGift;
    switch (kind) {
        case GameMoney:
            return GUIManager::GetSpriteRGBA("Icon_Money0");
        case PayMoney:
            return GUIManager::GetSpriteRGBA("Icon_Gold0");
        case FarmModeTicket:
            return GUIManager::GetSpriteRGBA("Map_btn_FarmMode");
        case RaidBossTicket:
            return GUIManager::GetSpriteRGBA("Map_btn_raidboss");
        case BoosterDamage:
        case BoosterAmmo:
        case BoosterCash:
            return GUIManager::GetSpriteBase(BoosterKind::Of(kind).sprite);
        case BoxGacha:
            return CardSystemController::GetSpriteRGBA("ic_box_loot");
        case ESTEnergy:
            return GUIManager::GetSpriteBase("Icon_Energy");
        case Boost_Toxic:
        case Boost_Explosive:
        case Boost_Penetrating:
            return GUIManager::GetSpriteRGBA(toText(kind));
        default:
            return nullptr;
    }
}

// Relies on the order of SEGMENT_ID: the places from battle_result_x2_event to
// reward_open_box_gacha_event must be those of the event, with est_energy_refill standing apart. A
// place added between the two counts as one of the event.
bool IsOfEvent(SEGMENT_ID place) {
    return (place >= SEGMENT_ID::battle_result_x2_event &&
            place <= SEGMENT_ID::reward_open_box_gacha_event) ||
           place == SEGMENT_ID::est_energy_refill;
}

/// Nothing is given for another kind of reward.
PendingOffer MoneyOffer(int message, eTypeLuckyGift kind, int value, TradeFeature from) {
    if (kind == eTypeLuckyGift::GameMoney) {
        // Captures by value, because the function runs when the box closes, long after this call
        // has returned.
        return {message, [=] {
                    QSystem::instance()->money.AddGameMoney(value, from);
                    RewardReceivedManager::AddCash(value, {}, true);
                }};
    }
    if (kind != eTypeLuckyGift::PayMoney) return {message, {}};
    return {message, [=] {
                QSystem::instance()->money.AddPayMoney(value, from);
                RewardReceivedManager::AddGold(value, {}, true);
            }};
}

// Ticket offers pay exactly one play, so this text stands in for the noted value, which they don't
// use.
constexpr const char* kOneTicket = "1 x";

// The play for the ad becomes a free one. A day that has begun meanwhile must bring its own first.
PendingOffer RaidOffer(int message, eTypeLuckyGift kind) {
    if (kind != eTypeLuckyGift::RaidBossTicket) return {message, {}, kOneTicket};
    const auto give = [] {
        RaidBossManager_QV2::Init();
        // Asked only when the server's time is known, and before the play is added, so that a
        // change of day can't overwrite it.
        if (ServerConfigManager::HaveServerTime()) RaidBossManager_QV2::GetCurrentRemainTime_RaidBoss();
        RaidBossManager_QV2::CheatAddLimitPerDay(1);
        // The plays for ads are lowered only while some are left, so they don't go below zero.
        if (RaidBossManager_QV2::current_SaveData_RaidBoss_QV2().raidBoss_Limit_Ads_Perday > 0)
            RaidBossManager_QV2::CheatAddLimitAdsPerDay(-1);
    };
    return {message, give, kOneTicket};
}
PendingOffer FarmOffer(eTypeLuckyGift kind) {
    constexpr int kTextFarm = 102291;
    if (kind != eTypeLuckyGift::FarmModeTicket) return {kTextFarm, {}, kOneTicket};
    const auto give = [] {
        // Comes before the two changes below, as new limits made after them would wipe out the
        // returned play.
        if (FarmModeManager::IsNewDay()) FarmModeManager::GenerateNewLimit();
        int& adPlays = FarmModeManager::UserFarmModeData().current_LimitPlay_Ads;
        if (adPlays > 0) adPlays -= 1;
        FarmModeManager::CheatAddLimitPerDay(1, false);
    };
    return {kTextFarm, give, kOneTicket};
}

/// The next double claim needs no ad.
PendingOffer DoubleOffer(int message, eTypeLuckyGift kind, bool& isFree) {
    // The flag is held by reference and written when the box closes, so it must outlive this call.
    // The |= keeps a flag that is already set, and another kind of reward doesn't clear it.
    const auto give = [kind, &isFree] { isFree |= kind == eTypeLuckyGift::PayMoney; };
    return {message, give, "", GUIManager::GetSpriteRGBA("Map_btn_dailytask")};
}

PendingOffer BoostOffer(int message, eTypeLuckyGift kind, int value) {
    if (kind < eTypeLuckyGift::Boost_Toxic || kind > eTypeLuckyGift::Boost_Penetrating) return {message, {}};
    // Turns one enum into the other by distance: Boost_Toxic gives 0, and the next enumerator
    // gives 1. Both enums must therefore list the boosts in the same order, and the range check
    // above keeps other kinds out.
    const auto boost = BoostType(int(kind) - int(eTypeLuckyGift::Boost_Toxic));
    return {message,
            [=] { BattleItemManager::UpdateBoostQuantity(boost, value, TradeFeature::FreeBoostByAds); }};
}

/// Money, or something for battles.
PendingOffer CasinoOffer(int message, eTypeLuckyGift kind, int value) {
    // A kind and value that match no prize give an offer without a payout, so the box still opens
    // and the place is cleared.
    const std::optional<WheelPrize> prize = WheelPrize::OfAdReward(kind, value);
    if (!prize) return {message, {}};
    return {message, [prize] { prize->Grant(TradeFeature::Casino); }, {}, prize->Icon()};
}

PendingOffer BoosterOffer(eTypeLuckyGift kind) {
    constexpr int kTextBooster = 102287;
    const BoosterKind booster = BoosterKind::Of(kind);
    const auto give = [type = booster.type] {
        // Both values are written for any kind, even when the booster is None; only the call to
        // OnWatchAdsDone is left out then.
        SupplyBox::NextBuff() = type;
        SupplyBox::IsClaimForAd() = true;
        if (type != BoosterType::None) SupplyBox::Instance()->OnWatchAdsDone();
    };
    return {.message = kTextBooster, .give = give, .amount = "", .subject = booster.textDescription};
}

PendingOffer SpinOffer(eTypeLuckyGift kind, int value) {
    constexpr int kTextSpin = 102286;
    constexpr float kSizeOfCombo = 200;
    const std::optional<WheelPrize> prize = WheelPrize::OfAdReward(kind, value);
    if (!prize) return {kTextSpin, {}, ""};
    const auto give = [prize] {
        prize->Grant(TradeFeature::VideoAds);
        // The ad for this spin has been watched, so it is taken off the remaining ones here. The
        // max keeps a count of 0 at 0 instead of -1.
        LuckySpinnerManager::SetRemainAdsToSpin(std::max(LuckySpinnerManager::RemainAdsToSpin() - 1, 0));
        if (EventShortTimeController::IsInSpecialSpace())
            LuckyWheel::SetRemainAdsToSpin(LuckyWheel::RemainAdsToSpin() - 1);
        DailyQuestManager::Counter(DailyQuestType::Spin);
    };
    PendingOffer offer{kTextSpin, give, {}, prize->Icon()};
    // Cards and boxes show a plain count such as "5 x"; other prizes keep the formatted value.
    if (prize->IsCard() || prize->IsBox()) offer.amount = format("{0} x", prize->RewardValue);
    if (prize->IsCombo()) offer.size = kSizeOfCombo;
    return offer;
}

PendingOffer BoxOffer(eTypeLuckyGift kind) {
    constexpr int kTextBox = 102288, kLootBox = 1;
    // Any other kind gets the message but no box.
    if (kind != eTypeLuckyGift::BoxGacha) return {kTextBox, {}};
    return {kTextBox, [] { OwedBoxes::Add(kLootBox, BoxEarnLocation::SHOP); }};
}

PendingOffer EnergyOffer(eTypeLuckyGift kind) {
    constexpr int kTextEnergy = 102466;
    const auto give = [kind] {
        // The kind is tested at the payout and not before, so the offer looks the same for any
        // kind: it has the energy icon and no amount.
        if (kind == eTypeLuckyGift::ESTEnergy) EventShortTimeEnergyController::Instance()->OnAdsRewarded();
    };
    return {kTextEnergy, give, "", IconOf(eTypeLuckyGift::ESTEnergy)};
}

Handle<Sprite> LiveEventIcon() {
    return GUIManager::GetSpriteBase("btn_event_liveops");
}

PendingOffer SkinOffer(int message, int skin) {
    constexpr float kSize = 250;
    // A copy, so that closing the box unlocks the skin that was pictured even if the static is
    // overwritten in the meantime.
    const std::string gun = AdsCallbacks::CacheRewardedAdsStrValue;
    const Handle<Sprite> picture = LoadedSkinPicture(PictureOfSkin(gun, skin));
    const auto give = [gun, skin] {
        // The skin may have become the player's in another way since the ad, and is then left
        // alone.
        if (!QSystem::instance()->skins.isOwnedGunSkin(gun, skin))
            QSystem::instance()->skins.UnlockGunSkinOnly(gun, skin, true);
    };
    // Without a loaded picture the icon of the live event fills in, at the same size.
    return {message, give, "", picture ? picture : LiveEventIcon(), kSize};
}

// Puts the count for the place in front of the payout, for places whose own give doesn't count it.
// An offer that gives nothing is passed through, so it isn't counted as a claim.
PendingOffer CountedAsPayout(SEGMENT_ID place, PendingOffer offer) {
    if (!offer.give) return offer;
    // The old function is copied into the new one before the assignment replaces it; a reference
    // would make it call itself.
    offer.give = [place, give = offer.give] {
        AdsController::IncreaseClaimRewardAdsCounter(place);
        give();
    };
    return offer;
}

/// None for a place whose reward can't be given later; it stays pending until the next ad.
std::optional<PendingOffer> OfferFor(SEGMENT_ID place, eTypeLuckyGift kind, int value) {
    using enum SEGMENT_ID;
    constexpr int kTextBattle = 102285, kTextGift = 102517, kTextDailyQuest = 102292,
                  kTextDailyLogin = 102293;
    // A known place with an unfitting kind still yields an offer, one without a payout, and so is
    // cleared when the box closes. Only the default leaves the place pending. Every place handled
    // here needs a decision on whether it goes through CountedAsPayout.
    switch (place) {
        case raid_boss:
            return RaidOffer(102289, kind);
        case raid_boss_sweep:
            return RaidOffer(102290, kind);
        case failed_battle:
        case failed_battle_event:
        case battle_result_x2_ca:
        case battle_result_x2_event:
            return MoneyOffer(kTextBattle, kind, value, TradeFeature::VideoAds);
        case daily_login_double_reward:
            return DoubleOffer(kTextDailyLogin, kind, DailyBonusGui::ReclaimAds());
        case daily_quest_double_reward:
            return DoubleOffer(kTextDailyQuest, kind, DailyQuestUI::ReclaimAds());
        case farm_mode:
        case farm_mode_sweep:
            return FarmOffer(kind);
        case SPIN_1:
        case SPIN_2:
        case SPIN_3:
            return CountedAsPayout(place, CasinoOffer(kTextGift, kind, value));
        case free_boost_missioninfo:
            return CountedAsPayout(place, BoostOffer(kTextGift, kind, value));
        case free_cash_shopbank: {
            // The kind is fixed to GameMoney and the noted one ignored, so MoneyOffer returns a
            // give that isn't empty. The wrapper below depends on this, since calling an empty
            // std::function throws.
            PendingOffer offer =
                MoneyOffer(kTextGift, eTypeLuckyGift::GameMoney, value, TradeFeature::FreeCashByAds);
            // The shop is refreshed after the money is added, so it can show the new balance.
            offer.give = [give = offer.give] {
                give();
                ShopBankView::Refresh();
            };
            return CountedAsPayout(place, offer);
        }
        case reward_support_fr_cago:
        case reward_support_fr_event:
            return BoosterOffer(kind);
        case reward_spinner_fr:
        case reward_spinner_fr_event:
            return SpinOffer(kind, value);
        case reward_open_box_gacha:
        case reward_open_box_gacha_event:
            return BoxOffer(kind);
        case free_skin_in_weapon_shop:
            return CountedAsPayout(place, SkinOffer(kTextGift, value));
        case est_energy_refill:
            return EnergyOffer(kind);
        case elo_sup_reward:
            return PendingOffer{kTextGift, EventLiveOpsController::ReclaimWatchAds, "", LiveEventIcon()};
        default:
            return {};
    }
}

void ShowPendingOffer(SEGMENT_ID place) {
    constexpr int kTextNotice = 5178, kUpperCenter = 1;
    const int value = AdsCallbacks::CacheRewardedAdsValue;
    // A kind that can't be read counts as None, which most offers answer with a message and no
    // payout.
    const eTypeLuckyGift kind = AdsCallbacks::CacheRewardedAdsType().value_or(eTypeLuckyGift::None);
    const std::optional<PendingOffer> offer = OfferFor(place, kind, value);
    if (!offer) return;
    // Handed over as both actions of the box and as its CloseAction, so it may run more than once.
    // The first run clears the pending place, and a second then finds that it no longer equals the
    // captured one and pays nothing.
    const auto take = [place, give = offer->give] {
        // Declared first so that it lives until the end of the function, across the payout, the
        // clearing and the save.
        const OneSave oneSave;
        if (AdsCallbacks::AdsPending() == place && give) give();
        // Cleared after the payout, which is tied to it, and before SaveGameLocal, so the save
        // comes when both are done.
        AdsCallbacks::SetAdsPending({});
        QMessageBox::Hide();
        QSystem::instance()->SaveGameLocal();
    };
    QMessageBox::ShowItem(offer->amount.value_or(QUtil::GetStringFormatNum(value)),
                          offer->icon ? offer->icon : IconOf(kind), offer->size);
    // Most messages name nothing, and format then gets an empty text as its argument.
    const std::string subject = offer->subject != 0 ? QUtil::GetString(offer->subject) : "";
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                      format(QUtil::GetString(offer->message), subject), take, take, {}, kUpperCenter, true);
    QMessageBox::instance()->CloseAction = take;
}

}  // namespace

void AdsCallbacks::OnReclaimRewardWhenStartGame() {
    const std::optional<SEGMENT_ID> place = AdsPending();
    // A reward from the event waits until the player is in its space, and one from the main game
    // until the player is outside. The place stays pending in either case, so a later call can
    // offer it.
    if (!place || IsOfEvent(*place) != EventShortTimeController::IsInSpecialSpace()) return;
    if (place == SEGMENT_ID::daily_quest_double_reward || place == SEGMENT_ID::daily_login_double_reward) {
        if (!ServerConfigManager::HaveServerTime()) return;
        const int today = QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::currentServerTime());
        // For these two places the noted value is the number of the day and not an amount. Noted
        // on day 120 and read on day 121, the claim has lapsed and is dropped; without the
        // server's time it stays pending, as the day can't be told.
        if (today != CacheRewardedAdsValue) return SetAdsPending({});
    }
    // The picture of a box comes with the cards, if it comes soon.
    constexpr float kLongestWait = 2;
    const bool isBox = CacheRewardedAdsType() == eTypeLuckyGift::BoxGacha;
    // For a box asked for at second 10 the latest moment is 12, and it is shown earlier if the
    // atlas is loaded. For other kinds it is the present time, so they show as soon as the clock
    // has moved on.
    const float latest = clock().time() + (isBox ? kLongestWait : 0);
    const auto isReady = [latest] {
        return clock().time() > latest || CardSystemController::IsRGBAAtlasLoaded();
    };
    // Only the place is captured. ShowPendingOffer reads the kind and the value when it runs, so
    // they must still belong to this place by then.
    once(kNoOwner, Moment::Frame, isReady, [place] { ShowPendingOffer(*place); });
}

}  // namespace QProject
