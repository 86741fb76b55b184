#pragma once

#include "flow/older/panels/TrialBoosts.h"
#include "meta/older/OlderController.h"
#include "ui/navigation/View.h"

namespace QProject {

/// The boosts to try, as a dialog of the older map.
class GroupBoostGui : public TrialBoosts {
public:
    void ShowMe(const Parameters& parameters = With());
    void HideMe();
    void Close();
};

class GroupBoostController : public OlderDialogController<GroupBoostGui> {
public:
    GroupBoostController() : OlderDialogController("Older/Modes/GroupBoost") {}
};

/// The same list as a popup: `GUIManager::ShowView(GroupBoostPopup::kScreen)`.
class GroupBoostPopup : public View {
public:
    static constexpr const char* kScreen = "Popup_GroupBoostView";

    Handle<TrialBoosts> boosts;  ///< set in the template

    void PreRender() override { boosts->UpdateStatBoost(); }
    void OnBack();
};

}  // namespace QProject
