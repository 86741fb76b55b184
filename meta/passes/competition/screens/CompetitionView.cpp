/*
 * Fills a ranked list from the sorted board of a competition and keeps it current while the screen
 * is open. Show builds the rows, then frame asks PassSystem to update the board each time and
 * rebuilds them only when the board's change flag is set. That flag is shared with the map icon,
 * so the icon is refreshed in the same pass before the flag is cleared. The subclasses supply the
 * event, the board and the rewards; everything else is common to both competitions.
 */
#include "meta/passes/competition/screens/CompetitionView.h"

#include "config/ConfigManager.h"
#include "config/passes/CompetitionTables.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/passes/competition/screens/BulletRushRankItem.h"
#include "meta/passes/map/BoardIcon.h"
#include "meta/passes/screens/TimeLeft.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/PassShells.h"

namespace QProject {

BoardData& BulletRushEventView::Board() const {
    return PassSystem::bulletRushData();
}
const List<RaidPassReward>* BulletRushEventView::RewardsOf(int rank) const {
    return PassSystem::bulletRushData().GetRewards(rank);
}
BoardData& SurvivalCupEventView::Board() const {
    return PassSystem::survivalCupData();
}
const List<RaidPassReward>* SurvivalCupEventView::RewardsOf(int rank) const {
    return Tables().configSurvivalCupRewards()->GetRewards(1, rank);
}

// --- Showing ----------------------------------------------------------------------------------------------

void CompetitionView::Show() {
    constexpr float kUntilSecondRow = 0.5f;
    // Until Hide clears the flag, another call ends here, so neither the rows nor the waiting time
    // start over.
    if (std::exchange(_isShowing, true)) return;
    timeShow = clock().realTime() + kUntilSecondRow;
    if (_itemPlayer) _itemPlayer->object().getOrAdd<engine::CanvasGroup>()->alpha = 0;
    ShowRows();
    View::Show();
}

void CompetitionView::Hide() {
    _isShowing = false;
    View::Hide();
}

void CompetitionView::ShowRows() {
    const int keybot = Board().keybot;
    const List<BulletRushPlayerData> places = Board().GetSortedBoard();
    // The template is itself the first row, so 50 places need only 49 copies. They go under the
    // template's parent.
    if (_items.empty()) _items.add(_itemTemplate);
    const Handle<SceneObject> list = _itemTemplate->object().parent();
    while (_items.size() < places.size())
        _items.add(world().copy(_itemTemplate->object(), list)->component<BulletRushRankItem>());
    for (int i = 0; i < places.size(); ++i) {
        const List<RaidPassReward>* rewards = RewardsOf(places[i].rank);
        _items[i]->SetData(places[i], rewards, keybot, Event());
        if (!_items[i]->IsOfPlayer()) continue;
        _itemPlayerOnBoard = _items[i];
        if (_itemPlayer) _itemPlayer->SetData(places[i], rewards, keybot, Event());
    }
    // Surplus rows are kept and hidden: with 20 rows and 15 places, rows 15 to 19 are switched
    // off.
    for (int i = places.size(); i < _items.size(); ++i) _items[i]->object().setActive(false);
}

// --- Every frame ------------------------------------------------------------------------------------------

void CompetitionView::frame() {
    if (!_isShowing) return;
    if (PassSystem::RemainTime(Event()) < 1) GUIManager::BackHandle(ViewLayerType::Topmost);
    ShowPlayerAtTheEdge();
    ShowTimeLeft(*txt_remaining_time, Event());
    Event() == EventID::BULLET_RUSH ? PassSystem::UpdateBulletRushBoard()
                                    : PassSystem::UpdateSurvivalCupBoard();
    if (!Board().IsBoardChange()) return;
    ShowRows();
    if (const auto icon = TimedEventIcon::Of(Event()).as<BoardIcon>()) icon->UpdateRankDisplay();
    // UpdateRankDisplay clears the flag too, but only if there is an icon. Without this line the
    // rows would be rebuilt every frame when there is none.
    Board().IsBoardChange() = false;
}

void CompetitionView::ShowPlayerAtTheEdge() {
    constexpr float kSeconds = 0.5f;
    // A running fade is left to finish before the heights are compared again, so the second row
    // isn't moved to the other end halfway through.
    if (!_itemPlayer || !_itemPlayerOnBoard || fade.isActive() || clock().realTime() < timeShow) return;
    const float height = _itemPlayerOnBoard->object().position().y;
    const bool isAbove = height > _topBoard->position().y, isBelow = height < _botBoard->position().y;
    const Handle<engine::CanvasGroup> group = _itemPlayer->object().getOrAdd<engine::CanvasGroup>();
    const float alpha = isAbove || isBelow ? 1 : 0;
    // The target is 0 or 1, so a row that has reached it starts no new fade. Only crossing an edge
    // of the list gets past this line.
    if (group->alpha == alpha) return;
    if (alpha == 1) {
        _itemPlayer->object().setParent(isAbove ? _PlayerTopPos : _PlayerBotPos);
        _itemPlayer->object().setLocalPosition({});
    }
    group->blocksTouches = alpha == 1;
    fade = tweenAlpha(group, alpha, kSeconds);
}

void CompetitionView::OnInfoClick() {
    // ShowView gets nothing but the view's name, so what the popup is to show must be stored
    // before it.
    Popup_SeasonPassView::popupType() = PopupSeasonPassType::Info;
    Popup_SeasonPassView::eventType() = Event();
    GUIManager::ShowView("Popup_SeasonPassView");
}

DESCRIBE(CompetitionView, View) {
    FIELDS(_itemTemplate, txt_remaining_time, _itemPlayer, _topBoard, _botBoard, _PlayerTopPos,
           _PlayerBotPos);
    OPERATIONS(OnInfoClick);
}
DESCRIBE(BulletRushEventView, CompetitionView) {}
DESCRIBE(SurvivalCupEventView, CompetitionView) {}

}  // namespace QProject
