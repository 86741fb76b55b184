/*
 * Lists the rewards of the spin with the chance of each. Init adds up the rates of all rows, grows
 * the list of cells to match and gives each cell in use its row and its share of the sum. The cell
 * turns that share into a percentage text.
 */
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardRatePanel.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardItem.h"
#include "meta/liveops/exchange/ExchangeReward.h"

namespace QProject {

void ELO_ExchangeSpinRewardRateItem::Init(const ExchangeReward& reward, float chance) {
    constexpr float kPercent = 100;
    _item->Init(reward, {.hasBackground = true});
    _title->setText(reward.Title());
    _rate->setText(FormatRate(chance * kPercent) + "%");
}

std::string ELO_ExchangeSpinRewardRateItem::FormatRate(float value) {
    constexpr int kDecimals = 3;
    // Three decimals are written in each case, and halves go to the even digit: 12.5 becomes
    // 12.500 and 0.0625 becomes 0.062.
    return format("{0:F3}", roundEven(double(value), kDecimals));
}

void ELO_ExchangeSpinRewardRatePanel::Init() {
    const auto rows = ELOExchangeSpinController::Config()->ConfigELOExchangeSpinRewards;
    float sum = 0;
    // Rates are weights and needn't add up to 1: among 1, 3 and 4, the first has 1 / 8, shown as
    // 12.500%.
    for (const auto& row : rows->records) sum += row->Rate;
    while (_rewards.size() < rows->count()) {
        const Handle<SceneObject> first = _rewards.first()->object();
        _rewards.add(world().copy(first, first->parent())->component<ELO_ExchangeSpinRewardRateItem>());
    }
    for (int i = 0; i < _rewards.size(); ++i) {
        // Cells beyond the number of rows are hidden, not removed, so a later Init can use them
        // again.
        _rewards[i]->object().setActive(i < rows->count());
        if (i < rows->count())
            _rewards[i]->Init(ExchangeReward(*rows->records[i]), rows->records[i]->Rate / sum);
    }
}

void ELO_ExchangeSpinRewardRatePanel::OnClickClose() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    object().setActive(false);
}

DESCRIBE(ELO_ExchangeSpinRewardRateItem, Component) {
    FIELDS(_item, _title, _rate);
}
DESCRIBE(ELO_ExchangeSpinRewardRatePanel, Component) {
    FIELDS(_rewards);
    OPERATIONS(OnClickClose);
}

}  // namespace QProject
