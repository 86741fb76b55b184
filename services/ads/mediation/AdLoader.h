#pragma once

#include "core/Game.h"

namespace engine {
class Adverts;
struct Advert;
}  // namespace engine

namespace QProject {

/// Keeps one ad of a kind ready. A load that fails is tried again after 2, 4, 8 ... 64 seconds.
class AdLoader {
public:
    AdLoader(const AdLoader&) = delete;
    virtual ~AdLoader() = default;

    bool IsAdsAvailable() const;

protected:
    AdLoader(Adverts& service, std::string unit) : service(service), adUnitId(std::move(unit)) {}

    void KeepLoading();  ///< listens to what becomes of loads, from now on
    virtual void Load();
    static void ReportRevenue(const Advert& ad);  ///< to attribution and the social network, if there is any

    Adverts& service;
    const std::string adUnitId;

private:
    int retryAttempt = 0;  ///< failed loads in a row
};

}  // namespace QProject
