#pragma once

#include "ui/navigation/BaseView.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

enum class BoostType : std::int32_t;

/// Explains the boosts that the player has.
class Popup_BoostInfoView : public BaseView {
public:
    // Toxic, explosive, penetrating.
    List<Handle<SceneObject>> boosts;
    List<Handle<SceneObject>> boostsToCome;  ///< each lies below its card until that can be shown

    void InitUI() override;
    bool OnEvent(const Wrenkit::UI::UIEvent& event) override;
};

/// How long a boost is still free. Opened with the boost.
class Popup_BoostTimeInfoView : public BaseView {
public:
    Handle<Image> icon;
    Handle<Label> boostName, about, timeLeft;

    void OnClick_Close();

    void InitUI() override;
    void frame() override;

private:
    BoostType boost{};
};

/// The mission that the player is about to begin. Boosts that were chosen here are given up with it.
class Screen_MissionInfoView : public BaseView {
public:
    void OnDispose() override;
};

}  // namespace QProject
