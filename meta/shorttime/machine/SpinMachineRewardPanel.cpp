/*
 * Fills the table of prizes with one row for each pattern that the machine has at a given number
 * of slots. Init must run before Refresh, because a new row takes its symbols from the stored cell
 * and _maxSlot. Rows and symbols are made once, for the largest machine, and Refresh then only
 * fills, shows or hides them.
 */
#include "meta/shorttime/machine/SpinMachineRewardPanel.h"

#include "config/ConfigManager.h"
#include "config/events/SpecialSpaceTables.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/shorttime/machine/SpinMachineReward.h"

namespace QProject {

// --- A row ------------------------------------------------------------------------------------------------

void SpinMachineRewardRow::Init(const Handle<SceneObject>& cell, int maxSlot) {
    for (int i = 0; i < maxSlot; ++i) {
        // The plus is made before its symbol, so the two alternate in the container, and plus i -
        // 1 belongs to symbol i.
        if (i > 0) _plusIcons.add(world().copy(plus, _rewardPatternContainer));
        _rewardPatterns.add(world().copy(cell, _rewardPatternContainer)->component<SpinMachineReward>());
    }
}

void SpinMachineRewardRow::Refresh(const SpinMachineRewardPatternRecord& pattern, int slots) {
    constexpr Vector2 kPrize = {200, 200}, kSymbol = {150, 150};
    constexpr float kPrizeIcon = 120, kSymbolIcon = 100;
    _finalReward->Init({.size = kPrize,
                        .iconSize = kPrizeIcon,
                        .kind = pattern.RewardType,
                        .patternFactor = pattern.RewardFactor,
                        .showsAmount = true});
    // Init has stored the kind and the factor and switched the amount on; the text is written only
    // here.
    _finalReward->Refresh();
    for (int i = 0; i < _rewardPatterns.size(); ++i) {
        _rewardPatterns[i]->object().setActive(i < slots);
        if (i > 0) _plusIcons[i - 1]->setActive(i < slots);
        // With 5 slots and a pattern of 3, symbols 0 to 2 show the reward and 3 and 4 the icon for
        // None, as those reels don't matter. Symbols from 5 on are hidden together with the plus
        // before them.
        const bool isFixed = i < pattern.RewardPattern.size();
        if (i < slots)
            _rewardPatterns[i]->Init({.size = kSymbol,
                                      .iconSize = kSymbolIcon,
                                      .kind = isFixed ? pattern.RewardType : SpinMachineRewardType::None});
    }
    _rewardRate->setText(FormatRate(pattern.Rate) + "%");
}

// A rate of 12.34567 becomes "12.346"; the percent sign is added by the caller.
std::string SpinMachineRewardRow::FormatRate(float rate) {
    constexpr int kDecimals = 3;
    return format("{0:F3}", roundEven(rate, kDecimals));
}

// --- The table --------------------------------------------------------------------------------------------

void SpinMachineRewardPanel::Init(const Handle<SceneObject>& cellTemplate, int rows, int maxSlot) {
    cell = cellTemplate;
    _maxSlot = maxSlot;
    // These rows are only a first supply. GetRowElement makes more when a later level has more
    // patterns.
    for (int i = 0; i < rows; ++i) GetRowElement(i);
}

const Handle<SpinMachineRewardRow>& SpinMachineRewardPanel::GetRowElement(int index) {
    while (index >= _rows.size()) {
        _rows.add(world().copy(row, _rowContainer)->component<SpinMachineRewardRow>());
        _rows.last()->Init(cell, _maxSlot);
    }
    return _rows[index];
}

void SpinMachineRewardPanel::Refresh(int slots) {
    const auto* patterns = Tables().ConfigESTSpinMachineRewardPattern()->GetConfigByMachineSlot(slots);
    // Without patterns for this number of slots the count is 0, and all rows are hidden below.
    const int count = patterns ? patterns->size() : 0;
    for (int i = 0; i < count; ++i) {
        GetRowElement(i)->object().setActive(true);
        GetRowElement(i)->Refresh(*(*patterns)[i], slots);
    }
    for (int i = count; i < _rows.size(); ++i) _rows[i]->object().setActive(false);
}

void SpinMachineRewardPanel::Hide() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    // Undoes the blocking that the view switched on when it opened the table.
    ControlMapHelper::ToggleTopBarBlocker(false);
    object().setActive(false);
}

DESCRIBE(SpinMachineRewardRow, Component) {
    FIELDS(_rewardPatternContainer, plus, _finalReward, _rewardRate);
}
DESCRIBE(SpinMachineRewardPanel, Component) {
    FIELDS(row, _rowContainer);
    OPERATIONS(Hide);
}

}  // namespace QProject
