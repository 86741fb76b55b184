#pragma once

#include "engine/base/Format.h"
#include "engine/object/ValueTypes.h"
#include "services/analytics/AppsFlyerManager.h"

namespace QProject {

/// One event for the attribution service while it is put together. Keys keep their order; all values become
/// texts.
///
///     AttributionEvent("af_invite").Add("af_quantity", 3).Send();
class AttributionEvent {
public:
    explicit AttributionEvent(std::string name) : name(std::move(name)) {}

    AttributionEvent& Add(std::string key, const FormatArg& value);
    /// As its JSON text.
    template <class Record>
    AttributionEvent& AddRecord(std::string key, const Record& record) {
        return Add(std::move(key), toJsonText(record));
    }

    // What many events say, as it is now.
    AttributionEvent& SessionCount();
    AttributionEvent& MissionRange();  ///< the highest and the lowest that are open
    AttributionEvent& LocalTime();
    AttributionEvent& PlayingTime();
    AttributionEvent& PlayingTime(double seconds);
    AttributionEvent& LoadingTime(double seconds);

    const AppsFlyerManager::Values& Send();  ///< answers all that was sent

private:
    std::string name;
    AppsFlyerManager::Values eventValue;
};

}  // namespace QProject
