#pragma once

#include "core/Game.h"
#include "core/definitions/CountryUseLanguages.h"
#include "engine/object/Component.h"

namespace engine {
template <class T>
class Task;
}

namespace QProject {

/// Asks a web service in which country the player is. The answer goes to `countryAutoDetect` of the game
/// system.
class AutoDetectCountry : public Component {
public:
    static Handle<AutoDetectCountry> instance();

    static void StartGetCountryCode();  ///< once at the start; waits for the network
    /// Asks anew and stores nothing. Empty when the reply names no country; see Fetch for the errors.
    static Task<std::string> GetCountryCode();
    static bool IsKR();  ///< Korea, which shows no lost limbs
    static std::string getCountryCodeURL();

    std::string ctCodeDebug;
    std::int64_t timeGet = 0;  ///< when the question was put; see QUtil::GetNumberOfMiliSecondsFromMilestone
    bool completedGetCountryCode = false;
    bool isAutoCountry = false;  ///< the service has named one

private:
    /// Asked at every hit, so it lies where no object has to be found.
    struct Languages {
        CountryUseLanguages AutoCountryUseLanguages{};
    };
    Routine Detect();
};

}  // namespace QProject
