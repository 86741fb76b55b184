#pragma once

#include "engine/base/Event.h"
#include "engine/services/Analytics.h"

namespace engine {

/// Finds out which campaigns bring players, and what these earn.
class Attribution : public Analytics {
public:
    struct Revenue {
        std::string network;    ///< that has paid
        std::string mediation;  ///< see Mediation::code
        std::string currency;
        double amount = 0;
    };

    virtual void start(const std::string& key, const std::string& application) = 0;
    virtual void setDebugging(bool isOn) = 0;
    virtual void advertRevenue(const Revenue& revenue, const Json& parameters) = 0;

    // Each with a JSON text, or an error in words.
    Event<const std::string&> converted, conversionFailed;  ///< where the player came from
    Event<const std::string&> opened, openFailed;           ///< the link that has opened the game
};

}  // namespace engine
