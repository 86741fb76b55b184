/*
 * Fills the tabs and quest rows of a collection and runs the popup that offers its skins. A tab
 * does not change the screen itself: it raises a LegacyCollectionUIActionEvent with its id, and a
 * listener decides what to show. A quest row is stateless, worked out afresh from the numbers
 * passed to SetData and the player's list of claimed quests.
 */
#include "meta/older/equipment/collection/LegacyCollection.h"

#include <algorithm>

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Label.h"
#include "meta/inventory/UIActionEvents.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupLegacyCollectionData.h"

namespace QProject {

// --- Tabs and quests --------------------------------------------------------------------------------------

void LegacyCollectionTabCtrl::started() {
    _btnTab->clicked.add(this, &LegacyCollectionTabCtrl::TabSelect);
}

// Gives the tab the id that its event will carry and leaves it unselected, so the owner must call
// SetActive(true) on the chosen tab afterwards.
void LegacyCollectionTabCtrl::Init(int id, const Handle<SpriteAtlas>& atlas, const std::string& spriteName,
                                   const std::string& name) {
    _id = id;
    _image->atlas = atlas;
    _image->spriteName = spriteName;
    _lbName->setText(name);
    SetActive(false);
}

void LegacyCollectionTabCtrl::SetActive(bool isActive) {
    _select->setActive(isActive);
}

// The selection mark is not touched here, since one tab cannot clear the mark of another.
void LegacyCollectionTabCtrl::TabSelect() {
    GameDirector::Events().HandleEvent(
        LegacyCollectionUIActionEvent(Query::Create("TabSelect", {format("id={0}", _id)})));
}

void LegacyCollectionQuestCtrl::SetData(int questId, int counter, int current, int /*rewardId*/,
                                        int /*rewardAmount*/) {
    constexpr int kTextNumber = 10559, kTextTask = 10560;
    // The shown count is capped at the goal: with counter 5 and current 7 the label ends in (5/5),
    // with current 3 in (3/5).
    _lbDes->setText(format("{0}: {1} ({2}/{3})", format(QUtil::GetString(kTextNumber), questId),
                           format(QUtil::GetString(kTextTask), counter), std::min(counter, current),
                           counter));
    const bool isDone = current >= counter;
    const bool isClaimed = User().claimLegacyCollectionQuestRewards.contains(questId);
    for (const Handle<SceneObject>& part : _goActives) part->setActive(isDone);
    for (const Handle<SceneObject>& part : _goDisables) part->setActive(!isDone);
    // At most one of these two is shown. With counter 5, a current of 3 hides both, and a current
    // of 5 shows the claim button until the quest id is in the claimed list, then the claimed
    // mark.
    _btnClaim->setActive(isDone && !isClaimed);
    _goClaimed->setActive(isDone && isClaimed);
}

// --- The offer --------------------------------------------------------------------------------------------

void PopupLegacyCollection::started() {
    FadingPopup::started();
    _buyBtn->clicked.add(this, &PopupLegacyCollection::Buy);
}

void PopupLegacyCollection::Render(const Shared<UIState>& state) {
    // The title is read from the state at each render, so popupLegacyCollection must be filled
    // before the popup is drawn.
    _title->setText(state->popupLegacyCollection->title);
    FadeIn();
}

void PopupLegacyCollection::Close() {
    constexpr float kPause = 0.5f;
    // The popup's own closing starts first; the controller is then told to pop it, with the half
    // second as its argument.
    FadingPopup::Close();
    PopupController::Instance()->Pop(kPause);
}

DESCRIBE(LegacyCollectionTabCtrl, Component) {
    FIELDS(_image, _lbName, _select, _btnTab);
}
DESCRIBE(LegacyCollectionQuestCtrl, Component) {
    FIELDS(_lbDes, _btnClaim, _goClaimed, _goDisables, _goActives);
}
DESCRIBE(LegacyCollectionView, View) {
    FIELDS(tabs, quests);
}
DESCRIBE(PopupLegacyCollection, FadingPopup) {
    FIELDS(_title, _buyBtn);
}

}  // namespace QProject
