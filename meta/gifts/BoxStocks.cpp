/*
 * Keeps the player's box level with its experience, and the two stocks of boxes that are free or
 * cost an ad. The values are stored in pairs, one for the normal game and one for the event, and
 * plain reads and writes go to the space the player is in. Opening a box calls SpendFreeOrAdsBox
 * and EarnEXPGacha, while CheckBoxFree gives boxes back as server time passes. A stock needs both
 * its count and the start of its wait, so Refill and Spend change them together.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/routine/Timers.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shorttime/StoredTwins.h"
#include "services/analytics/FirebaseManager.h"

namespace QProject {

namespace {

constexpr auto kGachaLevel = Twins<int>("player_gacha_level", "EST_player_gacha_level", 1);
constexpr auto kGachaExp = Twins<int>("player_gacha_current_exp", "EST_player_gacha_current_exp");
constexpr auto kFreeBoxesOpened = Twins<int>("player_total_free_box_open", "EST_player_total_free_box_open");

/// Boxes that come back one by one, as many as it holds at first.
struct BoxStock {
    StoredTwins<int> count;
    StoredTwins<std::int64_t> since;  ///< the wait for the next one runs from this tick on
    int hours;

    // The stored default doubles as the capacity, so a change of the starting amount changes the
    // limit as well.
    int Most() const { return count.normal.fallback; }
    std::optional<Date> Anchor() const {
        return QUtil::LoadDateTimeInTick_Nullable(std::string(since.Here().key));
    }

    // Gives back one box for each full period since the anchor. A full stock, or one without an
    // anchor, starts its wait at now, so time spent full earns nothing. Less than one period
    // changes nothing.
    void Refill(const Date& now) const {
        const std::optional<Date> anchor = Anchor();
        if (count >= Most() || !anchor) {
            since = now.ticks();
        } else if (const auto due = int((now - *anchor).wholeHours() / hours); due >= 1) {
            count = std::min(count + due, Most());
            // Moves on by the periods paid out and not to now, which keeps the rest of the wait.
            // With 2 hours per box, 5 hours give 2 boxes, and the anchor moves 4 hours, leaving 1
            // hour already waited.
            since = anchor->addHours(due * hours).ticks();
        }
    }

    void Spend() const {
        // The wait starts only when a full stock is broken into, so this has to look at the count
        // before it falls. In a stock that is already short the running wait goes on undisturbed.
        if (ServerConfigManager::HaveServerTime() && count == Most())
            since = ServerConfigManager::Now().ticks();
        count = std::max(count - 1, 0);
    }
};

constexpr BoxStock kFreeBoxes{
    Twins<int>("player_current_free_open", "EST_player_current_free_open", BoxGachaManager::kMostFreeBoxes),
    Twins<std::int64_t>("player_free_box_open_time", "EST_player_free_box_open_time"),
    BoxGachaManager::kFreeBoxHours};
constexpr BoxStock kAdsBoxes{
    Twins<int>("player_current_ads_open", "EST_player_current_ads_open", BoxGachaManager::kMostAdsBoxes),
    Twins<std::int64_t>("player_ads_box_open_time", "EST_player_ads_box_open_time"),
    BoxGachaManager::kAdsBoxHours};

}  // namespace

void BoxGachaManager::Start() {
    Wrenkit::Vendors::FirebaseManager::CrashlyticsLog("tq9r: BoxGachaManager awake");
    once(QSystem::instance(), Moment::Frame, ServerConfigManager::HaveServerTime, [] {
        Wrenkit::Vendors::FirebaseManager::CrashlyticsLog("tq9r: Box Gacha start");
        CheckBoxFree();
    });
}

// --- The level --------------------------------------------------------------------------------------------

int BoxGachaManager::PlayerGachaLevel() {
    return kGachaLevel;
}
void BoxGachaManager::SetPlayerGachaLevel(int level) {
    kGachaLevel = level;
}
int BoxGachaManager::playerGachaLevel() {
    return kGachaLevel.normal;
}
int BoxGachaManager::EST_playerGachaLevel() {
    return kGachaLevel.event;
}
int BoxGachaManager::PlayerGacha_CurrentEXP() {
    return kGachaExp;
}

// The need follows a power curve over the level and is rounded to a multiple of 5. With ceiling
// 10, curve 2, multiply 100 and baseNumer 20, level 3 gives 0.09 * 100 + 20 = 29, so 5.8 steps,
// rounded to 6, make 30. A level of 0 or less stands for the player's own.
int BoxGachaManager::GetNextLevelEXP(int playerLevel) {
    constexpr int kStep = 5;  // every level asks for a multiple of it
    const auto row = Tables().configBoxLevel()->GetFirstConfig();
    const float level = float(playerLevel > 0 ? playerLevel : PlayerGachaLevel());
    const float steps = (std::pow(level / row->ceiling, row->curve) * row->multiply + row->baseNumer) / kStep;
    return kStep * std::max(toInt(roundEven(steps)), 1);  // levels for nothing would never end
}

bool BoxGachaManager::GivesEXP(const Shared<BoxItemData>& box) {
    return box && (box->boxEarnLocation == BoxEarnLocation::SHOP ||
                   box->boxEarnLocation == BoxEarnLocation::COMBOCARDBOX);
}

void BoxGachaManager::EarnEXPGacha() {
    if (!GivesEXP(opening().curBoxData)) return;
    // The values from before the gain are kept in Opening, as the stored ones are overwritten
    // below.
    int level = opening().prev_GachaLevel = kGachaLevel;
    int exp = opening().prev_CurrentEXP = kGachaExp;
    // A box is worth as much experience as it has cards at the old level. The loop then pays for
    // each level at the price of the one being left: with 40 in hand, 30 gained and prices of 50
    // and 60, 70 - 50 leaves 20 at the next level, which is short of 60.
    exp += GetBoxEXP(opening().curBoxData->boxId, level);
    while (exp >= GetNextLevelEXP(level)) exp -= GetNextLevelEXP(level++);
    kGachaLevel = level;
    kGachaExp = std::max(exp, 0);
}

void BoxGachaManager::CheckUpgradeLevelOldUser() {
    constexpr int kLastVersionWithoutLevels = 61, kMissionsPerLevel = 10;
    // A level above 1 is kept, so earned progress is not overwritten. The event space is left out
    // because the assignment below would write the event's level there.
    if (User().newUserVersion > kLastVersionWithoutLevels || PlayerGachaLevel() > 1 ||
        EventShortTimeController::IsInSpecialSpace())
        return;
    // Integer division: a highest mission of 47 gives level 4.
    kGachaLevel = QSystem::instance()->missions.GetHighestMissionID() / kMissionsPerLevel;
}

// --- Free boxes, and those for an ad ----------------------------------------------------------------------

int BoxGachaManager::CurrentFreeBox() {
    return kFreeBoxes.count;
}
void BoxGachaManager::SetCurrentFreeBox(int boxes) {
    kFreeBoxes.count = boxes;
}
int BoxGachaManager::CurrentAdsBox() {
    return kAdsBoxes.count;
}
int BoxGachaManager::TotalFreeBoxOpen() {
    return kFreeBoxesOpened;
}
std::optional<Date> BoxGachaManager::DateTime_FreeBoxOpen() {
    return kFreeBoxes.Anchor();
}
std::optional<Date> BoxGachaManager::DateTime_AdsBoxOpen() {
    return kAdsBoxes.Anchor();
}

void BoxGachaManager::CheckBoxFree(const std::function<void()>& callBack) {
    if (!ServerConfigManager::HaveServerTime()) return;
    kFreeBoxes.Refill(ServerConfigManager::Now());
    kAdsBoxes.Refill(ServerConfigManager::Now());
    if (callBack) callBack();
}

void BoxGachaManager::SpendFreeOrAdsBox() {
    // The ad flag is cleared whether or not it was set, so it holds for one box only. Without the
    // flag, an empty free stock also sends the cost to the ad boxes.
    if (std::exchange(opening().isForAd, false) || CurrentFreeBox() < 1) return kAdsBoxes.Spend();
    // Counts free boxes alone and wraps from 5 to 0, after the box that GenerateFreeBox makes the
    // better one.
    kFreeBoxesOpened = (kFreeBoxesOpened + 1) % kFreeBoxCycle;
    kFreeBoxes.Spend();
}

}  // namespace QProject
