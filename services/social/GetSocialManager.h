#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/object/World.h"

namespace QProject {

/// Stood for a service that shared moments of the game. The moments still come here, and nothing is done with
/// them; the login to the social network counts only while the component is in the scene.
class GetSocialManager : public Component {
public:
    static Handle<GetSocialManager> Instance() { return world().first<GetSocialManager>(); }

    static void ReInit() {}
    static void CreateOrLoginSocialWithFacebook(std::string_view /*token*/) {}
    static void ShowActivities() {}
    static void ShowSmartInvites() {}
    static void CaptureTriggerRovivuDead(int /*kills*/, int /*headShots*/ = 0) {}
    static void CaptureTriggerBoost() {}
    static void TakeScreenCapture() {}
    static void TakeScreenshotAndShowReview() {}
    static void PostScreenshotAndResume() {}
    static void DeleteScreenshotAndResume() {}
};

}  // namespace QProject
