#pragma once

#include "config/GConfigDataTable.h"
#include "engine/assets/DataAsset.h"

namespace QProject {

enum class EventID : std::int32_t;

/// A live event for new players. Its days count from the moment at which its kind became available to them.
struct ConfigEventLiveOpsLocalRecord {
    std::string EventName;
    int EventNameDes = 0;  ///< text number
    std::string strEventType;
    float DaysStart = 0, DaysEnd = 0;
    std::string BundleTemplate;
    std::string BundleIntro;
    std::string strReplaceSkin;

    EventID EventType{};
    List<std::string> RewardSkins;  ///< take the places of the skins in the event's own tables
    void ParseData();
};

/// The events that a new player meets one after the other, for each kind.
class ConfigEventLiveOpsLocal : public GConfigDataTable<ConfigEventLiveOpsLocalRecord> {
public:
    ConfigEventLiveOpsLocal() : GConfigDataTable("ConfigEventLiveOpsLocal") {}

    List<EventID> GetEventIDs() const;  ///< the kinds, each once
    Shared<Row> GetConfigByEventName(std::string_view name) const { return FirstWith(&Row::EventName, name); }
    Shared<Row> GetConfigNextEvent(const Row& row) const;
    Shared<Row> GetConfigFirstEvent(EventID kind) const;
    Shared<Row> GetConfigCurEvent(EventID kind, double days) const;  ///< so many days after the kind's start
    Shared<Row> GetConfigFinalEvent(EventID kind) const;
};

/// What the server's events leave to those of a new player.
class ConfigEventLiveOpsExcludeOnLocal : public DataAsset {
public:
    List<std::string> ListEventNameExclude;  ///< never taken from the server
    List<std::string>
        ListEventTypeExclude;  ///< kinds that aren't asked for while the new player's events run
};

}  // namespace QProject
