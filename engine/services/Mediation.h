#pragma once

#include <string>

#include "engine/base/List.h"
#include "engine/services/Service.h"

namespace engine {

/// What the advert service wants to know once, for adverts of all formats.
class Mediation : public Service {
public:
    struct Setup {
        bool hasConsent = false;
        std::string user;
        bool isVerbose = false;  ///< in its own log
    };

    /// How the social network's adverts may use the player's data; before the start. No options: freely.
    virtual void setDataProcessing(const List<std::string>& options, int country = 0, int state = 0) = 0;
    virtual void start(const Setup& setup) = 0;
    virtual void showTestScreen() = 0;

    virtual std::string code() const = 0;     ///< by which the attribution service knows it
    virtual std::string country() const = 0;  ///< where it takes the player to be
};

}  // namespace engine
