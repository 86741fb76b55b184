/*
 * Writes the player's choice of the challenge mode into the shared feature state and tells
 * listeners by an event; notices go out by an event of their own.
 */
#include "flow/challenge/ChallengeSwitches.h"

#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "engine/session/Session.h"

namespace QProject {

ChallengeSwitches& ChallengeSwitches::Get() {
    return sessionState<ChallengeSwitches>();
}

void ChallengeSwitches::SetUseNewChallengeMode(bool use) {
    FeatureState& features = QSystem::instance()->features;
    if (!features.IsNewChallengeModeAvailable) return;
    features.IsUseNewChallengeMode = use;
    // Raised after the flag is stored, so a handler reads the new choice.
    Get().ChangeUseChallengeModeHandler.raise();
}

void ChallengeSwitches::NotiChallenge(const std::string& text) {
    QSystem& system = *QSystem::instance();
    if (system.features.IsNewChallengeModeAvailable) system.changes.ChallengeNoti.raise(text);
}

}  // namespace QProject
