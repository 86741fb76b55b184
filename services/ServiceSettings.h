#pragma once

#include <string>

namespace QProject {

/// Accounts, keys and pages of the outside services, from the content's file "services.json". The local
/// stand-ins need none of them. Keys are secrets: never to be logged.
struct ServiceSettings {
    static const ServiceSettings& Get();  ///< read on first use

    std::string rewardedAdUnit, interstitialAdUnit;
    std::string nativeAdTestUnit, nativeAdDemoUnit;  ///< the service's own for tests, and the game's
    std::string attributionKey;

    std::string supportMail;  ///< where developers write from the console

    // The social network. In a link {0} stands for the id of a page.
    std::string socialName;  ///< as messages call it
    std::string socialAppId;
    std::string socialPackage;  ///< of its own application
    std::string socialAppPageLink, socialWebPageLink;
    std::string idFanpapeFacebook;  ///< the game's own page there
    std::string shareCaption, battlePage, bossPage;

    // Of a service for pushed notifications, which isn't started.
    std::string pushApiKey, pushSecretKey, pushProjectNo, pushUserId;
};

}  // namespace QProject
