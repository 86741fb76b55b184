/*
 * Plays the game day after day as a player would, and judges whether it held up. Live gives each
 * day a session of its own on one save folder, with the date and seed moved on, and on one day
 * puts a change of device before it. Within a day the hand fights missions and, in between and
 * afterwards, goes through the doings that are due; screens that greet him on the way come back
 * through Greet. Records, equipment used and orders are gathered over all days for the tables at
 * the end. An Error or a logged error ends the life at once, without those tables.
 */
#include "app/days/Life.h"

#include <malloc.h>

#include <algorithm>
#include <cstdio>

#include "app/days/Doings.h"
#include "app/days/Say.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/gameplay/Happening.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

namespace {

constexpr int kDayOfLoss = 14;  ///< in its night the player loses the device

constexpr int kDayOfWrongClock = 4;  ///< on which the device's clock is a month ahead
// Day 4 starts on the date of day 34, and day 5 is back on its own.
constexpr int kDaysAhead = 30;

/// New players play much.
int MissionsOf(int day) {
    // Day 5 still has 7 missions, day 6 has 3.
    constexpr int kNewFor = 5, kOfNew = 7, kOfOthers = 3;
    return day <= kNewFor ? kOfNew : kOfOthers;
}

int MissionsWon() {
    // The highest mission completed, so winning one again adds nothing.
    return User().battleCompleted.Max();
}

/// In use by the process, in megabytes.
double Memory() {
    constexpr double kMegabyte = 1024 * 1024;
    const struct mallinfo2 heap = mallinfo2();
    // Large blocks are mapped on their own and missing from uordblks; hblkhd adds them.
    return double(heap.uordblks + heap.hblkhd) / kMegabyte;
}

/// What a player gets for himself in five weeks and takes into battle. A crate may hold anything.
constexpr struct {
    std::string_view name;
    HappeningKind kind;
    // Empty: any of that kind will do.
    std::string_view which = {};
} kEquipment[] = {
    {"armour", HappeningKind::Armour},
    {"fire", HappeningKind::OwnAbility, "Fire"},
    {"frost", HappeningKind::OwnAbility, "Ice"},
    {"lightning", HappeningKind::OwnAbility, "Lightning"},
    {"a crate of special ammunition", HappeningKind::Crate},
    {"a drone", HappeningKind::Drone},
};
// In a shorter life, missing equipment is told but isn't held against the game.
constexpr int kDaysForEquipment = 35;

}  // namespace

RunProfile Life::ProfileOf(RunProfile profile, int day) {
    profile.headless = profile.keepsSettings = true;
    profile.network.isReachable = true;
    if (profile.device.userId.empty()) profile.device.userId = "player";  // or the servers send no mails
    // Day 1 keeps the given date; day 3 adds 2 days to it and 3 to the seed. The offsets add up,
    // so a day's profile has to be made from the first one, not from that of another day.
    profile.startDate = profile.startDate.addDays(day - 1);
    profile.seed += std::uint64_t(day);
    return profile;
}

// ownsFolder looks at the member, as the parameter has been moved from; profile must therefore be
// declared first.
Life::Life(RunProfile given) : profile(std::move(given)), ownsFolder(profile.saveFolder.empty()) {
    if (ownsFolder) profile.saveFolder = createTemporaryFolder();
    log::theLog().setLowestLevel(Log::Level::Error);  // or the news drown in the log
    // The callback holds this object, which therefore must stay where it is while the hand is in
    // use.
    hand.greeted = [this](const std::string& screen) { return Greet(screen); };
}

Life::~Life() {
    // A folder that was given stays, with the player in it; Kills goes on with him.
    if (ownsFolder) removePath(profile.saveFolder);
}

bool Life::Live(int days) {
    for (today = 1; today <= days; ++today) {
        if (today == kDayOfLoss + 1) {
            // The new device lacks the settings and what the store has granted, with any files
            // whose names go on after these. The rest of the folder stays. The player comes back
            // from the backup made in the evening of day 14.
            for (const std::string& file : listFiles(profile.saveFolder)) {
                if (file.starts_with("settings.db") || file.starts_with("store-granted"))
                    removePath(profile.saveFolder + "/" + file);
            }
            if (!Run(&Life::ChangeDevice)) return false;
        }
        if (!Run(&Life::LiveDay)) return false;
    }
    // Both are called before the answer is put together, or && would skip a table after the first
    // failure.
    const bool isAllMet = TellWhatWasMet(days);
    const bool isAllUsed = TellWhatWasUsed(days);
    return orders.Tell() && isAllMet && isAllUsed;
}

/// From the start of the game to its end.
bool Life::Run(void (Life::*part)()) {
    {
        // A copy, so the wrong clock of one day doesn't reach the next. The block closes the
        // session before the errors are counted, and those logged while closing count too.
        RunProfile run = ProfileOf(profile, today);
        if (today == kDayOfWrongClock) run.startDate = run.startDate.addDays(kDaysAhead);
        Session session(run);
        if (begun) begun();
        try {
            (this->*part)();
        } catch (const Error& error) {
            Say("day {0}: {1}", today, error.what());
            // Still inside the session, so the callback finds the game as it was when the day
            // failed.
            if (held) held();
            return false;
        }
    }
    // A day that came through fails all the same if an error was logged.
    return log::theLog().count(Log::Level::Error) == 0;
}

// --- A day ------------------------------------------------------------------------------------------------

void Life::LiveDay() {
    // The hand lives through all days, but these two count for one.
    hand.battles = hand.wins = 0;
    news.clear();
    Begin();
    // Lost battles count as well. The loop comes to an end because FightMission throws when no
    // battle was fought.
    while (hand.battles < MissionsOf(today)) {
        FightMission();
        LookAround(true);
    }
    LookAround(false);
    hand.GoToMap();
    // One more mission than planned, if that completes an order.
    if (Orders::IsOneMissionShort()) {
        FightMission();
        hand.GoToMap();
    }
    CheckBalances("in the evening");
    orders.Note();
    if (tellsMemory) Say("  {0} MB in use", int(Memory()));
    Say("day {0}: {1} of {2} battles won, up to mission {3}, with {4:0.00} times the power asked; {5} cash, "
        "{6} gold{7}",
        today, hand.wins, hand.battles, MissionsWon(), powerRate, User().gameMoney, User().payMoney, news);
    // Last of all, so that the backup holds the whole day.
    if (today == kDayOfLoss) hand.BackUp();
}

void Life::LookAround(bool betweenMissions) {
    for (const Doing& doing : Doings()) {
        // Doings with everyDays 0 have their turn between missions, the others once after the
        // last.
        const bool isIts = betweenMissions == (doing.everyDays == 0);
        if (!doing.greeting.empty() || !isIts || !IsDue(doing)) continue;
        hand.GoToMap();
        // Noted only if there was something to do; otherwise it stays due and is tried again next
        // time.
        if (doing.use(hand)) Note(doing);
    }
}

void Life::Begin() {
    hand.StartGame();
    QSystem::Events().AddEventHandler<&Life::OnHappening>(this);
    ledger.Open();
    // Before the way to the map, where greetings may already change the balances.
    CheckBalances("after the night");
    hand.GoToMap();
    for (const Doing& doing : Doings()) {
        // Creates the record if there is none, which lets IsDue and the tables use at(). What
        // opens during the day is offered from the next morning: with from 5, 3 missions won at
        // the start and 6 by evening, it waits until tomorrow.
        Record& record = records[doing.name];
        if (record.offeredFrom == 0 && MissionsWon() >= doing.from) record.offeredFrom = today;
    }
}

void Life::FightMission() {
    hand.GoToMap();
    hand.MustPress("Deploy", 2);
    GetStronger();
    powerRate = GunSystem::Instance()->GetFirePowerUI() / GunSystem::Instance()->LastPowerMissionNeeded;
    // Counts battles over the whole life, unlike hand.battles, so the choice of weapons goes on
    // from day to day.
    arsenal.equip(battlesFought++);
    hand.Press("Content/Use");  // a boost, if he has one
    PlayerAutoPlay::ofMainPlayer()->aimsAtLegs = Orders::Asks(DailyQuestType::KillRovivuLeg);
    const int before = hand.battles;
    hand.MustPress("Panel/Start");
    hand.GoToMap();
    // Without this, LiveDay would try forever.
    if (hand.battles == before) throw Error("the mission didn't begin");
}

/// It ends where it began, on the screen before the mission.
void Life::GetStronger() {
    using Way = PopupIncreasePower::Way;
    constexpr float kUntilBought = 3;
    while (PopupIncreasePower::CanRaisePower() && hand.Press("Power/Upgrade")) {
        const std::int64_t cash = User().GameMoney();
        const Way way = PopupIncreasePower::BestWay();
        if (way == Way::Gun) {
            GuiManager::ShowWeaponShop(PopupIncreasePower::GetCheapestGun()->idItem);
            hand.Press("Buttons/Buy", kUntilBought);
        } else {
            hand.Press(way == Way::Level ? "Upgrade/Button" : "Upgrade/RankButton", kUntilBought);
        }
        // The map is the way out of whatever the purchase left open; from there Deploy leads back
        // to the screen that the loop needs.
        hand.GoToMap();
        hand.MustPress("Deploy", 2);
        // Nothing was paid, so nothing was bought, and another round would go the same way.
        if (User().GameMoney() == cash) return;
    }
}

void Life::ChangeDevice() {
    hand.StartGame();
    hand.Restore();
}

// --- What was met -----------------------------------------------------------------------------------------

bool Life::Greet(const std::string& screen) {
    const auto known = std::ranges::find(Doings(), screen, &Doing::greeting);
    if (known == Doings().end()) {
        // Popups that no doing answers are counted for the table; other screens are left without a
        // trace.
        if (screen.starts_with("Popup_")) ++leftPopups[screen];
        return false;
    }
    if (!known->use(hand)) return false;
    Note(*known);
    return true;
}

bool Life::IsDue(const Doing& doing) const {
    const Record& record = records.at(doing.name);
    if (record.offeredFrom == 0) return false;
    // With everyDays 7 and last done on day 3, it is due again on day 10. With 0 it is due each
    // time. An order shortens the wait, but doesn't open what isn't offered yet.
    return record.last == 0 || today - record.last >= doing.everyDays || Orders::Asks(doing.order);
}

void Life::Note(const Doing& doing) {
    Record& record = records[doing.name];
    record.last = today;
    // The old count is tested, so just the first time goes on to set the day and the news.
    if (record.times++ > 0) return;
    record.first = today;
    news += format("{0} {1}", news.empty() ? "; new:" : ",", doing.name);
}

void Life::OnHappening(const Happening& happening) {
    for (const auto& [name, kind, which] : kEquipment) {
        // try_emplace leaves an existing entry alone, so the first day of use stays.
        if (happening.kind == kind && (which.empty() || happening.which == which))
            usedFrom.try_emplace(name, today);
    }
}

void Life::CheckBalances(std::string_view when) const {
    // The Error ends the life: Run catches it and answers false.
    if (const std::string mistakes = ledger.Mistakes(); !mistakes.empty())
        throw Error(format("{0} the balances aren't what was announced: {1}", when, mistakes));
}

bool Life::TellWhatWasMet(int days) const {
    bool isAllMet = true;
    Say("\n| feature | first on day | times |\n|---|---:|---:|");
    for (const Doing& doing : Doings()) {
        const Record& record = records.at(doing.name);
        if (record.times > 0) Say("| {0} | {1} | {2} |", doing.name, record.first, record.times);
    }
    std::string left;
    for (const auto& [popup, times] : leftPopups)
        left += format("{0} {1} ({2})", left.empty() ? "" : ",", popup, times);
    Say("\nLeft by the back key:{0}", left);
    for (const Doing& doing : Doings()) {
        const Record& record = records.at(doing.name);
        if (record.times > 0) {
            constexpr int kDaily = 2;  // what comes so soon comes every day
            // Only what should come daily can be missed after it was met. After 35 days, last done
            // on day 33 is fine, and on day 32 it is reported.
            if (doing.everyDays > 1 || doing.comesWithin > kDaily || days - record.last <= kDaily) continue;
            Say("There was nothing to do for \"{0}\" since day {1}.", doing.name, record.last);
            isAllMet = false;
            continue;
        }
        // Offered from day 30 with comesWithin 5, it is reported after 35 days, as 5 have passed;
        // offered from day 31, it still has time.
        if (record.offeredFrom == 0 || days - record.offeredFrom < doing.comesWithin) continue;
        Say("There was never anything to do for \"{0}\", open since day {1}.", doing.name,
            record.offeredFrom);
        isAllMet = false;
    }
    return isAllMet;
}

bool Life::TellWhatWasUsed(int days) const {
    std::string used, never;
    for (const auto& one : kEquipment) {
        const auto from = usedFrom.find(one.name);
        if (from == usedFrom.end()) {
            never += format("{0} {1}", never.empty() ? "" : ",", one.name);
        } else {
            used += format("{0} {1} ({2})", used.empty() ? "" : ",", one.name, from->second);
        }
    }
    Say("Got and used in battle, and from which day on:{0}", used);
    if (!never.empty()) Say("Never:{0}", never);
    return never.empty() || days < kDaysForEquipment;
}

}  // namespace QProject
