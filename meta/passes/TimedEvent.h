#pragma once

#include <functional>
#include <span>

#include "core/Game.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

struct SeasonPassDefineRecord;
enum class PopupSeasonPassType : std::int32_t;

/// One of the five events that come again in seasons: season pass, head-shot master, bullet rush, survival
/// cup and ultimate streak. How a season is offered on the world map, begins and ends is the same for all of
/// them and stands here; the record of each knows the rest.
struct TimedEvent {
    EventID id;
    std::string_view name;  ///< in the table of events, and for the event server
    std::string_view view;  ///< its screen
    bool isPass = false;    ///< there is nothing to join

    static std::span<const TimedEvent> All();
    static const TimedEvent& Of(EventID id);

    SeasonData& Data() const { return *PassSystem::GetSeasonData(id); }
    Shared<SeasonPassDefineRecord> Define() const;  ///< none: it never starts

    /// Whether a season is over that the player hasn't been told of.
    static bool HasEndToTell();
    static const TimedEvent* NextEnd();  ///< of those whose popups wait; null: none

    /// The check of every visit to the world map. `offer` begins a season or invites to it, when one may
    /// begin; `greets`: with a popup. `isDue` is asked before that.
    void Check(const std::function<void(bool greets)>& offer, const std::function<bool()>& isDue = {}) const;

    /// Queues the popup of its start or end, as soon as no tutorial of a feature plays and `isReady`.
    /// `opened` is told when its turn has come. One of each type waits at most.
    void QueuePopup(PopupSeasonPassType type, std::function<void()> opened = {},
                    std::function<bool()> isReady = {}) const;
    bool IsInviting() const;  ///< also while the servers haven't answered
    /// Once in a run, until the season is settled. It comes in any case, since the popup pays.
    void QueueEnd() const;
    /// The player has to join this event: by a popup, or by its icon alone.
    void Invite(bool greets, std::function<bool()> isReady) const;
    void ShowIcon() const;  ///< as soon as the world map has it

    /// From now on, for as long as the table says.
    void BeginSeason() const;
    /// The player may come back to it in so many minutes. `next` is the fresh record of the next season.
    static void PrepareNext(SeasonData& next, int endedSeason, int waitingMinutes);

private:
    bool& IsPopupWaiting(PopupSeasonPassType type) const;
    bool MayBegin() const;
};

}  // namespace QProject
