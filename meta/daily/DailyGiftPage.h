#pragma once

#include "config/quests/ConfigQuest.h"
#include "core/Game.h"
#include "engine/object/SceneObject.h"

namespace QProject {

class ItemDailyCtrl;

/// The two weeks of pooled day cells in which the day of the last claim lies.
class DailyGiftPage {
public:
    static constexpr int kDays = 14;

    void Show(const ConfigDailyBonus& table, Handle<SceneObject> holder, bool isQuestTab);
    void Clear();                           ///< the cells go back to their pool
    Handle<ItemDailyCtrl> Current() const;  ///< none when the table lacks the day

    List<Handle<ItemDailyCtrl>> _listItem;
    int _startIndex = 0, _endIndex = 0;  ///< its days, without the last
    int _curGiftIndex = 0;               ///< in the cycle, from 1
};

}  // namespace QProject
