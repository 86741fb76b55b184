#pragma once

#include "meta/older/OlderController.h"

namespace QProject {

/// Says what the older raid still lacks: the network, or else the sign-in to the game service.
class DialogRaidbossCondition : public Component {
public:
    Handle<SceneObject> noInternetPanel, noLoginPanel;  ///< set in the template

    void ShowMe(const Parameters& parameters = With());
    void HideMe();
    void BtnLogin();
    void BtnCancel();
};

class DialogRaidbossConditionController : public OlderDialogController<DialogRaidbossCondition> {
public:
    DialogRaidbossConditionController() : OlderDialogController("Older/Modes/RaidCondition") {}
};

}  // namespace QProject
