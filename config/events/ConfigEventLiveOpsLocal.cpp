/*
 * Keeps a schedule that counts in days, not dates, and picks events from it by kind: the first,
 * the current, the next and the last. ParseData fills EventType and RewardSkins from their text
 * cells. The searches by kind compare EventType, so rows must be parsed before them.
 */
#include "config/events/ConfigEventLiveOpsLocal.h"

#include "config/TableClass.h"
#include "core/Query.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/passes/EventID.h"

namespace QProject {

DESCRIBE(ConfigEventLiveOpsLocalRecord) {
    FIELDS(EventName, EventNameDes, strEventType, DaysStart, DaysEnd, BundleTemplate, BundleIntro,
           strReplaceSkin);
}
static const RegisterTable<ConfigEventLiveOpsLocal> kLocalEvents("ConfigEventLiveOpsLocal");

DESCRIBE(ConfigEventLiveOpsExcludeOnLocal, DataAsset) {
    FIELDS(ListEventNameExclude, ListEventTypeExclude);
}

void ConfigEventLiveOpsLocalRecord::ParseData() {
    EventType = Query::ToEnum<EventID>(strEventType);
    // Empty pieces are dropped, so a|| b style gaps add no nameless skins.
    RewardSkins = split(strReplaceSkin, '|', EmptyPieces::Drop);
}

// Kinds come in the order in which the table first mentions them.
List<EventID> ConfigEventLiveOpsLocal::GetEventIDs() const {
    List<EventID> kinds;
    for (const Shared<Row>& row : records) {
        if (!kinds.contains(row->EventType)) kinds.add(row->EventType);
    }
    return kinds;
}

// Takes the first match in the table, not the nearest start, so row order matters. After an event
// that ends on day 3, a row that starts on day 3 already qualifies. The name check keeps an event
// of zero length from following itself.
Shared<ConfigEventLiveOpsLocalRecord> ConfigEventLiveOpsLocal::GetConfigNextEvent(const Row& row) const {
    return FirstWhere([&](const Row& next) {
        return next.EventType == row.EventType && next.DaysStart >= row.DaysEnd &&
               next.EventName != row.EventName;
    });
}

// Row order doesn't matter here; of equal starts the earlier row wins. Null when the kind has no
// rows.
Shared<ConfigEventLiveOpsLocalRecord> ConfigEventLiveOpsLocal::GetConfigFirstEvent(EventID kind) const {
    Shared<Row> first;
    for (const Shared<Row>& row : AllWith(&Row::EventType, kind)) {
        if (!first || row->DaysStart < first->DaysStart) first = row;
    }
    return first;
}

// Both bounds are exclusive: an event from day 3 to day 6 is found at 3.5, but not at exactly 3 or
// 6.
Shared<ConfigEventLiveOpsLocalRecord> ConfigEventLiveOpsLocal::GetConfigCurEvent(EventID kind,
                                                                                 double days) const {
    return FirstWhere([=](const Row& row) {
        return row.EventType == kind && double(row.DaysStart) < days && days < double(row.DaysEnd);
    });
}

// Compares ends, not starts, so a long event that began early can be the final one.
Shared<ConfigEventLiveOpsLocalRecord> ConfigEventLiveOpsLocal::GetConfigFinalEvent(EventID kind) const {
    Shared<Row> last;
    for (const Shared<Row>& row : AllWith(&Row::EventType, kind)) {
        if (!last || row->DaysEnd > last->DaysEnd) last = row;
    }
    return last;
}

}  // namespace QProject
