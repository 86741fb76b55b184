#pragma once

#include "ui/navigation/BaseView.h"

namespace QProject {

/// Explains the boosts that the player has.
class Popup_BoostInfoView : public BaseView {
public:
    List<Handle<SceneObject>> boosts;  ///< toxic, explosive, penetrating

    void InitUI() override;
    bool OnEvent(const Wrenkit::UI::UIEvent& event) override;
};

/// How long a boost still runs.
class Popup_BoostTimeInfoView : public BaseView {
public:
    void OnClick_Close();
};

/// The mission that the player is about to begin. Boosts that were chosen here are given up with it.
class Screen_MissionInfoView : public BaseView {
public:
    void OnDispose() override;
};

}  // namespace QProject
