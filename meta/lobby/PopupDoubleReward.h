#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"
#include "ui/navigation/View.h"

namespace QProject {

/// An offer out of the queue of popups; it leads to the shop's cash.
class PopupDoubleReward : public View {
public:
    static Handle<PopupDoubleReward> Instance() { return sessionState<Run>().instance; }
    static bool& Zoom() { return sessionState<Run>().zooms; }  ///< until it was closed once

    Handle<SceneObject> overlay;  ///< zooms; set in the template

    void OnButtonGetNowClick();
    void OnButtonCloseClick();

    void created() override;
    void enabled() override;

private:
    struct Run {
        Handle<PopupDoubleReward> instance;
        bool zooms = true;
    };

    static void Close();
};

}  // namespace QProject
