#pragma once

#include "core/PersistentSingleton.h"

namespace QProject {

/// The events of features, with their missions. No server sends any.
class FeatureEventModel : public PersistentSingleton<FeatureEventModel> {
public:
    struct Mission {
        std::string event_id, icon, desc;
        int battle_info_id = 0, weapon_used = 0;
        std::int64_t time_start = 0, time_end = 0;
    };
    struct Event {
        std::string id, icon, desc;
        int mission_count = 0;
        std::int64_t time_start = 0, time_end = 0;
        List<Mission> missions;
    };

    OrderedMap<std::string, Event> events;
    List<Mission> missions;

    static Handle<FeatureEventModel> GetInstance() { return Instance(); }
    void LoadEventConfig();  ///< both begin anew
};

}  // namespace QProject
