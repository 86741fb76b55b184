#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

/// What an event's items can be traded for.
enum class eEventReward : std::int32_t {
    PayMoney,
    AidKit,
    Grenades,
    InfiniteBullets,
    BuffDamage,
    DoubleMoney,
    NoReload,
    FireRate,
    DoubleCritical,
    NeverRepair
};

/// One offer of an event.
struct EventItemData {
    std::string idEventItem;
    std::string vitualIDEventItem;  ///< under which it is noted that the offer was taken
    int numberEventItem = 0;        ///< needed
    eEventReward rewardType = eEventReward::PayMoney;
    int numberReward = 0;

    EventItemData() = default;
    /// Throws FormatError when one of the last three is no number.
    EventItemData(std::string idev, std::string_view numberev, std::string_view rwType,
                  std::string_view numberrw, std::string vitualID);
};

/// An event in which battles drop items that can be traded. It comes as a text in JSON.
struct EventData {
    std::string mapIcon, eventItemIcon;
    Date startDate, endDateItemDropping, endDateExchangingItem;  ///< days, at their first moment
    float droppingRate = 0;                                      ///< percent
    List<EventItemData> requireList;
    std::string currentIdEventItem;  ///< the item that drops
    bool isActive = true;

    EventData() = default;
    /// No event for an empty text, "noevent", and, with a note in the log, for one that doesn't read.
    explicit EventData(std::string_view text);

private:
    void Read(const std::string& text);
};

}  // namespace QProject
