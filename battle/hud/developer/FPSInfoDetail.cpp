/*
 * Samples the average frame rate during play, counts each sample in its band and writes every
 * band's share to its label. The frame method drives this: it checks the game's state, runs down a
 * timer and then counts before it shows, so the total is at least 1 when ShowShares divides by it.
 * Counts are cleared at the start and again while a scene loads.
 */
#include "battle/hud/developer/FPSInfoDetail.h"

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

void FPSInfoDetail::ClearFPSInfo() {
    totalCount = 0;
    for (const int band : lst_fps) dicFPS.set(band, 0);
}

void FPSInfoDetail::frame() {
    const QSystem& system = *QSystem::instance();
    const GameState state = system.gameCurState();
    const bool canShowFPS =
        system.showFps && state == GameState::GAME_STATE_ACTION_PHRASE && system.state.isGameStarted;
    go_GroupContainer->setActive(canShowFPS);
    if (system.showFps && state == GameState::GAME_STATE_LOADING_SENCE) ClearFPSInfo();
    if (!canShowFPS) return;
    timeCalculate -= TimeScaleManager::ScaleDeltaTime();
    if (timeCalculate > 0 || system.IsGameEnd()) return;
    // Set afresh instead of adding 1, so time by which the countdown overshot is dropped.
    timeCalculate = 1;
    CountSecond(system.state.AverageFPS);
    ShowShares();
}

void FPSInfoDetail::CountSecond(int fps) {
    int band = 0;
    // The last beginning that isn't above the rate wins, which relies on the rising order: with 0,
    // 20 and 30, a rate of 25 goes to 20.
    for (const int begin : lst_fps) {
        if (begin <= fps) band = begin;
    }
    ++totalCount;
    dicFPS.set(band, dicFPS.get(band) + 1);
}

void FPSInfoDetail::ShowShares() {
    for (int i = 0; i < lst_fps.size(); ++i) {
        // Halves go to the even number, so 1 of 8 shows as 12%, and the shares needn't add up to
        // 100.
        const int percent = int(roundEven(100.0 * dicFPS.at(lst_fps[i]) / totalCount));
        // "Text_FPS_20" yields "20", shown as "20->29" with an offset of 9. The name must agree
        // with lst_fps at the same index, since the count comes from there.
        const std::string begin = split(lst_TextFPS[i]->object().name(), '_')[2];
        const bool isLast = i + 1 == lst_fps.size();
        lst_TextFPS[i]->setText(isLast
                                    ? format("{0}: {1}%", begin, percent)
                                    : format("{0}->{1}: {2}%", begin, std::stof(begin) + fpsOffset, percent));
    }
}

DESCRIBE(FPSInfoDetail, Component) {
    FIELDS(lst_TextFPS, lst_fps, go_GroupContainer, fpsOffset);
}

}  // namespace QProject
