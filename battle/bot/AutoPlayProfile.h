#pragma once

#include <string>

#include "core/Game.h"
#include "engine/assets/DataAsset.h"

namespace QProject {

/// How well the bot plays. Shares are percentages.
struct AutoPlayProfile {
    std::string name;
    float TimeToTarget = 1;         ///< seconds to swing onto a target
    int AccuracyRatio = 50;         ///< 100: its aim doesn't sway
    int HeadshotRatio = 100;        ///< aims at heads
    float EarlyShotAngle = 20;      ///< degrees off the target at which it fires
    float LateShotDuration = 0.5f;  ///< seconds that it fires on and waits after a kill
    int HelmetAvoidanceRatio = 50;  ///< spares a helmet and aims at the body
    int BossWeakPointFocusRatio = 100;
    float ReactionTime = 0;  ///< seconds until it does something about another target
    bool BuysAhead = true;   ///< levels of guns that no mission asks for yet
};

/// The profiles that runs of the bot choose from.
class AutoPlayProfiles : public DataAsset {
public:
    List<AutoPlayProfile> profiles;

    static AutoPlayProfile Of(const std::string& name);
};

}  // namespace QProject
