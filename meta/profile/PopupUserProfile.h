#pragma once

#include "engine/base/Log.h"
#include "ui/navigation/View.h"

namespace QProject {

/// A player's name, picture and successes.
class PopupUserProfile : public View {
public:
    using View::Show;
    void Show(bool /*isMainPlayer*/, const std::string& /*userName*/, const std::string& /*avatarLink*/,
              double /*power*/, int /*maxMission*/, int /*firstTryWins*/, int /*ownedSkins*/) {
        UNBUILT("PopupUserProfile.Show");
    }
    void UpdateAvatar() { UNBUILT("PopupUserProfile.UpdateAvatar"); }
};

}  // namespace QProject
