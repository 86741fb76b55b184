/*
 * Shows the player's rank on a competition's map icon, or a waiting mark while it isn't being
 * played. ShowStanding has PassSystem update the board and rewrites the labels only if the board's
 * change flag is set. UpdateRankDisplay clears that flag, and the open competition screen calls it
 * as well, so both follow the same change.
 */
#include "meta/passes/map/BoardIcon.h"

#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"

namespace QProject {

namespace {

const char* OrdinalEnding(int rank) {
    constexpr const char* kFirst[] = {"st", "nd", "rd"};
    // Ranks count from 1 and the array from 0, so rank 2 reads kFirst[1]. The test keeps 0 and
    // ranks above 3 out of the array.
    return rank >= 1 && rank <= 3 ? kFirst[rank - 1] : "th";
}

}  // namespace

BoardData& BulletRushIcon::Board() const {
    return PassSystem::bulletRushData();
}
BoardData& SurvivalCupIcon::Board() const {
    return PassSystem::survivalCupData();
}

void BoardIcon::ShowStanding(bool isPlaying) {
    txt_rank->object().setActive(isPlaying);
    txt_rank_sub->object().setActive(isPlaying);
    gowaiting->setActive(!isPlaying);
    if (!isPlaying) return;
    Event() == EventID::BULLET_RUSH ? PassSystem::UpdateBulletRushBoard()
                                    : PassSystem::UpdateSurvivalCupBoard();
    if (Board().IsBoardChange()) UpdateRankDisplay();
}

void BoardIcon::UpdateRankDisplay() {
    const int rank = Board().GetPlayerRank();
    txt_rank->setText(std::to_string(rank));
    txt_rank_sub->setText(OrdinalEnding(rank));
    Board().IsBoardChange() = false;
}

DESCRIBE(BoardIcon, TimedEventIcon) {
    FIELDS(txt_rank, txt_rank_sub, gowaiting);
}
DESCRIBE(BulletRushIcon, BoardIcon) {}
DESCRIBE(SurvivalCupIcon, BoardIcon) {}

}  // namespace QProject
