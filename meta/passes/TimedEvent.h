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

    static std::span<const TimedEvent> All();
    static const TimedEvent& Of(EventID id);

    SeasonData& Data() const { return *PassSystem::GetSeasonData(id); }
    Shared<SeasonPassDefineRecord> Define() const;  ///< none: it never starts

    /// The check of every visit to the world map. `offer` begins a season or invites to it, when one may
    /// begin. `isDue` is asked before that.
    void Check(const std::function<void()>& offer, const std::function<bool()>& isDue = {}) const;

    /// Queues the popup of its start or end, as soon as no tutorial of a feature plays and `isReady`.
    /// `opened` is told when its turn has come. One of each type waits at most.
    void QueuePopup(PopupSeasonPassType type, std::function<void()> opened = {},
                    std::function<bool()> isReady = {}) const;
    bool IsPopupWaiting(PopupSeasonPassType type) const;
    /// Once in a run, until the season is settled. What ended before the player came to the map may have to
    /// wait for his next visit.
    void QueueEnd(bool hasJustEnded = false) const;
    /// Queues the start of an event that the player has to join.
    void Invite(std::function<bool()> isReady) const;
    void ShowIcon() const;  ///< as soon as the world map has it

    /// From now on, for as long as the table says.
    void BeginSeason() const;
    /// The player may come back to it in so many minutes. `next` is the fresh record of the next season.
    static void PrepareNext(SeasonData& next, int endedSeason, int waitingMinutes);
};

}  // namespace QProject
