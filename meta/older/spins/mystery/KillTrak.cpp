/*
 * Simulates a stock that sells out, using a fixed sales table and the time since the event began.
 * InitKillTrakData works out the current half day and the units left, then starts a routine that
 * lowers the shown count faster than the table does. The saved count and the units counted down on
 * screen are kept apart until Store merges them.
 */
#include "meta/older/spins/mystery/KillTrak.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "core/util/QUtil.h"
#include "core/util/StringUtil.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {

constexpr int kHoursOfBlock = 12;
constexpr float kSecondsOfBlock = kHoursOfBlock * 3600;

/// Units a second. Beyond the table hardly any are sold, and before it the event hasn't begun.
float SpeedIn(int block) {
    const auto& sales = KillTrak::_totalSalePer12Hour;
    const bool isListed = block >= 0 && block < int(sales.size());
    return (isListed ? float(sales.at(std::size_t(block))) : 1) / kSecondsOfBlock;
}

}  // namespace

int KillTrak::GetTotalRemainByIndexOfDay(int block) {
    if (block < 0 || block >= int(_totalSalePer12Hour.size())) return 0;
    return std::accumulate(_totalSalePer12Hour.begin() + block, _totalSalePer12Hour.end(), 0);
}

void KillTrak::DisableKillTrak() {
    counting.stop();
    _killTrakHolder->setActive(false);
}

void KillTrak::InitKillTrakData(const Date& start) {
    constexpr float kLongestWait = 5;
    DisableKillTrak();
    const Span elapsed = clock().now() - start;
    const int hours = int(elapsed.totalDays() + elapsed.totalHours());  // each day counts as 25
    SetBlock(hours / kHoursOfBlock);
    const int remain = GetTotalRemainByIndexOfDay(_indexOfTotalSale);
    if (remain == 0) return;
    _killTrakHolder->setActive(true);
    const float passed = float(hours % kHoursOfBlock) / kHoursOfBlock;
    // Sales are spread evenly over a half day: at hour 30, block 2 is half over, so 5000 - 750 =
    // 4250 are left.
    const int left = remain - int(std::floor(passed * kSecondsOfBlock * SpeedIn(_indexOfTotalSale)));
    // An earlier visit may have run ahead of the table, so a lower saved count stays and the stock
    // never seems to grow.
    if (_lastRemainKillTrakShown > left) _lastRemainKillTrakShown = left;
    _killTrakCountWhenOpen = 0;
    ShowCount();
    // Slow blocks stand still: 200 units give a wait of 4.32 seconds and count, while 90 give 9.6
    // and don't.
    if (_lastRemainKillTrakShown > 0 && _waitTimeToCountKillTrak < kLongestWait)
        counting = Component::start(StartCountKillTrak());
}

void KillTrak::Test_KillTrakData(const Date& start) {
    _lastRemainKillTrakShown = _lastRemainKillTrakShown.fallback;
    InitKillTrakData(start);
}

void KillTrak::Store() {
    // Clearing the on-screen part afterwards keeps a second call from subtracting it again.
    _lastRemainKillTrakShown = std::max(_lastRemainKillTrakShown - _killTrakCountWhenOpen, 0);
    _killTrakCountWhenOpen = 0;
}

void KillTrak::SetBlock(int block) {
    constexpr float _countDownSpeedMutiplier = 50;
    _indexOfTotalSale = block;
    _waitTimeToCountKillTrak = 1 / (SpeedIn(block) * _countDownSpeedMutiplier);
}

void KillTrak::ShowCount() {
    constexpr int kTextLeft = 8081;
    _limitCountDown->setText(StringUtil::FormatNumber(_lastRemainKillTrakShown - _killTrakCountWhenOpen) +
                             " " + QUtil::GetString(kTextLeft));
}

Routine KillTrak::StartCountKillTrak() {
    constexpr int kMostAtOnce = 5;
    while (true) {
        RecalculateKillTrakCountDownSpeed();
        // The cap leaves at least one unit on show, however long the screen stays open.
        _killTrakCountWhenOpen = std::min(_killTrakCountWhenOpen + sharedRandom().below(kMostAtOnce),
                                          _lastRemainKillTrakShown - 1);
        co_await seconds(_waitTimeToCountKillTrak);
        ShowCount();
    }
}

/// What is shown may fall below the stock of the next half day; it then goes on at that one's pace.
void KillTrak::RecalculateKillTrakCountDownSpeed() {
    const int shown = _lastRemainKillTrakShown - _killTrakCountWhenOpen;
    // In block 2 this happens at 3500 shown, and the wait grows from 0.576 to 0.864 seconds.
    if (shown <= std::max(GetTotalRemainByIndexOfDay(_indexOfTotalSale + 1), 1))
        SetBlock(_indexOfTotalSale + 1);
}

DESCRIBE(KillTrak, Component) {
    FIELDS(_killTrakHolder, _limitCountDown);
}

}  // namespace QProject
