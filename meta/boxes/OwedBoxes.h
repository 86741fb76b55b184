#pragma once

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "meta/gifts/BoxItemData.h"

namespace QProject {

/// Boxes that are the player's and not opened yet. They are stored from the moment that they are given, so
/// the giver's save holds them too, and come up by themselves, one after the other, outside of battles.
class OwedBoxes {
public:
    static void Add(BoxItemData& box);  ///< once, however often it is called with the same box
    static void Add(int boxId, BoxEarnLocation location, int count = 1);
    static void Remove(BoxItemData& box);  ///< it is being opened
    static int Count();

    static void ShowInTurn();   ///< also those that an earlier run has left
    static bool AreComingUp();  ///< one is on the screen, or will be soon

private:
    struct Queue {
        bool isRunning = false;
    };
    static Routine Run();
    static bool MayShow();
};

}  // namespace QProject
