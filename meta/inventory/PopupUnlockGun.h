#pragma once

#include <string_view>

#include "core/Game.h"
#include "meta/inventory/FadingPopup.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

class QImage;
class UIState;

/// Tells how a gun that is locked can be had.
class PopupUnlockGun : public FadingPopup {
public:
    static constexpr std::string_view strUnlockMission = "Play main mission (Unlock at mission {0})";

    // Set in the template.
    Handle<Label> _lbTitle, _lbMissionDes;
    Handle<QImage> _gunPic;
    Handle<SceneObject> _question;  ///< on a gun that is not for sale

    void GoMission();
    void GoShop();

    using View::Render;
    void Render(const Shared<UIState>& state) override;
    void Close() override;
};

}  // namespace QProject
