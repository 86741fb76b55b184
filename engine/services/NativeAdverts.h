#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/Event.h"
#include "engine/services/Service.h"

namespace engine {

/// An advert that the game shows among its own widgets.
struct NativeAdvert {
    /// The advertiser has paid for showing it.
    struct Payment {
        std::int64_t millionths = 0;  ///< of a unit of the currency
        std::string currency;         ///< "USD"
    };

    std::string unit;      ///< the place in the advert service that it was loaded for
    std::string network;   ///< who has sent it
    std::string response;  ///< what the service tells of it, for the log
    Event<const Payment&> paid;
};

class NativeAdverts : public Service {
public:
    /// The advert, or none and what went wrong.
    using Loaded = Answer<const std::shared_ptr<NativeAdvert>&, const std::string&>;
    virtual void load(const std::string& unit, Handle<Object> owner, Loaded answer) = 0;
    /// It is no longer shown. Each one has to be given back.
    virtual void giveBack(const std::shared_ptr<NativeAdvert>& advert) = 0;
};

}  // namespace engine
