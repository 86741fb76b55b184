#pragma once

#include "engine/session/Session.h"
#include "ui/navigation/View.h"

namespace QProject {

/// Introduces a lucky wheel with the skins that it offers.
class PopUp_ELO_LuckyWheelIntro : public View {
public:
    static bool& IntroShowed() { return sessionState<Run>().isShown; }  ///< in this run

private:
    struct Run {
        bool isShown = false;
    };
};

}  // namespace QProject
