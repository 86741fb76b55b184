#pragma once

#include <functional>

#include "ui/navigation/View.h"

namespace engine {
class Button;
}

namespace QProject {

/// A popup of the world map that advertises a pass. Closing it also empties the queue of popups.
class PassBanner : public View {
public:
    bool zoom = false;  ///< it is closing

    void OnButtonCloseClick();
    void enabled() override;

    /// To where the pass is: opens that screen, and some frames later does the next step there for the
    /// player. In a tutorial it only closes.
    void GoTo(const std::function<void()>& open, std::function<void()> press);
};

/// Leads to the raid's screen.
class PopupRaidPassBanner : public PassBanner {
public:
    static Handle<PopupRaidPassBanner> Instance();  ///< none before its first showing

    Handle<Button> btnClose;

    void OnButtonGoToPassClick();
    void created() override;
};

}  // namespace QProject
