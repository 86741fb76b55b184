#pragma once

#include <any>
#include <string>

#include "engine/base/OrderedMap.h"

namespace Wrenkit::UI {

/// Named values that screens hand to each other.
class Session {
public:
    static Session& GetInstance();

    void SetSession(const std::string& name, std::any value);
    std::any GetSession(const std::string& name) const;  ///< empty when there is none
    bool HaveSession(const std::string& name) const;     ///< also for a value that is empty
    void ClearSession(const std::string& name);
    void ClearAllSession();

private:
    engine::OrderedMap<std::string, std::any> session;
};

}  // namespace Wrenkit::UI
