#pragma once

#include <functional>

#include "engine/session/Session.h"

namespace QProject {

/// Offers the dead player another life.
class ReviveUI {
public:
    struct Question {
        std::function<void()> revive, giveUp;
        int revivesSoFar = 0;
    };

    static bool& isNeedPauseZB() { return engine::sessionState<Flags>().isNeedPauseZB; }  ///< meanwhile

    /// The battle stands still until the player has decided. Without a popup the player gives up at once.
    static void Ask(Question question);
    // For the popup: one answer, once.
    static void Revive() { Answer(&Question::revive); }
    static void GiveUp() { Answer(&Question::giveUp); }
    static int RevivesSoFar() { return engine::sessionState<Flags>().question.revivesSoFar; }

private:
    struct Flags {
        bool isNeedPauseZB = false;
        Question question;
    };
    static void Answer(std::function<void()> Question::*answer);
};

}  // namespace QProject
