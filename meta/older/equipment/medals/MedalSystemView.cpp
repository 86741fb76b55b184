/*
 * Runs the medal screen: a list of medals and the details of the one at _curIndex. PreRender
 * builds the cells and then draws both parts; after that the screen changes through
 * MedalSystemUIActionEvent, which Dispatch turns into a new selection, a redraw of one cell or an
 * effect. While the details report isShowEffect, selection is blocked and going back gives a
 * warning.
 */
#include "meta/older/equipment/medals/MedalSystemView.h"

#include "config/ConfigManager.h"
#include "config/progression/ConfigMedal.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "meta/older/equipment/medals/MedalCells.h"
#include "meta/skins/MedalSystemHelper.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

void MedalSystemView::started() {
    GameDirector::Events().AddEventHandler<&MedalSystemView::Dispatch>(this);
}
void MedalSystemView::destroyed() {
    GameDirector::Events().RemoveEventHandler<&MedalSystemView::Dispatch>(this);
}

void MedalSystemView::OnEntered() {
    SoundManager::PlayAudio2D(EffectID::MedalIconClick);
}

void MedalSystemView::Hide() {
    MapPanelView::Hide();
    // Saves on leaving the screen, after the base has hidden it.
    QSystem::instance()->SaveGame();
}

// An empty string means there is nothing to warn about.
std::string MedalSystemView::GetBackWarning() const {
    return _medalDetails->isShowEffect ? std::string(CAN_NOT_BACK) : "";
}

void MedalSystemView::PreRender() {
    const auto medals = Tables().configMedals()->records;
    ShowCopies(_medalItems, medals.size());
    // Init comes before the refresh because RefreshMedalItem asks each cell for its medal id, and
    // because Init clears the selection mark that the refresh sets again. _curIndex is not reset,
    // so the medal chosen earlier stays chosen.
    for (int i = 0; i < medals.size(); ++i) _medalItems[i]->Init(*medals[i], i);
    RefreshMedalItems();
    ShowDetails();
}

void MedalSystemView::RefreshMedalItems() {
    for (int i = 0; i < Tables().configMedals()->records.size(); ++i) RefreshMedalItem(i);
}

void MedalSystemView::RefreshMedalItem(int index) {
    const int medal = _medalItems[index]->Id();
    _medalItems[index]->Refresh(_curIndex, MedalSystemHelper::GetMedalBuffValue(medal),
                                MedalSystemHelper::IsNotiMedal(medal));
}

void MedalSystemView::ShowDetails() {
    // _curIndex starts at 0, so the config must hold at least one medal.
    _medalDetails->ShowMedalInfo(*Tables().configMedals()->records[_curIndex]);
}

void MedalSystemView::Select(int index) {
    if (_medalDetails->isShowEffect || index == _curIndex) return;
    _curIndex = index;
    // All cells are redrawn, not just the new one: going from index 0 to 2, cell 0 has to lose its
    // mark and cell 2 to gain it.
    RefreshMedalItems();
    ShowDetails();
    _medalDetails->_effectMedalTitle->play();
    SoundManager::PlayAudio2D(EffectID::MedalItemClick);
}

void MedalSystemView::Dispatch(const MedalSystemUIActionEvent& event) {
    switch (event.ActionType) {
        case MedalSystemUIAction::ItemClick:
            return Select(Query::GetInt("index", event.QueryStr));
        // Raised after a feat's reward is claimed. The claim can change the notice on the medal as
        // well as its feats, so both the cell and the details are redrawn.
        case MedalSystemUIAction::RefreshCurrentMedal:
            RefreshMedalItem(_curIndex);
            return ShowDetails();
        case MedalSystemUIAction::RefrestMedal:
            return RefreshMedalItem(Query::GetInt("index", event.QueryStr));
        case MedalSystemUIAction::PlayEffectMedal: {
            const int id = Query::GetInt("id", event.QueryStr);
            // This event carries a medal id and not an index, hence the search. The result is null
            // if no cell has that id, and the event is then ignored.
            const Handle<MedalItemCtrl>* medal =
                _medalItems.find([id](const Handle<MedalItemCtrl>& item) { return item->Id() == id; });
            if (medal) (*medal)->PlayEffect();
        }
    }
}

DESCRIBE(MedalSystemView, MapPanelView) {
    FIELDS(_medalItems, _medalDetails);
}

}  // namespace QProject
