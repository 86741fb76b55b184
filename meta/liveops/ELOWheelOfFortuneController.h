#pragma once

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "data/quests/QuestTypes.h"
#include "engine/session/Session.h"

namespace QProject {

struct ConfigELOEventTicketPackRecord;
struct ConfigELOWheelOfFortuneDetailRecord;
struct EventLiveOpsWheelOfFortuneData;
struct LiveReward;

/// The wheels of fortune of the live events: what their quests count, their tickets, and what is won next.
class ELOWheelOfFortuneController {
public:
    /// Set by the wheel's screen.
    static bool& EnterEvent() { return sessionState<Wheel>().isEntered; }  ///< it is open
    static bool& EndEvent() { return sessionState<Wheel>().isEmpty; }      ///< nothing is left to win

    /// Chances of the four lower rarities in per cent; empty before UpdateRewardRate.
    static OrderedMap<Rarity, float>& RewardRate() { return sessionState<Wheel>().rates; }
    static void UpdateRewardRate();  ///< for the current event, by what is left on its wheel
    static int GetIDNextReward();    ///< the slot that the next spin wins; -1: there is none left
    /// What a slot of the current event gives. A skin that the player has already is worth some gold.
    static LiveReward RewardOf(const ConfigELOWheelOfFortuneDetailRecord& slot);

    // --- Quests and tickets: the caller saves the events ---------------------------------------------------

    /// Something happened that the quests of every wheel may count. Also in battles.
    static void Counter(DailyQuestType type);
    /// The player has come on a new day. Before the events are loaded it is only noted, for LoadData.
    static void CountLogin();
    static bool& NewDayLogin() { return sessionState<Wheel>().hasLoggedIn; }

    static void AddTicket(int tickets);  ///< of the current event; below 0: spends
    static void AddTicket(const Shared<EventLiveOpsWheelOfFortuneData>& wheel, int tickets);
    /// Each ticket of the pack can still win something in the current event, after those that the player has.
    /// The smallest pack is also there for the last prizes.
    static bool HasPrizesFor(const ConfigELOEventTicketPackRecord& pack);
    /// It is paid. False: its event isn't loaded or doesn't sell it, and nothing happened. When the event is
    /// over by now, the tickets are spun at once.
    static bool PurchaseTicketPack(std::string_view sku);

private:
    static void SpinAtOnce(int tickets);

    struct Wheel {
        bool isEntered = false, isEmpty = false, hasLoggedIn = false;
        OrderedMap<Rarity, float> rates;
    };
};

}  // namespace QProject
