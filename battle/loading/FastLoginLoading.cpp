/*
 * Runs five parts of FirstLoading within step 1, before the battle loading's own work.
 */
#include "battle/loading/FastLoginLoading.h"

namespace QProject {

void FastLoginLoading::Work(int step) {
    if (step == 1) {
        FirstLoading game(manager);
        for (const int part : {1, 10, 20, 30, 60}) game.Update(part);
    }
    BattleLoading::Work(step);
}

}  // namespace QProject
