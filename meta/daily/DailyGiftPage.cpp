/*
 * Fills a holder with pooled cells for the fourteen-day block around the current day, and later
 * hands them back. Show sets the day number that Current searches by, so it has to run first.
 */
#include "meta/daily/DailyGiftPage.h"

#include <cmath>
#include <utility>

#include "config/quests/ConfigQuest.h"
#include "core/GameDirector.h"
#include "core/assets/AssetManager.h"
#include "core/system/QSystem.h"
#include "data/Segments.h"
#include "engine/base/Numbers.h"
#include "engine/object/SceneObject.h"
#include "meta/daily/ItemDailyCtrl.h"

namespace QProject {

void DailyGiftPage::Show(const ConfigDailyBonus& table, Handle<SceneObject> holder, bool isQuestTab) {
    Clear();
    const int place = remainder(std::abs(QSystem::instance()->segments.PlayedDay()), table.GetTotalGift());
    _curGiftIndex = place + 1;
    // Integer division finds the block: place 16 gives 16 / 14 * 14 + 1 = 15, so the page covers
    // days 15 to 28 and the current day is 17.
    _startIndex = place / kDays * kDays + 1;
    _endIndex = _startIndex + kDays;
    for (int day = _startIndex; day < _endIndex; ++day) {
        const Shared<DailyBonusConfig> row = table.GetConfigByDay(day);
        if (!row) continue;
        const auto cell = GameDirector::Instance()
                              ->_assetManager->GetPoolObject("ItemDailyBonusCtrl", holder)
                              .as<ItemDailyCtrl>();
        cell->object().setSiblingIndex(day - _startIndex);
        cell->Init(row, _curGiftIndex, isQuestTab);
        cell->Refresh(_curGiftIndex, isQuestTab);
        _listItem.add(cell);
    }
}

void DailyGiftPage::Clear() {
    for (const Handle<ItemDailyCtrl>& cell : std::exchange(_listItem, {})) {
        if (cell) cell->SelfDespawn();
    }
}

Handle<ItemDailyCtrl> DailyGiftPage::Current() const {
    // Searches by day and not by position, because a row missing from the table leaves no gap in
    // the list.
    const auto* cell =
        _listItem.find([this](const auto& each) { return each->Config()->day == _curGiftIndex; });
    return cell ? *cell : nullptr;
}

}  // namespace QProject
