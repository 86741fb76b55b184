#pragma once

#include <map>
#include <ostream>
#include <string>

#include "config/passes/RaidPassReward.h"
#include "engine/base/Date.h"
#include "tests/modes/ModeGame.h"

namespace QProject {

/// Amounts of what events pay, by its kind: "gold", "cash", "skin", "toxic" ... What is 0 doesn't stand
/// there.
using Wealth = std::map<std::string, std::int64_t>;
Wealth WealthOf(const List<RaidPassReward>& rewards);

/// What befalls the player between a payment and what it is for.
enum class Trouble {
    None,
    Kill,     ///< the game ends in the next frame
    LateKill  ///< it ends when the buttons' animations are over
};

/// The whole game, and servers that tell of one event alone.
class EventLife : public ModeGame {
public:
    // --- For the rows -------------------------------------------------------------------------------------

    void VisitMap();  ///< as after a battle
    /// That popup comes by itself. Whatever else greets the player first is closed.
    bool IsGreetedBy(std::string_view popup);
    void TouchIcon(const Handle<SceneObject>& icon);  ///< from anywhere, back on the map
    /// A touch that pays, or something else that does. The game may end here: then the player is back on the
    /// map, and the step has to find its way from there.
    void TouchToPay(const Handle<SceneObject>& button);
    void Paid();
    void Pass(Span time);  ///< on the servers' clocks, and then to the map
    void Restart();        ///< after a kill, and then to the map

    static Wealth Owned();

protected:
    void SetUp() override;
    void TearDown() override;
    /// `switches` and `events` are those of docs/stand-in.md.
    void StartWith(const std::string& switches, const std::string& events, int missions);
    void BackToMap();
    void WinMission();
    void FallSilent(bool isSilent);  ///< the servers, also in later runs
    static void TakeDailyGift();     ///< only noted

    Trouble trouble = Trouble::None;

private:
    bool isSilent = false;
};

/// A kind of pass, competition or event, as the test `EveryEvent` takes it through its life. Steps that it
/// hasn't got stay empty. All are done by touches, from the map on. They answer what the player gains by
/// them, less what he pays, and may be cut off by `TouchToPay`: then they are done again.
struct EventRow {
    using Step = std::function<Wealth(EventLife&)>;

    std::string name;
    int missions = 40;     ///< won before
    std::string switches;  ///< of the servers: names of EventID, separated by blanks
    std::string events;    ///< of the servers: the entries of the list "events"

    std::function<bool()> isOnMap;  ///< its season runs, and the player sees its icon
    std::function<int()> season;    ///< grows with each season that begins
    Step begin = nullptr;           ///< to be in it
    /// What a won battle raises.
    std::function<std::int64_t()> score = nullptr;
    std::function<void(EventLife&)> battle = nullptr;  ///< instead of a won mission
    Step claim = nullptr;                              ///< while it runs
    std::function<void()> win = nullptr;               ///< what would take too many battles
    std::function<Span()> length = nullptr;            ///< of a season
    Step settle = nullptr;                             ///< what its end pays
    std::function<Span()> pause = nullptr;             ///< until the next season; none: it follows at once

    friend void PrintTo(const EventRow& row, std::ostream* out) { *out << row.name; }
};

class EveryEvent : public EventLife, public testing::WithParamInterface<EventRow> {
protected:
    void Begin();
    Wealth Do(const EventRow::Step& step);  ///< it pays once, whatever happens
    void End();
};

/// Adds rows, from any file in tests/everyevent.
#define EVERY_EVENT(group, ...)                                               \
    INSTANTIATE_TEST_SUITE_P(group, EveryEvent, testing::Values(__VA_ARGS__), \
                             [](const auto& row) { return row.param.name; })

}  // namespace QProject
