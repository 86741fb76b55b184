/*
 * Turns an event's JSON text into data and decides whether the event is on. The constructor strips
 * quotes, sorts out the texts that mean no event and leaves the rest to Read. A std::exception
 * from there is caught and logged, so a caller has to look at isActive.
 */
#include "meta/older/events/exchange/EventData.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

namespace {

std::string WithoutQuotes(std::string_view text) {
    while (text.starts_with('"')) text.remove_prefix(1);
    while (text.ends_with('"')) text.remove_suffix(1);
    return std::string(text);
}

}  // namespace

EventItemData::EventItemData(std::string idev, std::string_view numberev, std::string_view rwType,
                             std::string_view numberrw, std::string vitualID)
    : idEventItem(std::move(idev)),
      vitualIDEventItem(std::move(vitualID)),
      numberEventItem(parse<int>(numberev)),
      rewardType(eEventReward(parse<int>(rwType))),
      numberReward(parse<int>(numberrw)) {}

EventData::EventData(std::string_view text) : isActive(false) {
    const std::string event = WithoutQuotes(text);
    if (event.empty() || event == "noevent") return;
    try {
        Read(event);
    } catch (const std::exception& fault) {
        *this = EventData();
        // Needed because a default EventData has isActive true; the assignment above drops the
        // offers that were read before the fault.
        isActive = false;
        log::warning(std::string("An event's text doesn't read, so there is no event: ") + fault.what());
    }
}

void EventData::Read(const std::string& text) {
    const Json event = Json::parse(text);
    for (const Json& offer : event["requirelist"].elements()) {
        currentIdEventItem = offer["eventitemid"].asText();
        // The letter comes from the size before the add: two offers for item7 get the keys item7A
        // and item7B, so each is noted as taken by itself.
        const char letter = char('A' + requireList.size());
        requireList.add(EventItemData(currentIdEventItem, offer["eventitemamout"].asText(),
                                      offer["rewarditemid"].asText(), offer["rewarditemamout"].asText(),
                                      currentIdEventItem + letter));
    }
    mapIcon = event["mapicon"].asText();
    eventItemIcon = event["eventitemicon"].asText();
    const auto dayOf = [&event](std::string_view key) {
        return Date::parseExact(event[key].asText(), "yyyy/MM/dd");
    };
    startDate = dayOf("startdate");
    endDateItemDropping = dayOf("enddateitemdropping");
    endDateExchangingItem = dayOf("enddateexchangingitem");
    droppingRate = parse<float>(event["droppingrate"].asText());
    const Date now = ServerConfigManager::Now();
    // Both ends count. A date is the first moment of its day, so trades run until the last day
    // begins, not through it.
    isActive = startDate <= now && now <= endDateExchangingItem;
}

}  // namespace QProject
