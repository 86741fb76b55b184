#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace QProject {

/// Asks the player to allow notices, and leads to the device's settings for that.
class PopupAllowNotification : public View {
public:
    void OnExitBtnClick();
    void OnAllowNotification();

private:
    static void Close();
};

}  // namespace QProject
