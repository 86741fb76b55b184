/*
 * Lists the team with names, health, points and ranks, both in the pause and during the wait for a
 * respawn. Show sets the panel up for one of the two, fills a line for each player id and ties it
 * to that player's events. From then on points and rank come by event, while health is looked at
 * each frame. Hide leaves those ties in place; RemoveEvent undoes them, and it runs at the next
 * Show, on Clear and when the panel is destroyed.
 */
#include "battle/hud/raid/ReviveRaidbossUI.h"

#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {

// Null when no controller in the battle has this id. Empty handles in the list are passed over.
Handle<PlayerController> RaidPlayer(int playerId) {
    const Handle<PlayerController>* found =
        QSystem::instance()->state.players.find([playerId](const Handle<PlayerController>& player) {
            return player && player->playerId == playerId;
        });
    return found ? *found : nullptr;
}

}  // namespace

// --- A line -----------------------------------------------------------------------------------------------

void RevivePlayerInfoUI::SetColor(bool isMain) {
    constexpr Color kOwn = {0.392157f, 0.674509f, 0.788235f, 1};
    playerNameLb->color = pointLb->color = isMain ? kOwn : Color::white();
}

void RevivePlayerInfoUI::SetName(const std::string& text) {
    playerNameLb->setText(text);
}

void RevivePlayerInfoUI::UpdateHP(const PlayerController& player) {
    // A maximum of 0 gives an empty bar instead of a division by zero. The width is cut to a whole
    // number: 50 of 200 health on a bar of 130 is 32.5, so 32.
    const double width = player.maxHP() > 0 ? player.curHP() * maxHPWidth / player.maxHP() : 0;
    currentHP->box().setWidth(float(std::trunc(width)));
}

void RevivePlayerInfoUI::UpdatePoint(double value) {
    pointLb->setText(QUtil::GetRaidbossPointFormat(value));
}

void RevivePlayerInfoUI::UpdateRank(int /*oldRank*/, int newRank) {
    constexpr float kTop = 90, kHeight = 60;
    // Rank 0 stands at 90, rank 1 at 30, rank 2 at -30. A line places itself by rank alone, so the
    // list can stay in order of id.
    object().setLocalPosition({0, kTop - kHeight * float(newRank), 0});
}

// --- The panel --------------------------------------------------------------------------------------------

Handle<RevivePlayerInfoUI> ReviveRaidbossUI::LineOf(int playerId) const {
    // An id with no line gives null, which the callers have to check.
    return playerId >= 0 && playerId < playerElements.size() ? playerElements[playerId] : nullptr;
}

void ReviveRaidbossUI::Show(bool isPause) {
    constexpr Vector3 kInPause = {75, -22, 0}, kBesideCountdown = {180, -22, 0};
    titleLb->setText(isPause ? "PAUSE" : "WAITING FOR RESPAWN");
    playerInfoPanel->setLocalPosition(isPause ? kInPause : kBesideCountdown);
    countdownPanel->setActive(!isPause);
    spawnBtnObj->setActive(!isPause);
    backBtnObj->setActive(isPause);
    object().setActive(true);

    // Show may come again without a Clear between, and the old ties must go before new ones are
    // made, or a line would be tied twice to one player.
    RemoveEvent();
    for (int id = 0; id < playerElements.size(); ++id) {
        const Shared<RaidbossPlayerInfo> info = RaidbossPlayerInfo::Of(id);
        RevivePlayerInfoUI& line = *playerElements[id];
        line.object().setActive(bool(info));
        if (!info) continue;
        line.SetName(info->name);
        // A player can be on the roster without a controller in the battle; the bar then keeps its
        // width.
        if (const Handle<PlayerController> player = RaidPlayer(id)) line.UpdateHP(*player);
        line.UpdatePoint(info->TotalPoint());
        line.SetColor(id == 0);
        // UpdateRank doesn't use the old rank, so the 0 is only a filler.
        line.UpdateRank(0, info->rank);
        // The event is given the line's address, so the tie has to be removed before the line is
        // gone.
        info->onPointChanged.add(&line, &RevivePlayerInfoUI::UpdatePoint);
        info->onRankChanged.add(&line, &RevivePlayerInfoUI::UpdateRank);
    }
}

void ReviveRaidbossUI::Hide() {
    object().setActive(false);
}

void ReviveRaidbossUI::RemoveEvent() {
    // Goes through the roster as it is now, so call it while the players are still listed there.
    for (const Shared<RaidbossPlayerInfo>& info : RaidbossPlayerInfo::raidbossPlayerInfoList()) {
        const Handle<RevivePlayerInfoUI> line = LineOf(info->playerId);
        if (!line) continue;
        info->onPointChanged.remove(line.get(), &RevivePlayerInfoUI::UpdatePoint);
        info->onRankChanged.remove(line.get(), &RevivePlayerInfoUI::UpdateRank);
    }
}

void ReviveRaidbossUI::UpdatePrice(const std::string& text) {
    priceLb->setText(text);
}

void ReviveRaidbossUI::UpdateCountdown(const std::string& text, float fraction) {
    countdownLb->setText(text);
    coutdowntSprite->setFillAmount(fraction);
}

/// The player's own mark of a change is the HUD's to clear.
void ReviveRaidbossUI::UpdatePlayersHP() {
    for (const Shared<RaidbossPlayerInfo>& info : RaidbossPlayerInfo::raidbossPlayerInfoList()) {
        const Handle<RevivePlayerInfoUI> line = LineOf(info->playerId);
        const Handle<PlayerController> player = RaidPlayer(info->playerId);
        // The order of the tests matters. The mark is cleared as it is read, so it is touched only
        // when there is a line to redraw, and each change is drawn once. Player 0 is redrawn every
        // frame, whatever the mark says.
        if (line && player && (info->playerId == 0 || std::exchange(player->isChangeHP, false)))
            line->UpdateHP(*player);
    }
}

DESCRIBE(RevivePlayerInfoUI, Component) {
    FIELDS(playerNameLb, pointLb, currentHP, maxHPWidth);
}
DESCRIBE(ReviveRaidbossUI, Component) {
    FIELDS(titleLb, countdownLb, priceLb, coutdowntSprite, playerElements, playerInfoPanel, countdownPanel,
           spawnBtnObj, backBtnObj);
}

}  // namespace QProject
