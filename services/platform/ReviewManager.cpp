#include "services/platform/ReviewManager.h"

#include "engine/session/Session.h"

namespace QProject {

namespace {
struct ReviewStandIn {
    ServiceOutcome outcome = ServiceOutcome::Unavailable;
};
}  // namespace

ServiceOutcome& ReviewManager::StandIn() {
    return sessionState<ReviewStandIn>().outcome;
}

Routine ReviewManager::RequestReviewFlow() {
    co_await nextFrame();
    hasFailed = StandIn() == ServiceOutcome::Unavailable;
    info = hasFailed ? nullptr : Shared<PlayReviewInfo>::make();
}

Routine ReviewManager::LaunchReviewFlow() {
    co_await nextFrame();
    hasFailed = StandIn() != ServiceOutcome::Success;
    info = nullptr;  // good for one form
}

}  // namespace QProject
