#pragma once

#include <string>

#include "meta/settings/AccountActions.h"
#include "ui/navigation/SettingViewActionEvent.h"

namespace QProject {

class View;

/// Carries out the buttons of SettingView, and lets it draw anew after each.
class SettingSubStore {
public:
    struct SettingState {
        SettingViewData SettingData;
    };
    using Action = AccountActions::Action;

    explicit SettingSubStore(Handle<View> view);  ///< begins a new state from the present settings
    static SettingState& State();

    void Dispatch(const SettingViewActionEvent& action);
    void SetSettingData(const SettingViewData& data);  ///< makes them the player's settings

    static void StartOptionSignGGBehavior(const AccountActions::SignInCallbacks& callbacks);
    static void OptionSignGGBehavior(const Action& afterSignInCallback);

private:
    void DispatchReducer(const SettingViewActionEvent& action);
    void UpdateSettingHandler(const SettingViewActionEvent& action);
    static void GameServiceHandler(const SettingViewData& data);

    Handle<View> _settingView;
    SettingViewData _settingData;  ///< as last accepted
};

}  // namespace QProject
