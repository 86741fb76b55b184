/*
 * Ties each key of the local save to a function that writes its value and one that reads it back.
 * A table entry names a member of UserData, SystemState or FeatureState; the class of that member
 * selects the owner inside QSystem, and its type selects the Store or Load overload that talks to
 * PlayerPrefs. QSystem::LoadGameLocal runs the readers in table order over defaults that are
 * already in place, so most readers leave a field alone when its key is missing. Entries without a
 * writer are read only.
 */
#include "data/save/SavedValues.h"

#include <algorithm>

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

namespace {

// --- One value in the store -------------------------------------------------------------------------------

void Store(std::string_view key, bool value) {
    // Kept as the int 1 or 0, which Load turns back by comparing with 1. The overload has to
    // exist: without it a bool would match the collection template below better than the int
    // version.
    PlayerPrefs::SetInt(key, value);
}
void Store(std::string_view key, int value) {
    PlayerPrefs::SetInt(key, value);
}
void Store(std::string_view key, std::int64_t value) {
    // Has to stay paired with GetLong in Load, as a 64-bit amount such as gameMoney can exceed
    // what an int holds.
    PlayerPrefs::SetLong(key, value);
}
void Store(std::string_view key, float value) {
    PlayerPrefs::SetFloat(key, value);
}
void Store(std::string_view key, const std::string& value) {
    PlayerPrefs::SetString(key, value);
}
void Store(std::string_view key, const BattleCompleted& battles) {
    // Written as a plain list of ints, the form that its Load hands to Init and that
    // ConvertDataBattleCompleted also writes under the same keys.
    SaveListInt(key, battles.ListVal());
}
// Takes every type without an overload of its own, so the type needs a GetDataAsString that
// accepts it. For a std::string both this and the plain function fit equally well, and the
// language then prefers the plain one.
template <class Collection>
void Store(std::string_view key, const Collection& values) {
    PlayerPrefs::SetString(key, GetDataAsString(values));
}

/// Only a value of another kind is answered with the fallback, whichever that is.
template <class Number>
void LoadNumber(std::string_view key, Number& value, Number (*get)(std::string_view, Number)) {
    // Asks twice with different fallbacks to tell a real number from a fallback. A stored 1
    // answers 1 both times and is taken; a stored text answers 0 and then 1, so the field keeps
    // its value. No single fallback could do this, since 0 may well be a real value. A float that
    // reads as NaN is left out too, because it never equals itself.
    const Number stored = get(key, 0);
    if (stored == get(key, 1)) {
        value = stored;
    } else {
        log::warning(format("The stored value \"{0}\" isn't a number; it is left out.", key));
    }
}
void Load(std::string_view key, int& value) {
    LoadNumber(key, value, &PlayerPrefs::GetInt);
}
void Load(std::string_view key, float& value) {
    LoadNumber(key, value, &PlayerPrefs::GetFloat);
}
void Load(std::string_view key, bool& value) {
    // Starts from the present flag, since Load leaves the number alone when the entry isn't one: a
    // flag that was true goes in as 1 and comes out true again.
    int number = value;
    Load(key, number);
    // Only 1 means true; a stored 2 reads as false.
    value = number == 1;
}
void Load(std::string_view key, std::int64_t& value) {
    // The present value serves as the fallback, so the field stays the same when the fallback is
    // returned. Unlike LoadNumber, this gives no warning.
    value = PlayerPrefs::GetLong(key, value);
}
void Load(std::string_view key, std::string& value) {
    value = PlayerPrefs::GetString(key, value);
}

void Load(std::string_view key, List<int>& list) {
    // Replaces the list as a whole, with no way to tell a failed read from an empty list. Defaults
    // that were in it are gone once the key exists.
    list = LoadListInt(key);
}
void Load(std::string_view key, List<std::string>& list) {
    list = LoadListString(key);
}
void Load(std::string_view key, OrderedSet<int>& set) {
    // Emptied first, because addRange adds to what is there and defaults would otherwise mix with
    // the stored numbers.
    set = {};
    set.addRange(LoadListInt(key));
}
void Load(std::string_view key, BattleCompleted& battles) {
    // The battles are handed over in one go, from the same list form that Store writes.
    battles.Init(LoadListInt(key));
}
void Load(std::string_view key, List<Shared<NewQuestData>>& quests) {
    // As with the plain lists, the result takes the place of the old quests without a test. The
    // maps that go through Take behave differently.
    quests = LoadDailyBattlePassQuestData(key);
}
void Load(std::string_view key, OrderedMap<int, QuestData>& quests) {
    quests = LoadQuestMissionData(key);
}
void Load(std::string_view key, OrderedMap<std::string, SkinData>& skins) {
    skins = LoadDictionaryStringSkinData(key);
}

// Separates a map that couldn't be read from one that is empty. No result leaves the field with
// what it had, while an empty map that was read does replace it. The stored map is moved, as
// nobody needs the temporary afterwards.
template <class Map>
void Take(Map& map, std::optional<Map> stored) {
    if (stored) map = std::move(*stored);
}
// The overloads for maps differ only in their key and value types, and each has its own parser.
// Changing the type of a field therefore also changes how its stored text is read, so the text
// already saved under that key has to suit the new parser.
void Load(std::string_view key, OrderedMap<int, int>& map) {
    Take(map, LoadDictionaryIntInt(key));
}
void Load(std::string_view key, OrderedMap<int, double>& map) {
    Take(map, LoadDictionaryIntDouble(key));
}
// Separate from the int version so that values beyond the range of an int aren't squeezed through
// the int parser.
void Load(std::string_view key, OrderedMap<int, std::int64_t>& map) {
    Take(map, LoadDictionaryIntLong(key));
}
void Load(std::string_view key, OrderedMap<int, std::string>& map) {
    Take(map, LoadDictionaryIntString(key));
}
void Load(std::string_view key, OrderedMap<std::string, int>& map) {
    Take(map, LoadDictionaryStringInt(key));
}
void Load(std::string_view key, OrderedMap<int, InfoArmor>& map) {
    Take(map, LoadDictionaryIntInfoArmor(key));
}

// --- Fields -----------------------------------------------------------------------------------------------

template <class T>
UserData& OwnerOf(T UserData::*, const QSystem& system) {
    // The member pointer is unnamed because only its class matters: it picks this overload for
    // members of UserData and the ones below for the other two. The system comes in as const but
    // the owner goes out changeable, which lets readers and writers share these functions.
    return system.userData;
}
template <class T>
SystemState& OwnerOf(T SystemState::*, const QSystem& system) {
    return system.state;
}
// A member of a fourth class would need one more overload like this before it could stand in the
// table.
template <class T>
FeatureState& OwnerOf(T FeatureState::*, const QSystem& system) {
    return system.features;
}

// The member is a template argument rather than a parameter, so every field gets a plain function
// of its own with the signature that SavedValue stores. The type of the member then chooses the
// Store overload at compile time.
template <auto Field>
void Write(std::string_view key, const QSystem& system) {
    Store(key, OwnerOf(Field, system).*Field);
}
template <auto Field>
void WriteIfFilled(std::string_view key, const QSystem& system) {
    // An empty value is skipped, not written as empty, so whatever the key held before stays in
    // the store. A field that can be emptied again would come back with its old content at the
    // next start, and needs Write instead.
    if (!(OwnerOf(Field, system).*Field).empty()) Write<Field>(key, system);
}
template <auto Field>
void Read(std::string_view key, QSystem& system) {
    // A missing key leaves the value from before the load. LoadGameLocal relies on this when it
    // sets gunLevel to its default before it runs the readers.
    if (PlayerPrefs::HasKey(key)) Load(key, OwnerOf(Field, system).*Field);
}
/// For properties that do more than hold the value.
template <auto Field, auto Set>
void ReadInto(std::string_view key, QSystem& system) {
    if (!PlayerPrefs::HasKey(key)) return;
    // A copy of the present value, because Load may leave it untouched when the entry can't be
    // read. The setter then gets a proper value either way, and it is called even when nothing has
    // changed.
    auto value = system.userData.*Field;
    Load(key, value);
    (system.userData.*Set)(value);
}

// Makes the usual entry, one that is written at each pass and read when its key exists. Both
// functions are fixed by the member, so an entry can't write one field and read another.
template <auto Field>
constexpr SavedValue Saved(std::string_view key) {
    return {key, Write<Field>, Read<Field>};
}
/// Once there is something, it is never empty again.
template <auto Field>
constexpr SavedValue SavedIfFilled(std::string_view key) {
    // Only the writer differs from Saved. Reading needs no special case, since a key that was
    // never written is skipped by Read.
    return {key, WriteIfFilled<Field>, Read<Field>};
}
// The writer is null, so code that goes through the table to save has to test for it before the
// call. Such a value still reaches the game through Read, and its key is left to whoever else
// writes it.
template <auto Field>
constexpr SavedValue Loaded(std::string_view key) {
    return {key, nullptr, Read<Field>};
}

/// What is stored for the space that the player isn't in stays as it is.
template <auto Field, bool isOfEvent>
void WriteOfSpace(std::string_view key, const QSystem& system) {
    // True when the space of the field is the one the player is in. During the event the EST_
    // positions are written and the normal ones kept; outside it is the other way round.
    const bool isPresentSpace = EventShortTimeController::IsInSpecialSpace() == isOfEvent;
    // With no key there is nothing to preserve, so the first save writes the positions of both
    // spaces, wherever the player is.
    if (isPresentSpace || !PlayerPrefs::HasKey(key)) Write<Field>(key, system);
}
void WriteLastPlaying(std::string_view key, const QSystem& system) {
    // Stores the later of the two times: 100 in userData and 250 in features give 250. Reading
    // fills only the one in userData, so the stored time is never behind either of them at the
    // moment of saving.
    Store(key, std::max(system.userData.lastLocalTimePlaying, system.features.lastplayinglocaltime));
}
void ReadDroneSkins(std::string_view key, QSystem& system) {
    // Runs without asking for the key, unlike the other readers, so the field is replaced by what
    // LoadDroneSkinData returns even when nothing is stored.
    system.userData.droneSkinData = LoadDroneSkinData(key);
}
void ReadDailyQuests(std::string_view key, QSystem& system) {
    if (PlayerPrefs::HasKey(key)) {
        // Needs the user as well as the key, so it can't be an ordinary Load overload. The user is
        // only as complete as the entries already read; this one comes after NewUserVersion and
        // level, the two values from which createDailyQuestData works out the pay. Keep it behind
        // them.
        system.userData.dailyQuestDataMain = LoadDailyQuestData(key, system.userData);
    }
}

// The key is what the store knows and often differs from the member, as with curGiftGot for
// countLastDayGift, or userType_v2. Changing a key makes the value saved under the old one
// unreachable, while renaming a member costs nothing. Entries are read from top to bottom, so a
// reader that uses other fields belongs below them. The braced entries have a special writer or
// reader: a setter to call, a space of the map to respect, or a time to compare.
constexpr SavedValue kValues[] = {
    Saved<&UserData::udid>("udid"),
    Saved<&UserData::fbid>("fbid"),
    Saved<&UserData::ggid>("ggid"),
    Saved<&UserData::username>("username"),
    Saved<&UserData::avatarlink>("avatarlink"),
    SavedIfFilled<&UserData::listMissionIdTrackFistTryWin>("listMissionIdTrackFistTryWin"),
    SavedIfFilled<&UserData::listTutorialHandEvent>("listTutorialHandEvent"),
    Saved<&UserData::firstTryWin>("firstTryWin"),
    Saved<&UserData::purchasedmoney>("purchasedMoney"),
    Saved<&UserData::userType>("userType_v2"),
    Saved<&UserData::isLoginGoogle>("isLoginGoogle"),
    Saved<&UserData::isSynchonized>("isSynchonized"),
    Saved<&UserData::gameMoney>("gameMoney"),
    Saved<&UserData::EST_gameMoney>("EST_gameMoney"),
    Saved<&UserData::payMoney>("payMoney"),
    Saved<&UserData::curLevelBossMission>("curLevelBossMission"),
    Saved<&UserData::curIndexMission>("curIndexMission"),
    Saved<&UserData::countBattleInit>("countBattleInit"),
    Saved<&UserData::enterGameCounter>("entergameCounter"),
    Saved<&UserData::curIdSpecialCashPackByGun>("crtIdSpecialCashPack"),
    Saved<&UserData::dicMissionFailed>("dicMissionFailed"),
    Saved<&UserData::inventory>("inventory"),
    Saved<&UserData::EST_inventory>("EST_inventory"),
    Saved<&UserData::unlockinventory>("unlockinventory"),
    Saved<&UserData::EST_unlockinventory>("EST_unlockinventory"),
    Saved<&UserData::equipedItems>("equipedItems"),
    Saved<&UserData::EST_equipedItems>("EST_equipedItems"),
    Saved<&UserData::completeBattle>("CompleteBattle"),
    Saved<&UserData::EST_completeBattle>("EST_CompleteBattle"),
    Saved<&UserData::battleCompleted>("BattleCompleted"),
    Saved<&UserData::EST_battleCompleted>("EST_BattleCompleted"),
    Saved<&UserData::sensitivity>("sensitivity"),
    {"isEnableSoundBG", Write<&UserData::_isEnableSoundBG>,
     ReadInto<&UserData::_isEnableSoundBG, &UserData::SetIsEnableSoundBG>},
    {"isEnableSoundEffect", Write<&UserData::_isEnableSoundEffect>,
     ReadInto<&UserData::_isEnableSoundEffect, &UserData::SetIsEnableSoundEffect>},
    Saved<&UserData::isFastAnim>("isFastAnim"),
    Saved<&UserData::showDamageType>("showDamageType"),
    Saved<&UserData::isControlRightHand>("isControlRightHand"),
    Saved<&UserData::isRedBlood>("isRedBlood"),
    Saved<&UserData::isNotifyDaily>("isNotifyDaily"),
    Saved<&UserData::isNotifyDailyQuest>("isNotifyDailyQuest"),
    Saved<&UserData::isNotifyPromoPack>("isNotifyPromoPack"),
    Saved<&UserData::isUseNotification>("isUseNotification"),
    Saved<&UserData::haveStartBulletRushReward>("haveStartBulletRushReward"),
    Saved<&UserData::haveStartSurvivalCupReward>("haveStartSurvivalCupReward"),
    {"lastLocalTimePlaying", WriteLastPlaying, Read<&UserData::lastLocalTimePlaying>},
    Saved<&UserData::levelQuestMission>("levelQuestMission"),
    Saved<&UserData::currSkull>("currSkull"),
    Saved<&UserData::DailyRecallRewardLevel>("DailyRecallRewardLevel"),
    Saved<&UserData::EST_afkStartTime>("EST_afkStartTime"),
    Saved<&UserData::EST_afkRewardStored>("EST_afkRewardStored"),
    Saved<&UserData::receivedDailyRewards>("receivedDailyRewards"),
    Saved<&UserData::TimeDetectUserViewAds>("TimeDetectUserViewAds"),
    Saved<&UserData::playerName>("playerName"),
    Saved<&UserData::highestMissionWonId>("highestMissionWonId"),
    Saved<&UserData::EST_highestMissionWonId>("EST_highestMissionWonId"),
    Saved<&UserData::EST_NumOfBossKill>("EST_NumOfBossKill"),
    Saved<&UserData::EST_WheelTicket>("EST_WheelTicket"),
    Saved<&UserData::playBatleTime>("playBatleTime"),
    Saved<&UserData::boughtMoneyCount>("boughtMoneyCount"),
    Saved<&UserData::boughtSKUIDs>("boughtSKUIDs_v2"),
    Saved<&UserData::boughtLimitedPacks>("boughtLimitedPacks_v2"),
    Saved<&UserData::dicTrackMissionFaildedWithPower>("dicTrackMissionFaildedWithPower"),
    Saved<&UserData::lastTimePlayed>("lastTimePlayed"),
    Saved<&UserData::GunPlayedTime>("GunPlayedTime"),
    Saved<&UserData::GunKillZb>("GunKillZb"),
    Saved<&UserData::gunSkinInfo>("gunSkinInfo"),
    Saved<&UserData::EST_gunSkinInfo>("EST_gunSkinInfo"),
    Saved<&UserData::gunSkinData>("gunSkinData"),
    Saved<&UserData::EST_gunSkinData>("EST_gunSkinData"),
    Saved<&UserData::gunAcquiredVisitStatus>("gunAcquiredVisitStatus"),
    Saved<&UserData::EST_gunAcquiredVisitStatus>("EST_gunAcquiredVisitStatus"),
    Saved<&UserData::gunAcquiredSecondaryVisitStatus>("gunAcquiredSecondaryVisitStatus"),
    Saved<&UserData::EST_gunAcquiredSecondaryVisitStatus>("EST_gunAcquiredSecondaryVisitStatus"),
    Saved<&UserData::listHintTriggered>("listHintTriggered"),
    Saved<&UserData::isFirstPurchase>("isFirstPurchase"),
    Saved<&UserData::countryCode>("countryCode2"),
    Saved<&UserData::dayFirstGetGift>("dayFirstGetGift"),
    Saved<&UserData::countLastDayGift>("curGiftGot"),
    Saved<&UserData::isRate5OK>("isRate5OK"),
    Saved<&UserData::dayGetFreeFB>("dayGetFreeFB"),
    Saved<&UserData::usedGiftCode>("usedGiftCode"),
    Saved<&UserData::dataPreviewRovivu>("dataPreviewRovivu"),
    Saved<&UserData::moneyGameRewardLimit>("moneyGameRewardLimit"),
    Saved<&UserData::newUserVersion>("NewUserVersion"),
    Saved<&UserData::clearCache>("clearCacheV68"),
    Saved<&UserData::firstStartTime>("FirstStartTime"),
    Saved<&SystemState::playingSession>("playingSession"),
    Saved<&UserData::intersAdsTimelifeCounter>("IntersTimelifeCounter"),
    Saved<&UserData::lifeIAPCounter>("lifeIAPCounter"),
    Saved<&UserData::lasttime_purchased>("lasttime_purchased"),
    Saved<&UserData::purchasedCount>("purchasedCount"),
    Saved<&UserData::deeplinkGiftReceived>("deeplinkGiftReceived"),
    SavedIfFilled<&UserData::appsflyerMediaSource>("apps_conversiondata_mediasource"),
    SavedIfFilled<&UserData::appsflyerCampaignID>("apps_conversiondata_campaignid"),
    SavedIfFilled<&UserData::appsflyerSiteID>("apps_conversiondata_siteid"),
    SavedIfFilled<&UserData::appsflyerCPI>("apps_conversiondata_cpi"),
    SavedIfFilled<&UserData::appsflyerCampaignName>("apps_conversiondata_campaignname"),
    Saved<&UserData::gunLevel>("GunLevel"),
    Saved<&UserData::EST_gunLevel>("EST_GunLevel"),
    Saved<&UserData::rankLevel>("RankLevel"),
    Saved<&UserData::EST_rankLevel>("EST_RankLevel"),
    Saved<&UserData::subscriptionAdsOfferEndTime>("subadsoffer"),
    Saved<&UserData::isUserFromSegmentAds>("issegmentuserads"),
    Saved<&UserData::watchSponsorTVCounter>("watchsponsortvcounter"),
    Saved<&UserData::iOfferCampainBuyStatus>("iOfferCampainBuyStatus"),
    Saved<&UserData::firstTimeShowX2Token>("firstTimeShowX2Token"),
    Saved<&UserData::lastHighestWinMission>("lastHighestWinMission"),
    Saved<&UserData::raidBoss_SaveData_QV2>("raidBoss_SaveData_QV2"),
    Saved<&UserData::totalCashEarn>("totalCashEarn"),
    Saved<&UserData::totalCashSpend>("totalCashSpend"),
    Saved<&UserData::totalGoldEarn>("totalGoldEarn"),
    Saved<&UserData::totalGoldSpend>("totalGoldSpend"),
    Saved<&UserData::lastTimeAskNotification>("lastTimeAskNotification"),
    Saved<&UserData::lastPlayedMissionId>("lastPlayedMissionId"),
    Saved<&UserData::lastPlayedMissionResult>("lastPlayedMissionResult"),
    Saved<&UserData::idGunSale>("idGunSale"),
    Saved<&UserData::timeSaleEnd>("timeSaleEnd"),
    Saved<&UserData::piggyBank_PigLevel>("piggyBank_PigLevel"),
    Saved<&UserData::piggyBank_CurStep>("piggyBank_CurStep"),
    Saved<&UserData::piggyBank_BuyingTime>("piggyBank_BuyingTime"),
    Saved<&UserData::piggyBank_ExpirationTime>("piggyBank_ExpirationTime"),
    Saved<&UserData::piggyBank_ResetPacingMissionWhenFull>("piggyBank_ResetPacingMissionWhenFull"),
    Saved<&UserData::tutorialStep>("_tutorialStep"),
    Saved<&UserData::tutorialStep2>("_tutorialStep2"),
    Saved<&UserData::tutorialStep2Active>("_tutorialStep2Act"),
    Saved<&UserData::tutorialStep3>("_tutorialStep3"),
    Saved<&UserData::tutorialStep3Active>("_tutorialStep3Act"),
    SavedIfFilled<&UserData::TutorialNodeTriggered>("TutorialNodeTriggered"),
    Saved<&UserData::totalSession_Count>("totalSession_Count"),
    Saved<&UserData::session_TimeStart>("session_TimeStart"),
    Saved<&UserData::session_TimeLastOff>("session_TimeLastOff"),
    Saved<&UserData::curMissionSelectCached>("curMissionSelectCached"),
    Saved<&UserData::retryTime>("retryTime"),
    Saved<&UserData::hasCountedBattlePlayed>("hasCountedBattlePlayed"),
    Saved<&UserData::showGunInShop>("showGunInShop"),
    Saved<&UserData::questCard>("questCard"),
    Saved<&UserData::langUse>("langUse2"),
    Saved<&UserData::numofvisitskinshop>("numofvisitskinshop"),
    Saved<&UserData::sessionId>("SessionId"),
    Saved<&UserData::isFirstIAPSession>("IsFirstIAPSession"),
    Saved<&UserData::skipTracking>("SkipTracking"),
    Saved<&SystemState::playingTimeInMin>("playingTimeInMin"),
    Saved<&FeatureState::playingTimeInDay>("playingTimeInDay"),
    Saved<&FeatureState::serverTimeStartPlayingGame>("serverTimeStartPlayingGame"),
    Saved<&FeatureState::playingFailed>("playingFailed"),
    Saved<&FeatureState::isPurchasedGold>("isPurchasedGold"),
    Saved<&FeatureState::prevPurchased>("prevPurchased"),
    SavedIfFilled<&UserData::autoPlayPreset>("autoPlayPreset"),
    Saved<&UserData::hasShow_PopUp_CheckNotification>("hasShow_PopUp_CheckNotification"),
    Saved<&FeatureState::timeToPlayingGameRecordOnceAtBeginning>("timerecordToPlayingGame"),
    Saved<&FeatureState::sessionPlayingGamePerDay>("sessionPlayingGamePerDay"),
    Saved<&UserData::rewardedVideoAdsTimelifeCounter>("RVTimelifeCounter"),
    Saved<&FeatureState::isUsedRestoreNonConsumablePurchaseInThisDevice>("restoredPurchase"),
    Saved<&FeatureState::popupRequestLoginFacebookTimelifeCounter>("requestLoginFBCounter"),
    Saved<&UserData::session_Perday>("Session_PerDay"),
    Saved<&UserData::timeStartSession_PerDay>("TimeStartSession_PerDay"),
    Saved<&UserData::supplyBox_Count_PerDay>("SupplyBox_Count_PerDay"),
    Saved<&FeatureState::trk_totalGolds>("trk_totalGolds"),
    Saved<&FeatureState::trk_totalCashes>("trk_totalCashes"),
    Saved<&FeatureState::trk_totalMainMissionPlayedCounter>("trk_totalMainMissionPlayedCounter"),
    Saved<&FeatureState::trk_totalSessionPerDay>("trk_totalSessionPerDay"),
    Saved<&FeatureState::trk_totalCompletedDailyQuest>("trk_totalCompletedDailyQuest"),
    Saved<&FeatureState::trk_timeSpanToEnterGame>("trk_timeSpanToEnterGame"),
    Saved<&UserData::IsReceiveFacebookReward>("IsReceiveFacebookReward"),
    Saved<&UserData::IsReceiveDiscordReward>("IsReceiveDiscordReward"),
    Saved<&UserData::IsClaimRewardWelcomeMail>("IsClaimRewardWelcomeMail"),
    Saved<&UserData::IsClaimRewardCompensationMailNewVersion72>("IsClaimRewardCompensationMailNewVersion72"),
    Saved<&UserData::EST_currentToken>("EST_currentToken"),
    Saved<&UserData::EST_totalToken>("EST_totalToken"),
    Saved<&UserData::EST_coin>("EST_coin"),
    Saved<&UserData::EST_spinMachineLevel>("EST_spinMachineLevel"),
    Saved<&UserData::EST_activeTokenBoost>("EST_activeTokenBoost"),
    Saved<&UserData::hijackTicket>("hijackTicket"),
    Saved<&UserData::raidBossTicket>("raidBossTicket"),
    Saved<&UserData::luckySpinnerTicket>("luckySpinnerTicket"),
    Saved<&UserData::freeCashShopbankCount>("freeCashShopbankCount"),
    {"dicMissionPos", WriteOfSpace<&UserData::dicMissionPos, false>, Read<&UserData::dicMissionPos>},
    {"EST_dicMissionPos", WriteOfSpace<&UserData::EST_dicMissionPos, true>,
     Read<&UserData::EST_dicMissionPos>},
    Saved<&UserData::armor>("armor"),
    Saved<&UserData::curArmor>("_curArmor"),
    Saved<&UserData::equippedDrone>("equippedDrone"),
    {"droneSkinData", Write<&UserData::droneSkinData>, ReadDroneSkins},
    Saved<&UserData::ammoInventory>("ammoInventory"),
    Saved<&UserData::EST_ammoInventory>("EST_ammoInventory"),
    Saved<&UserData::EST_dailyQuestResetTime>("EST_dailyQuestResetTime"),

    // The mystery spins.
    Saved<&UserData::ReceivedMysteryRewards>("ReceivedMysteryRewards"),
    Saved<&UserData::ReceivedMysteryRewardsType>("ReceivedMysteryRewardsType"),
    Saved<&UserData::MysteryReceivedRank>("MysteryReceivedRank"),
    Saved<&UserData::MysteryEventDatas>("MysteryEventDatas"),
    Saved<&UserData::newSpinNoti>("newSpinNoti"),
    Saved<&UserData::newSpinReward>("newSpinReward"),

    // Boosts and consumables; BattleItemManager also writes them by themselves.
    Saved<&UserData::boostTime>("boostTime"),
    Saved<&UserData::boosts>("boostItems"),
    Saved<&UserData::unlockedBoostIDs>("unlockedBoostItems"),
    Saved<&UserData::consumables>("consumableItems"),
    Saved<&UserData::unlockedConsumableIDs>("unlockedConsumableItems"),
    Saved<&UserData::angerTriggerLossCount>("angerTriggerLossCount"),
    Saved<&UserData::CutSceneMapPlayed>("CutSceneMapPlayed"),

    // What the features write themselves, and what only earlier versions wrote.
    Loaded<&UserData::level>("level"),
    Loaded<&UserData::isAutoBuyAmmo>("isAutoBuyAmmo"),
    Loaded<&UserData::tutorialCheckPoint>("_tutorialCheckPoint"),
    Loaded<&UserData::playedMission_3>("_userPlayedMission_3"),
    Loaded<&UserData::hasShowedTutorialRage>("_hasShowedTutorialRage"),
    Loaded<&UserData::hasShowedTutorialAidKit>("_hasShowedTutorialAidKit"),
    Loaded<&UserData::hasShowedSneakPeekVenom>("_hasShowedSneakPeekVenom"),
    Loaded<&UserData::timeSaleBoostEnd>("timeSaleBoostEnd"),
    Loaded<&UserData::VisitDroneShop>("VisitDroneShop"),
    Loaded<&UserData::notiNewDroneOwned>("notiNewDroneOwned"),
    Loaded<&UserData::eventItems>("eventItems"),
    Loaded<&UserData::questMissionData>("questMissionData"),
    Loaded<&UserData::dailyBattlePassQuest>("dailyBattlePassQuestData"),
    Loaded<&UserData::curPromo_>("curPromo_v2"),
    {"curPromoRepeat", nullptr, ReadInto<&UserData::curPromoRepeat_, &UserData::SetCurPromoRepeat>},
    Loaded<&UserData::boughtSKUIDs_c0143828>("boughtSKUIDs"),
    Loaded<&UserData::boughtLimitedPacks_c0143828>("boughtLimitedPacks"),
    Loaded<&FeatureState::dicTechBoxOpenedTrackForOffer>("dicTechBoxOpenedTrackForOffer"),
    Loaded<&UserData::moduleFarm>("moduleFarm"),
    {"dailyQuestData", nullptr, ReadDailyQuests},
    Loaded<&FeatureState::battleEndlessLasttime>("LasttimePlayEndless"),
    Loaded<&FeatureState::battleEndlessPlayedPerDay>("PlayEndlessPerDayCounter"),
    Loaded<&UserData::breakChangeDataVersion>("breakChangeDataVersion"),
};

}  // namespace

// A view of the constant table, not a copy. The table exists for the whole run, so the span may be
// kept, and its order is the order of reading.
std::span<const SavedValue> SavedValues() {
    return kValues;
}

}  // namespace QProject
