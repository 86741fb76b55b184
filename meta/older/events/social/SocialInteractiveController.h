#pragma once

#include "meta/older/OlderController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class UserData;

/// Two pages where players meet. Opening each for the first time pays some gold.
class SocialInteractiveController : public Component {
public:
    // Set in the template.
    Handle<Button> goFacebookBtn, goDiscordBtn;
    Handle<SceneObject> goFacebookRewarded, goDiscordRewarded;
    Handle<Label> lbFacebookReward, lbDiscordReward;

    void ShowMe(const Parameters&) { object().setActive(true); }
    void HideMe() {}
    void Close();
    void UpdateStatus();

    void OpenFacebookFanpage();
    void OpenDiscordFanpage();
    void OnOpenFacebookFanpageSuccess();
    void OpenDiscordFanpageSuccess();
    Routine OpenLinkWithWaitingABit(std::string address);

    void enabled() override;

private:
    void Open(const std::string& address);
    void PayOnce(bool UserData::*isPaid, const Button& link);
};

class SocialLinksController : public OlderDialogController<SocialInteractiveController> {
public:
    SocialLinksController() : OlderDialogController("Older/Events/SocialLinks") {}
};

}  // namespace QProject
