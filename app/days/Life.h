#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "app/Arsenal.h"
#include "app/days/Balances.h"
#include "app/days/Hand.h"
#include "app/days/Orders.h"
#include "engine/device/RunProfile.h"

namespace QProject {

struct Doing;
struct Happening;

/// The bot lives for some days with the game, as a player does: it fights, looks after everything that the
/// map offers (Doings.cpp), and goes to bed. Each day is a run of its own on the same save folder, a day
/// later. The same seed gives the same life.
class Life {
public:
    explicit Life(engine::RunProfile profile);
    ~Life();

    /// Of the run in which that day is lived.
    static engine::RunProfile ProfileOf(engine::RunProfile profile, int day);

    /// Prints each day, and then which features the player has met. Answers whether all went well; what
    /// didn't is printed.
    bool Live(int days);

    std::function<void()> begun;  ///< is called at the start of each run
    std::function<void()> held;   ///< is called while the run is still there in which something went wrong
    bool tellsMemory = false;     ///< of the process after each day, which differs from run to run

private:
    /// Of a doing: the days from which it was offered, and on which it was done first and last.
    struct Record {
        int offeredFrom = 0, first = 0, last = 0;
        int times = 0;
    };

    bool Run(void (Life::*part)());  ///< as one run of the game. False when something went wrong
    void LiveDay();
    void Begin();
    void LookAround(bool betweenMissions);  ///< does what the map offers: each day, or after each mission
    void FightMission();
    void GetStronger();  ///< guns and levels, as far as the cash goes

    void ChangeDevice();  ///< and gets everything back from the cloud

    bool Greet(const std::string& screen);
    bool IsDue(const Doing& doing) const;
    void Note(const Doing& doing);
    void OnHappening(const Happening& happening);
    void CheckBalances(std::string_view when) const;
    bool TellWhatWasMet(int days) const;
    bool TellWhatWasUsed(int days) const;

    engine::RunProfile profile;
    bool ownsFolder;
    Hand hand;
    int today = 0;
    Arsenal arsenal{Arsenal::From::Save};
    int battlesFought = 0;  ///< on all days
    double powerRate = 0;   ///< of the player's power to what his last mission asked for
    Ledger ledger;
    Orders orders;
    std::map<std::string_view, Record> records;
    std::map<std::string_view, int> usedFrom;  ///< of his equipment: the day on which it first helped him
    std::map<std::string, int> leftPopups;     ///< that no doing answers, and how often they came
    std::string news;                          ///< of this day: what was done for the first time
};

}  // namespace QProject
