#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/services/Service.h"

namespace engine {

/// An advert, as its notices describe it.
struct Advert {
    std::string unit;  ///< the place in the advert service that it was loaded for
    std::string placement;
    std::string format;
    std::string network;
    double revenue = 0;  ///< in US dollars
    std::string revenuePrecision;
    std::string error;  ///< of a failure
    std::string rewardLabel;
    int rewardAmount = 0;

    std::string describe() const { return format + " of " + network + " at " + placement; }  ///< for the log
};

/// Full-screen adverts of one format. A shown one must be loaded again. The game clears its waiting state on
/// `hidden`; the reward may come up to two frames after it, or never.
class Adverts : public Service {
public:
    virtual void load(const std::string& unit) = 0;
    virtual bool isLoaded(const std::string& unit) const = 0;
    virtual void show(const std::string& unit, const std::string& placement = {}) = 0;

    Event<const Advert&> loaded;
    Event<const Advert&> loadFailed;
    Event<const Advert&> displayed;
    Event<const Advert&> displayFailed;  ///< also when none was loaded
    Event<const Advert&> clicked;
    Event<const Advert&> rewarded;
    Event<const Advert&> paid;  ///< by the advertiser
    Event<const Advert&> hidden;
};

}  // namespace engine
