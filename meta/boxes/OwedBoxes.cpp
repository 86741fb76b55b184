/*
 * Keeps the stored list of boxes that were given but not opened, and brings them up one at a time.
 * Add() numbers a box, saves it and starts the queue, and Remove() takes it off by that number.
 * Run() looks once a frame whether the screen is free and then shows the first box.
 */
#include "meta/boxes/OwedBoxes.h"

#include <algorithm>

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/Stored.h"
#include "engine/session/Session.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/passes/RaidPassLeftovers.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using OwedList = StoredRecord<List<BoxItemData>>;

const OwedList& Owed() {
    static constexpr OwedList kNormal{"owed_card_boxes"}, kEvent{"EST_owed_card_boxes"};
    // Chosen anew on each call, so a box has to be removed in the same space in which it was
    // added.
    return EventShortTimeController::IsInSpecialSpace() ? kEvent : kNormal;
}

}  // namespace

void OwedBoxes::Add(BoxItemData& box) {
    if (box.owedAs != 0) return;
    // Set before the copy goes into the list, so both carry the number. Boxes are only appended,
    // so the last number is the highest: after 1, 2 and 4 comes 5. A value of 0 means not owed.
    box.owedAs = Owed()->empty() ? 1 : Owed()->last().owedAs + 1;
    Owed()->add(box);
    Owed().Save();
    ShowInTurn();
}

void OwedBoxes::Add(int boxId, BoxEarnLocation location, int count) {
    for (int i = 0; i < count; ++i) {
        const auto box = BoxGachaManager::GenerateNewBoxData(boxId, location);
        Add(*box);
    }
}

void OwedBoxes::Remove(BoxItemData& box) {
    // Clearing the number makes a second call do nothing.
    const int number = std::exchange(box.owedAs, 0);
    if (number == 0) return;
    Owed()->removeWhere([number](const BoxItemData& owed) { return owed.owedAs == number; });
    Owed().Save();
}

int OwedBoxes::Count() {
    return Owed()->size();
}

void OwedBoxes::ShowInTurn() {
    // The flag is raised as it is tested, so only one routine runs at a time.
    if (Count() > 0 && !std::exchange(sessionState<Queue>().isRunning, true))
        QSystem::instance()->start(Run());
}

bool OwedBoxes::AreComingUp() {
    return GUIManager::IsLastestView(BoxGachaManager::kScreen) ||
           (Count() > 0 && CardSystemController::Unlocked());
}

/// Cards that are given before the player can have any would be lost.
bool OwedBoxes::MayShow() {
    return QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP &&
           CardSystemController::Unlocked() && !GUIManager::IsLastestView(BoxGachaManager::kScreen) &&
           !GUIManager::IsLastestView("Popup_PromotionPackView") && !QMessageBox::isMessageBoxShowing() &&
           !RaidPassLeftovers::IsMessageDue();
}

Routine OwedBoxes::Run() {
    while (Count() > 0) {
        co_await nextFrame();  // the giver may show it itself
        if (Count() > 0 && MayShow())
            BoxGachaManager::OnShowBoxGachaPopUp(Shared<BoxItemData>::make(Owed()->first()));
    }
    // Lets a later Add() start the queue again.
    sessionState<Queue>().isRunning = false;
}

}  // namespace QProject
