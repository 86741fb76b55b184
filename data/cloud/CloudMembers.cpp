/*
 * Describes in one table what of the player goes into a cloud record and how it comes back. A row
 * has functions that work on UserData, or a store key with a form, or a mix of both. For store
 * keys, ReadFromStore turns the stored value into JSON, and ForStore turns the record's JSON into
 * what is to be stored. Counts ties a row to another one of the same record, so that event data
 * counts only with its event and some counts only with their date. The small builders before the
 * table fill in the rows.
 */
#include "data/cloud/CloudMembers.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/GrantedReceipts.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/economy/Purchases.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "meta/gifts/LuckySpinConfig.h"

namespace QProject {

namespace {

// --- The player's own data --------------------------------------------------------------------------------

template <auto Member>
using TypeOf = std::remove_cvref_t<decltype(std::declval<UserData>().*Member)>;

// Member is a template argument, so each Write<Member> is a plain function whose address a
// constexpr row can hold.
template <auto Member>
Json Write(const UserData& user) {
    return valueTypeOf<TypeOf<Member>>().writeJson(&(user.*Member));
}
/// What a record doesn't have is as a new player has it.
template <auto Member>
void Read(UserData& user, const Json& value) {
    if (value.isAbsent() || value.isNull()) {
        // The default is copied from a fresh UserData, so initial values set in that class apply.
        // Empty, in contrast, assigns an empty value of the type.
        user.*Member = UserData().*Member;
    } else {
        valueTypeOf<TypeOf<Member>>().readJson(&(user.*Member), value, nullptr);
    }
}
// Read resets the member when the value is missing. A member that older records lack therefore
// needs Later, or restoring such a record would wipe what the player has.
template <auto Member>
constexpr CloudMember Own(std::string_view name) {
    return {name, &Write<Member>, &Read<Member>};
}
/// Older records don't have it; what the player has then stays.
template <auto Member>
constexpr CloudMember Later(std::string_view name) {
    // The test has to come before Read, which would otherwise put in the new player's value. The
    // lambda captures nothing and so converts to the function pointer that a row holds.
    return {name, &Write<Member>, [](UserData& user, const Json& value) {
                if (!value.isAbsent() && !value.isNull()) Read<Member>(user, value);
            }};
}
// Ignores the record's value. The rows of dicMission and backupList write the player's data out,
// but reading them leaves both empty.
template <auto Member>
void Empty(UserData& user, const Json&) {
    user.*Member = {};
}

/// Cash and gold, as decimal texts. No record without them can be right.
template <auto Member>
constexpr CloudMember Money(std::string_view name) {
    // As text, a 64-bit amount keeps all its digits, while a JSON reader that holds numbers as
    // doubles is exact only up to 2^53. Unlike Read, this has no branch that puts in a default for
    // a missing value.
    return {name, [](const UserData& user) { return Json(std::to_string(user.*Member)); },
            [](UserData& user, const Json& value) { user.*Member = parse<std::int64_t>(value.asText()); }};
}
/// The same holds for the battles won.
template <auto Member>
constexpr CloudMember Battles(std::string_view name) {
    return {
        name,
        [](const UserData& user) { return valueTypeOf<List<int>>().writeJson(&(user.*Member).ListVal()); },
        [](UserData& user, const Json& value) {
            // Null is refused like everything else that isn't an array, so a damaged record can't
            // pass for a player without battles. An empty array gets through.
            if (!value.isArray()) throw FormatError("there is no list of battles");
            // The list is read completely before Init is called, so an exception from readJson
            // leaves the player's battles as they were.
            List<int> boundaries;
            valueTypeOf<List<int>>().readJson(&boundaries, value, nullptr);
            (user.*Member).Init(std::move(boundaries));
        }};
}

Json WriteOldBattles(const UserData& user) {
    const List<int> battles = user.completeBattle.values();
    return valueTypeOf<List<int>>().writeJson(&battles);
}
void ReadOldBattles(UserData& user, const Json& value) {
    List<int> battles;
    // A missing name is handed on as null, so the list's reader meets just one form of nothing.
    // Battles would refuse the record here.
    valueTypeOf<List<int>>().readJson(&battles, value.isAbsent() ? Json(nullptr) : value, nullptr);
    // Cleared first, since addRange adds to what is there and battles from before the restore
    // would stay. The list has been read by now, so an exception while reading doesn't cost the
    // player the old set.
    user.completeBattle = {};
    user.completeBattle.addRange(battles);
}

// --- Members that are only sent ---------------------------------------------------------------------------

using Writer = Json (*)(const UserData& user);
// The read function is left unset, as there is no field of UserData to take the value back.
constexpr CloudMember Sent(std::string_view name, Writer write) {
    return {name, write};
}
/// Nobody uses the value any more, but the record keeps its shape.
template <auto Value>
constexpr CloudMember Retired(std::string_view name) {
    // Value is a template argument because a lambda that captured it couldn't become a Writer.
    return {name, [](const UserData&) { return Json(Value); }};
}
// Paired with Read, as for BoughtSKUIDs_c0143828, it lets records that still carry the value be
// taken over, while records written here hold null, which Read turns into the new player's value.
Json WriteNothing(const UserData&) {
    return nullptr;
}
// The default Date as text, so LastTimeFreeSpin still looks like a date though no time is sent.
Json WriteNoDate(const UserData&) {
    return Date().toIso({});
}

// This time is kept in two places, and the later one is sent: with 500 in UserData and 800 in
// features, it is 800. The row's Read puts it into UserData alone.
Json WriteLastPlaying(const UserData& user) {
    return std::max(user.lastLocalTimePlaying, QSystem::instance()->features.lastplayinglocaltime);
}
Json WritePlayingSession(const UserData&) {
    return QSystem::instance()->state.playingSession;
}
Json WritePurchases(const UserData&) {
    constexpr int kSent = 10;
    return QSystem::instance()->purchases.GetTrimmedPrevPurchase(kSent);
}

/// A pass is still to be shown when it has rewards, and the first free one wasn't claimed.
bool IsPassNew(std::string_view storeKey) {
    const Json pass = Json::tryParse(PlayerPrefs::GetString(storeKey));
    // Refers into pass, so pass has to live as long as claimed is used.
    const Json& claimed = pass["list_ClaimedReward"];
    // The size is tested first, so element 0 is looked at only when there is one. A list that
    // begins with Item1 false gives true; one that begins with Item1 true, or an empty one, gives
    // false.
    return claimed.size() > 0 && !claimed[0]["Item1"].asFlag();
}
/// What a feature assumes that has not been there yet.
bool IsFirstShowByDefault(std::string_view key, const UserData& user) {
    constexpr int kLastVersionWithoutMail = 69;
    // A newUserVersion of 69 gives false, 70 gives true.
    if (key == "first_time_unlock_mail") return user.newUserVersion > kLastVersionWithoutMail;
    if (key == "first_time_unlock_quest_pass") return IsPassNew("daily_pass_data");
    if (key == "first_time_unlock_raid_pass") return IsPassNew("raid_pass_data");
    return true;
}
// The flags form a bare array in the order of kFirstShowKeys, so a flag belongs to its key by
// position alone. Reordering the keys would change the meaning of records that exist already.
Json WriteFirstShowFlags(const UserData& user) {
    Json flags = Json::array();
    for (const std::string_view key : kFirstShowKeys) {
        // A stored number wins over the default, which goes in as 1 or 0. Every number but 0 comes
        // out as true.
        flags.add(PlayerPrefs::GetInt(key, IsFirstShowByDefault(key, user)) != 0);
    }
    return flags;
}

// --- What features keep in the store ----------------------------------------------------------------------

using Form = CloudMember::Form;
// Such a row gets no functions: storeKey and form tell ReadFromStore and ForStore what to do. Only
// Form::Number makes use of whenMissing.
constexpr CloudMember Feature(std::string_view name, std::string_view storeKey, Form form,
                              int whenMissing = 0) {
    CloudMember member{name};
    member.storeKey = storeKey;
    member.form = form;
    member.whenMissing = whenMissing;
    return member;
}
constexpr CloudMember Flag(std::string_view name, std::string_view storeKey) {
    return Feature(name, storeKey, Form::Flag);
}
// A truth value like Flag, but stored as the text True or False instead of 1 or 0. The two can't
// be swapped for an existing key, as the stored types differ.
constexpr CloudMember Word(std::string_view name, std::string_view storeKey) {
    return Feature(name, storeKey, Form::Word);
}
// The record gets whenMissing if the store has no number, so currentFreeBox is sent as 2 then.
// Restoring doesn't use it.
constexpr CloudMember Number(std::string_view name, std::string_view storeKey, int whenMissing = 0) {
    return Feature(name, storeKey, Form::Number, whenMissing);
}
constexpr CloudMember LongNumber(std::string_view name, std::string_view storeKey) {
    return Feature(name, storeKey, Form::LongNumber);
}
constexpr CloudMember Text(std::string_view name, std::string_view storeKey) {
    return Feature(name, storeKey, Form::Text);
}
// The store holds JSON as text, and the record holds it parsed, as part of its own tree. Text is
// for content that has to travel unparsed.
constexpr CloudMember Record(std::string_view name, std::string_view storeKey) {
    return Feature(name, storeKey, Form::Record);
}
// Ticks in the store, an ISO date in the record.
constexpr CloudMember Ticks(std::string_view name, std::string_view storeKey) {
    return Feature(name, storeKey, Form::Ticks);
}
/// For values whose default isn't the same for everyone.
constexpr CloudMember WrittenBy(Writer write, CloudMember member) {
    // Only the way out changes. The store key and the form stay, so ForStore treats the value like
    // others of that form.
    member.write = write;
    return member;
}
/// A count that was begun anew if the date that belongs to it is missing.
constexpr CloudMember With(CloudMember count, std::string_view date, int otherwise = CloudMember::kNothing) {
    // This is the name of another row, not a store key: currentFreeBox names dateTime_FreeBoxOpen,
    // whose store key is player_free_box_open_time.
    count.onlyWith = date;
    // What the count becomes when the date is missing; kNothing stands for no value at all.
    count.otherwise = otherwise;
    return count;
}
/// A part of the short-time event, which counts only while that event runs.
constexpr std::string_view kEvent = "EST_EventData";
// A row has a single onlyWith, so this replaces a date that With has set, and the two can't be
// combined. The row named here holds the event's name, and an empty name makes Counts false.
constexpr CloudMember OfEvent(CloudMember member) {
    member.onlyWith = kEvent;
    return member;
}
/// What was won or paid for and is still to be given, or was given and must not be given again.
constexpr CloudMember Owed(std::string_view key, Form form = Form::Record) {
    CloudMember member = Feature(key, key, form);
    // Three cases are told apart this way: a value is restored, null says that nothing was owed,
    // and a missing name says that the record knows nothing of it, so what the device holds stays.
    // Otherwise a record from before the member would take away rewards still to be given.
    member.isLater = true;
    return member;
}
/// Restored spins begin at the first again.
constexpr CloudMember AtMostOne(std::string_view name, std::string_view storeKey) {
    CloudMember member = Number(name, storeKey, 1);
    // The cap applies on restoring only: a 7 in the record becomes 1, and a 0 stays 0. The record
    // itself gets the full count.
    member.atMost = 1;
    return member;
}

/// Until the first turn there are as many as in each cycle, and no number is stored.
constexpr CloudMember Turns(std::string_view name, std::string_view storeKey, std::string_view date,
                            Writer write) {
    // The number form serves for restoring. Writing needs a function, because the default depends
    // on the current spin configuration, which a constexpr row can't hold.
    return WrittenBy(write, With(Number(name, storeKey), date));
}
// The pointer to a field picks free or ad spins. With 3 turns in a cycle, a missing key gives 3,
// while a stored 0 stays 0.
Json TurnsLeft(std::string_view storeKey, int LuckySpinConfig::*ofCycle) {
    return PlayerPrefs::GetInt(storeKey, LuckySpinConfig::Current().*ofCycle);
}

// Needs a writer of its own because ReadFromStore passes no default for Form::Text.
Json WriteForeverAdsProduct(const UserData&) {
    return PlayerPrefs::GetString("current_forever_ads_sku", "com.tessaline.promo.adsfree.20lifetime");
}
// Without a stored number, a newUserVersion of 71 gives false and 72 gives true. With one, only 1
// is true, as for Form::Flag.
Json WriteHasLocalEvent(const UserData& user) {
    constexpr int kLastVersionWithoutEvent = 71;
    return PlayerPrefs::GetInt("is_has_local_elo", user.newUserVersion > kLastVersionWithoutEvent) == 1;
}

// The first text of a row is its name in saved records, and a second one is the store key.
// Existing data is found by both, so they stay as spelled even where they differ from the field,
// as enlockInventory does from unlockinventory. Counts and ForStore look values up by name, so a
// date may stand after the count that needs it. A name given to With or OfEvent has to be a row as
// well, or the records would lack the value that Counts looks for.
constexpr CloudMember kMembers[] = {
    // The player
    Own<&UserData::udid>("Udid"),
    Own<&UserData::fbid>("Fbid"),
    Retired<nullptr>("Twid"),
    Own<&UserData::ggid>("Ggid"),
    Own<&UserData::username>("UserName"),
    Own<&UserData::avatarlink>("AvatarLink"),
    Own<&UserData::firstTryWin>("FirstTryWin"),
    Own<&UserData::listMissionIdTrackFistTryWin>("ListTrackFirstTryWin"),
    Own<&UserData::listTutorialHandEvent>("ListTutorialHandEvent"),

    // Money, missions and guns
    Own<&UserData::purchasedmoney>("PurchasedMoney"),
    Own<&UserData::userType>("UserType"),
    Money<&UserData::gameMoney>("GameMoney"),
    Money<&UserData::payMoney>("PayMoney"),
    Own<&UserData::curLevelBossMission>("CurLevelBossMission"),
    Own<&UserData::curIndexMission>("CurIndexMission"),
    Own<&UserData::countBattleInit>("CountBattleInit"),
    Own<&UserData::enterGameCounter>("EnterGameCounter"),
    {"LastTimeFreeSpin", &WriteNoDate},
    Own<&UserData::curIdSpecialCashPackByGun>("curIdSpecialCashPackByGun"),
    Own<&UserData::inventory>("inventory"),
    Own<&UserData::unlockinventory>("enlockInventory"),
    Own<&UserData::equipedItems>("equipedItems"),
    Own<&UserData::dicMissionFailed>("dicMissionFailed"),
    Own<&UserData::listBattleWaitInit>("ListBattleWaitInit"),
    {"completeBattle", &WriteOldBattles, &ReadOldBattles},
    {"dicMission", &Write<&UserData::dicMission>, &Empty<&UserData::dicMission>},
    {"backupList", &Write<&UserData::backupList>, &Empty<&UserData::backupList>},

    // Settings
    Own<&UserData::sensitivity>("Sensitivity"),
    Own<&UserData::_isEnableSoundBG>("IsEnableSoundBG"),
    Own<&UserData::_isEnableSoundEffect>("IsEnableSoundEffect"),
    Own<&UserData::isFastAnim>("IsFastAnim"),
    Own<&UserData::showDamageType>("ShowDamageType"),
    Own<&UserData::isControlRightHand>("IsControlRightHand"),
    Own<&UserData::isNotifyDaily>("IsNotifyDaily"),
    Own<&UserData::isNotifyDailyQuest>("IsNotifyDailyQuest"),
    Own<&UserData::isUseNotification>("IsUseNotification"),
    {"Lastplayinglocaltime", &WriteLastPlaying, &Read<&UserData::lastLocalTimePlaying>},

    // Quests
    Own<&UserData::levelQuestMission>("LevelQuestMission"),
    Own<&UserData::currSkull>("CurrSkull"),
    Own<&UserData::mainQuestIdRunning>("MainQuestIdRunning"),
    Own<&UserData::mainQuestDisplay>("MainQuestDisplay"),
    Own<&UserData::dailyQuestDataMain>("DailyQuestData"),
    Own<&UserData::dailyQuestClaimedBigRewardMain>("DailyQuestClaimedBigReward"),
    Own<&UserData::dailyQuestClaimedBigRewardX2Main>("DailyQuestClaimedBigRewardX2"),
    Retired<false>("DailyQuestNewFeature"),
    Own<&UserData::EST_dailyQuestData>("EST_DailyQuestData"),
    Own<&UserData::EST_dailyQuestClaimedBigReward>("EST_DailyQuestClaimedBigReward"),
    Own<&UserData::EST_dailyQuestClaimedBigRewardX2>("EST_DailyQuestClaimedBigRewardX2"),
    Own<&UserData::EST_dailyQuestResetTime>("EST_DailyQuestResetTime"),
    Own<&UserData::EST_afkStartTime>("EST_AFKStartTime"),
    Own<&UserData::EST_afkRewardStored>("EST_AFKStored"),
    Retired<false>("FirstTimeRaidbossMission"),

    // Purchases and progress
    Own<&UserData::TimeDetectUserViewAds>("TimeDetectUserViewAds"),
    Own<&UserData::playerName>("PlayerName"),
    Retired<false>("IsUnlockGunSkin"),
    Own<&UserData::highestMissionWonId>("HighestMissionWonId"),
    Own<&UserData::playBatleTime>("PlayBatleTime"),
    Own<&UserData::boughtMoneyCount>("BoughtMoneyCount"),
    {"BoughtSKUIDs_c0143828", &WriteNothing, &Read<&UserData::boughtSKUIDs_c0143828>},
    {"BoughtLimitedPacks_c0143828", &WriteNothing, &Read<&UserData::boughtLimitedPacks_c0143828>},
    Own<&UserData::boughtSKUIDs>("BoughtSKUIDs"),
    Own<&UserData::boughtLimitedPacks>("BoughtLimitedPacks"),
    Own<&UserData::lastTimePlayed>("LastTimePlayed"),
    Own<&UserData::GunPlayedTime>("GunPlayedTime"),
    Own<&UserData::dicTrackMissionFaildedWithPower>("dicTrackMissionFaildedWithPower"),
    Own<&UserData::GunKillZb>("GunKillZb"),
    Own<&UserData::gunSkinInfo>("gunSkinInfo"),
    Own<&UserData::gunSkinData>("gunSkinData"),
    Own<&UserData::listHintTriggered>("ListHintTriggered"),
    Retired<nullptr>("ProgressionPackData"),
    Own<&UserData::isFirstPurchase>("IsFirstPurchase"),
    Own<&UserData::countryCode>("CountryCode"),
    Own<&UserData::dayFirstGetGift>("DayFirstGetGift"),
    Own<&UserData::countLastDayGift>("CountLastDayGift"),
    Own<&UserData::isRate5OK>("IsRate50K"),
    Own<&UserData::dayGetFreeFB>("DayGetFreeFB"),
    Own<&UserData::usedGiftCode>("UsedGiftCode"),
    Own<&UserData::dataPreviewRovivu>("DataPreviewRovivu"),
    Own<&UserData::moneyGameRewardLimit>("MoneyGameRewardLimit"),
    Own<&UserData::newUserVersion>("NewUserVersion"),
    Own<&UserData::firstStartTime>("FirstStartTime"),
    Sent("PlayingSession", &WritePlayingSession),
    Own<&UserData::intersAdsTimelifeCounter>("IntersAdsTimelifeCounter"),
    Own<&UserData::lifeIAPCounter>("LifeIAPCounter"),
    Own<&UserData::lasttime_purchased>("Lasttime_purchased"),
    Own<&UserData::purchasedCount>("PurchasedCount"),
    Own<&UserData::deeplinkGiftReceived>("DeeplinkGiftReceived"),
    Own<&UserData::appsflyerMediaSource>("AppsflyerMediaSource"),
    Own<&UserData::appsflyerCampaignID>("AppsflyerCampaignID"),
    Own<&UserData::appsflyerSiteID>("AppsflyerSiteID"),
    Own<&UserData::appsflyerCPI>("AppsflyerCPI"),
    Own<&UserData::appsflyerCampaignName>("AppsflyerCampaignName"),
    Own<&UserData::gunLevel>("gunLevel"),
    Own<&UserData::rankLevel>("rankLevel"),
    Own<&UserData::subscriptionAdsOfferEndTime>("SubscriptionAdsOfferEndTime"),
    Own<&UserData::isUserFromSegmentAds>("IsUserFromSegmentAds"),
    Own<&UserData::watchSponsorTVCounter>("WatchSponsorTVCounter"),
    Own<&UserData::lastHighestWinMission>("LastHighestWinMission"),

    // Cards, offers and what was shown for the first time
    Record("DicActiveCard", "dic_active_card"),
    Record("lst_PromoSkuOwned", "list_promo_owned"),
    Record("dic_PromoPacksUnlocked", "dic_promo_unlocked"),
    Flag("purchasedGrowthFund", "purchased_growthfund"),
    Record("lst_Claim_Id_GrowthFund", "lst_claim_id_growthfund"),
    LongNumber("growthFund_ExpireTime", "growth_fund_expire_time"),
    Sent("FirstTimeUnlockFeature", &WriteFirstShowFlags),
    Record("DicTutorialGetFreeSkin", "dic_tutorial_get_free_skin"),

    // Modes and totals
    Own<&UserData::raidBoss_SaveData_QV2>("RaidBoss_SaveData_QV2"),
    Number("CurTower", "current_tower", 1),
    Own<&UserData::totalCashEarn>("totalCashEarn"),
    Own<&UserData::totalCashSpend>("totalCashSpend"),
    Own<&UserData::totalGoldEarn>("totalGoldEarn"),
    Own<&UserData::totalGoldSpend>("totalGoldSpend"),
    Own<&UserData::lastPlayedMissionId>("lastPlayedMissionId"),
    Own<&UserData::lastPlayedMissionResult>("lastPlayedMissionResult"),

    // The event's own copies. Its map chooses its missions anew
    Retired<nullptr>("EST_BackupList"),
    Retired<nullptr>("EST_CompleteBattle"),
    Retired<nullptr>("EST_DicMission"),
    OfEvent(Own<&UserData::EST_equipedItems>("EST_EquipedItems")),
    OfEvent(Money<&UserData::EST_gameMoney>("EST_GameMoney")),
    OfEvent(Own<&UserData::EST_gunLevel>("EST_GunLevel")),
    OfEvent(Own<&UserData::EST_gunSkinData>("EST_GunSkinData")),
    OfEvent(Own<&UserData::EST_gunSkinInfo>("EST_GunSkinInfo")),
    OfEvent(Own<&UserData::EST_highestMissionWonId>("EST_HighestMissionWonId")),
    OfEvent(Own<&UserData::EST_NumOfBossKill>("EST_NumOfBossKill")),
    OfEvent(Own<&UserData::EST_WheelTicket>("EST_WheelTicket")),
    OfEvent(Own<&UserData::EST_inventory>("EST_Inventory")),
    OfEvent(Own<&UserData::EST_unlockinventory>("EST_Unlockinventory")),
    OfEvent(Record("EST_DicActiveCard", "EST_dic_active_card")),
    OfEvent(Record("EST_lst_PromoSkuOwned", "EST_list_promo_owned")),
    OfEvent(Record("EST_dic_PromoPacksUnlocked", "EST_dic_promo_unlocked")),
    Text(kEvent, "EST_event_name"),
    OfEvent(Number("EST_EventCollected", "EST_event_collected")),

    // Piggy bank and boosters
    Own<&UserData::piggyBank_PigLevel>("piggyBank_PigLevel"),
    Own<&UserData::piggyBank_CurStep>("piggyBank_CurStep"),
    Own<&UserData::piggyBank_ExpirationTime>("piggyBank_ExpirationTime"),
    Record("BoosterData", "dic_booster"),
    Text("current_ads_sku", "current_ads_sku"),

    // Gacha boxes
    Number("playerGachaLevel", "player_gacha_level", 1),
    Number("playerGacha_CurrentEXP", "player_gacha_current_exp"),
    With(Number("currentFreeBox", "player_current_free_open", 2), "dateTime_FreeBoxOpen"),
    With(Number("currentAdsBox", "player_current_ads_open", 5), "dateTime_AdsBoxOpen"),
    Number("totalFreeBoxOpen", "player_total_free_box_open"),
    Ticks("dateTime_FreeBoxOpen", "player_free_box_open_time"),
    Ticks("dateTime_AdsBoxOpen", "player_ads_box_open_time"),
    Record("boxOpenCountDic", "box_open_count_dic"),
    Number("EST_playerGachaLevel", "EST_player_gacha_level", 1),
    Number("EST_playerGacha_CurrentEXP", "EST_player_gacha_current_exp"),
    With(Number("EST_currentFreeBox", "EST_player_current_free_open", 2), "EST_dateTime_FreeBoxOpen"),
    With(Number("EST_currentAdsBox", "EST_player_current_ads_open", 5), "EST_dateTime_AdsBoxOpen"),
    Number("EST_totalFreeBoxOpen", "EST_player_total_free_box_open"),
    Ticks("EST_dateTime_FreeBoxOpen", "EST_player_free_box_open_time"),
    Ticks("EST_dateTime_AdsBoxOpen", "EST_player_ads_box_open_time"),
    Record("EST_boxOpenCountDic", "EST_box_open_count_dic"),

    // Lucky spinner
    Turns("remainAdsToSpin", "remain_rewarded_ads_to_spin", "lastTimeRecoverAdsSpin",
          [](const UserData&) {
              // A writer isn't told which row it serves, so the store key stands here a second
              // time. Both have to agree, or the record would carry the turns of another counter.
              return TurnsLeft("remain_rewarded_ads_to_spin", &LuckySpinConfig::AdsSpinPerCycle);
          }),
    Turns("remainFreeSpin", "remain_free_spin", "lastTimeRecoverFreeSpin",
          [](const UserData&) { return TurnsLeft("remain_free_spin", &LuckySpinConfig::FreeSpinPerCycle); }),
    Record("lastTimeRecoverAdsSpin", "last_time_recover_ads_spin"),
    Record("lastTimeRecoverFreeSpin", "last_time_recover_free_spin"),
    AtMostOne("spinCountRewardedAds", "spin_count_rewarded_ads"),
    AtMostOne("spinCountFree", "spin_count_free"),
    Number("goldToday", "gold_today"),
    Turns("EST_remainAdsToSpin", "EST_remain_rewarded_ads_to_spin", "EST_lastTimeRecoverAdsSpin",
          [](const UserData&) {
              // The event's spinner has the same number of turns in a cycle as the normal one;
              // only the store key keeps their counts apart.
              return TurnsLeft("EST_remain_rewarded_ads_to_spin", &LuckySpinConfig::AdsSpinPerCycle);
          }),
    Turns("EST_remainFreeSpin", "EST_remain_free_spin", "EST_lastTimeRecoverFreeSpin",
          [](const UserData&) {
              return TurnsLeft("EST_remain_free_spin", &LuckySpinConfig::FreeSpinPerCycle);
          }),
    Record("EST_lastTimeRecoverAdsSpin", "EST_last_time_recover_ads_spin"),
    Record("EST_lastTimeRecoverFreeSpin", "EST_last_time_recover_free_spin"),
    AtMostOne("EST_spinCountRewardedAds", "EST_spin_count_rewarded_ads"),
    AtMostOne("EST_spinCountFree", "EST_spin_count_free"),
    Number("EST_goldToday", "EST_gold_today"),
    With(Number("EST_remainAdsToSpinV2", "EST_remain_rewarded_ads_to_spinV2"), "EST_lastTimeRecoverAdsSpinV2",
         2),
    Record("EST_lastTimeRecoverAdsSpinV2", "EST_last_time_recover_ads_spinV2"),

    // Passes and events
    Flag("TowerPassUnlock2Stars", "tower_pass_unlock_2_stars"),
    Flag("TowerPassUnlock3Stars", "tower_pass_unlock_3_stars"),
    Flag("TowerPassUnlock2StarsPhase2", "tower_pass_unlock_2_stars_phase_2"),
    Flag("TowerPassUnlock3StarsPhase2", "tower_pass_unlock_3_stars_phase_2"),
    Record("TowerPassClaimedRewards", "tower_pass_claimed_reward"),
    Text("listSkinActivated", "skin_activated"),
    Battles<&UserData::battleCompleted>("battleCompleted"),
    Battles<&UserData::EST_battleCompleted>("EST_battleCompleted"),
    Retired<nullptr>("RaidPassClaimedRewards"),
    Record("raidPassData", "raid_pass_data"),
    Record("dailyPassData", "daily_pass_data"),
    Record("farmModeData", "farmmode_data"),
    Record("seasonPassData", "season_pass_data"),
    Record("headShotMasterData", "headshot_master_data"),
    Record("bulletRushData", "bullet_rush_data"),
    Record("survivalCupData", "survival_cup_data"),
    Record("ultimateData", "ultimate_streak_data"),
    Own<&UserData::haveStartBulletRushReward>("haveStartRewardBulletRush"),
    Own<&UserData::haveStartSurvivalCupReward>("haveStartRewardSurvivalCup"),
    Record("EST_BoosterData", "EST_dic_booster"),
    Number("EST_StartEventPlayerGachaLevel", "start_est_player_gacha_level", 1),
    Flag("EST_StartEventPlayerGachaLevelInited", "start_est_player_gacha_level_inited"),

    // Packs and promotions
    Flag("comboCardBox_OpenedBoxInBankToday", "opened_box_in_bank_today"),
    Flag("initedComboCardBoxToday", "inited_combo_card_box_today"),
    Flag("boughtComboCardBoxPackToday", "bought_combo_card_box_pack_today"),
    Flag("boughtComboCardBoxPackLastTime", "bought_combo_card_box_pack_last_time"),
    Text("todayComboCardBoxPack", "today_combo_card_box_pack"),
    Text("lastTimeComboCardBoxPack", "last_time_combo_card_box_pack"),
    Record("packBoughtByDayDatas", "combo_card_box_pack_bought_by_day_data"),
    Own<&UserData::breakChangeDataVersion>("BreakChangeDataVersion"),
    Sent("PrevPurchased", &WritePurchases),
    Retired<false>("CashPromotionIsActive"),
    Flag("CashPromotionActiveOnceToday", "cash_pack_promotion_ActiveOnceToday"),
    LongNumber("CashPromotionEndTime", "cash_pack_promotion_EndTime"),
    Retired<false>("GoldPromotionIsActive"),
    Flag("GoldPromotionActiveOnceToday", "gold_pack_promotion_ActiveOnceToday"),
    LongNumber("GoldPromotionEndTime", "gold_pack_promotion_EndTime"),
    WrittenBy(&WriteForeverAdsProduct, Text("CurrentForeverAdsSKU", "current_forever_ads_sku")),
    Own<&UserData::piggyBank_ResetPacingMissionWhenFull>("piggyBank_ResetPacingMissionWhenFull"),

    // Events and gifts
    Text("EST_Energy", "EST_Energy"),
    Own<&UserData::IsReceiveFacebookReward>("IsReceiveFacebookReward"),
    Own<&UserData::IsReceiveDiscordReward>("IsReceiveDiscordReward"),
    Own<&UserData::IsClaimRewardWelcomeMail>("IsClaimRewardWelcomeMail"),
    Own<&UserData::IsClaimRewardCompensationMailNewVersion72>("IsClaimRewardCompensationMailNewVersion72"),
    Text("ELO_Data", "ELO_Data"),
    Text("ExclusiveSkinsData", "ELO_ExclusiveSkins"),
    Text("NextExclusiveSkinsData", "ELO_NextExclusiveSkins"),
    Retired<nullptr>("DatePurchaseDealOfTheDay"),
    Retired<false>("DealOfTheDayUpDeal"),
    Own<&UserData::abTestUserData>("ABTestUserData"),

    // Guns, tokens and tickets
    Own<&UserData::gunAcquiredVisitStatus>("gunAcquiredVisitStatus"),
    Own<&UserData::EST_gunAcquiredVisitStatus>("EST_gunAcquiredVisitStatus"),
    Own<&UserData::gunAcquiredSecondaryVisitStatus>("gunAcquiredSecondaryVisitStatus"),
    Own<&UserData::EST_gunAcquiredSecondaryVisitStatus>("EST_gunAcquiredSecondaryVisitStatus"),
    Own<&UserData::EST_currentToken>("EST_currentToken"),
    Own<&UserData::EST_totalToken>("EST_totalToken"),
    Own<&UserData::EST_coin>("EST_coin"),
    Own<&UserData::EST_spinMachineLevel>("EST_spinMachineLevel"),
    Own<&UserData::EST_activeTokenBoost>("EST_activeTokenBoost"),
    Word("ShowBannerDoubleReward", "show_banner_double_reward"),
    Own<&UserData::hijackTicket>("hijackTicket"),
    Own<&UserData::raidBossTicket>("raidBossTicket"),
    Own<&UserData::luckySpinnerTicket>("luckySpinnerTicket"),

    // Live events and power
    WrittenBy(&WriteHasLocalEvent, Flag("IsHasLocalELO", "is_has_local_elo")),
    Record("HasGachaBoxEvent", "has_gacha_box_elo"),
    Record("LocalELONewUser", "local_elo_new_user"),
    Record("DateUnlockELO", "date_unlock_elo"),
    Record("powerCalculateData", "PowerCalculateNew"),
    Record("EST_powerCalculateData", "EST_PowerCalculateNew"),

    // Boosts and the rest
    Own<&UserData::boostTime>("boostTime"),
    Own<&UserData::boosts>("boosts"),
    Own<&UserData::unlockedBoostIDs>("unlockedBoostIDs"),
    Own<&UserData::consumables>("consumables"),
    Own<&UserData::unlockedConsumableIDs>("unlockedConsumableIDs"),
    Own<&UserData::angerTriggerLossCount>("angerTriggerLossCount"),
    Own<&UserData::freeCashShopbankCount>("freeCashShopbankCount"),
    Flag("IsClaimDailyDoubleReward", "daily_login_double_reward"),
    Record("GoldenFortuneData", "GoldenFortuneData"),

    // Armour, drones and ammunition
    Later<&UserData::armor>("armor"),
    Later<&UserData::curArmor>("curArmor"),
    Later<&UserData::equippedDrone>("equippedDrone"),
    Later<&UserData::droneSkinData>("droneSkinData"),
    Later<&UserData::ammoInventory>("ammoInventory"),
    OfEvent(Own<&UserData::EST_ammoInventory>("EST_ammoInventory")),

    // Mystery spins
    Later<&UserData::ReceivedMysteryRewards>("ReceivedMysteryRewards"),
    Later<&UserData::ReceivedMysteryRewardsType>("ReceivedMysteryRewardsType"),
    Later<&UserData::MysteryReceivedRank>("MysteryReceivedRank"),
    Later<&UserData::MysteryEventDatas>("MysteryEventDatas"),
    Later<&UserData::newSpinNoti>("newSpinNoti"),
    Later<&UserData::newSpinReward>("newSpinReward"),

    // Won or bought, and not given yet
    Owed("owed_card_boxes"),
    Owed("EST_owed_card_boxes"),
    Owed("combo_card_box_pack_opening_boxes"),
    Owed("purchase_owed_cards"),
    Owed("owed_wheel_prizes"),
    Owed("EST_owed_wheel_prizes"),
    Owed("EST_owed_energy_refills", Form::Number),
    Owed("owed_live_rewards"),
    Owed("elo_gacha_box_cached_rewards"),
    Owed("elo_event_with_debts"),
    Owed("elo_owes_watched_step", Form::Flag),
    Owed("pending_elo_purchase", Form::Text),
    Owed("sweep_owed", Form::Text),
    Owed("sweep_owed_title", Form::Number),
    Owed("cached_giftcode"),
    Owed("boostTimeWaiting"),
    Owed("subscriptionAdsOfferInDay", Form::Number),

    // Given already
    Owed(GrantedReceipts::kStoreKey),
    Owed("raidpass_listclaimed_reward"),
    Owed("ib_rw_colleted", Form::Text),
    OfEvent(Flag("EST_CollectRewardLeaderboard", "EST_event_leaderboard_collected")),
};

}  // namespace

// The table has static storage, so the span stays valid for the whole run and needn't be copied.
std::span<const CloudMember> CloudMembers() {
    return kMembers;
}

// A row without onlyWith always counts. Otherwise the value it names must be a text that isn't
// empty; a missing name, null and a number all mean no.
bool Counts(const CloudMember& member, const Json& pack) {
    const Json& other = pack[member.onlyWith];
    return member.onlyWith.empty() || (other.isText() && !other.asText().empty());
}

// Gives the value as the record holds it, with null for nothing. Absent is kept out of the results
// because ForStore takes it as the sign of a record from before the member.
Json ReadFromStore(const CloudMember& member) {
    const std::string_view key = member.storeKey;
    if (member.isLater && !PlayerPrefs::HasKey(key)) return nullptr;  // a restore takes it away, too
    switch (member.form) {
        case Form::Flag:
            return PlayerPrefs::GetInt(key) == 1;
        case Form::Word:
            return PlayerPrefs::GetString(key) == "True";
        case Form::Number:
            return PlayerPrefs::GetInt(key, member.whenMissing);
        case Form::LongNumber:
            return PlayerPrefs::GetLong(key);
        case Form::Text:
            // An empty text is sent as it is. In the row of kEvent, that is what later keeps the
            // event's rows from counting.
            return PlayerPrefs::GetString(key);
        case Form::Record: {
            Json record = Json::tryParse(PlayerPrefs::GetString(key));
            // JSON that can't be read becomes null instead of absent. For an isLater row, absent
            // would make ForStore keep the device's value, while null clears it.
            return record.isAbsent() ? Json(nullptr) : std::move(record);
        }
        case Form::Ticks: {
            // Zero and below mean no date. The null also holds back a count tied to this row: with
            // 0 ticks for dateTime_FreeBoxOpen, currentFreeBox gets no stored value, and
            // ReadFromStore gives 2 for it again.
            const std::int64_t ticks = PlayerPrefs::GetLong(key);
            return ticks > 0 ? Json(Date(ticks).toIso({})) : Json(nullptr);
        }
    }
    return nullptr;
}

namespace {

// Fetches what the device holds, in the type that ForStore gives for the same form, so putting it
// back changes nothing. The result is empty if there is no such key.
StoreValue StoredNow(const CloudMember& member) {
    const std::string_view key = member.storeKey;
    if (!PlayerPrefs::HasKey(key)) return {};
    const bool isNumber = member.form == Form::Flag || member.form == Form::Number;
    // LongNumber and Ticks are fetched as text because ForStore gives them as decimal text, too.
    // Naming StoreValue in one branch gives both branches a common type.
    return isNumber ? StoreValue(PlayerPrefs::GetInt(key)) : PlayerPrefs::GetString(key);
}

}  // namespace

// The order of the first tests matters. An isLater row that the record lacks is settled before its
// partner is looked at. Counts comes before the test for null, so a count without its date gets
// its otherwise value even if it is missing itself. Nothing is written here; the result says what
// the key is to hold, and an empty one that it is to hold nothing.
StoreValue ForStore(const CloudMember& member, const Json& pack) {
    const Json& value = pack[member.name];
    // If the record has no boostTimeWaiting, the device's own value is given back. If it has null
    // there, the code goes on and ends with an empty result.
    if (member.isLater && value.isAbsent()) return StoredNow(member);
    if (!Counts(member, pack)) {
        return member.otherwise == CloudMember::kNothing ? StoreValue() : member.otherwise;
    }
    // The default isn't stored in place of the missing value: CurTower gets no number here, and
    // ReadFromStore supplies its 1.
    if (value.isAbsent() || value.isNull()) return {};

    // None of the three has a value of use yet. Each is read only after read or tryParseIso has
    // reported success.
    bool flag;
    std::int64_t number;
    Date date;
    switch (member.form) {
        case Form::Flag:
            if (value.read(flag)) return int(flag);
            break;
        case Form::Word:
            if (value.read(flag)) return std::string(flag ? "True" : "False");
            break;
        case Form::Number:
            // The comparison stops numbers that an int can't hold: 4294967297 would turn into 1,
            // which differs, so it ends in the exception. The cap is applied last, so with atMost
            // 1 a 7 gives 1.
            if (value.read(number) && number == int(number)) return std::min(int(number), member.atMost);
            break;
        case Form::LongNumber:
            if (value.read(number)) return std::to_string(number);
            break;
        case Form::Text:
            if (value.isText()) return value.asText();
            break;
        case Form::Record:
            // A bare text is accepted because a record can be a single JSON text, as
            // lastTimeRecoverFreeSpin has to be for Counts to take it as a date. The quotes are
            // written along with it, so tryParse can read it again.
            if (value.isObject() || value.isArray() || value.isText()) return value.write();
            break;
        case Form::Ticks:
            // Back to ticks, as decimal text. A text that isn't a date ends in the exception and
            // not in 0, which would read as no date.
            if (Date::tryParseIso(value.asText(), date, clock().zone())) return std::to_string(date.ticks());
            break;
    }
    // Every break above leads here, when the type or range doesn't fit the form. An exception
    // leaves the key as it was, since this function only converts.
    throw FormatError(value.asJson() + " can't be its value");
}

}  // namespace QProject
