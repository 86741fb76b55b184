/*
 * Gives the popups of the gacha event their close button and their odds texts: each rarity's rate
 * at a box level comes from ELOGachaBoxController and goes through Percent into a label.
 */
#include "meta/liveops/gachabox/GachaBoxPopup.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void GachaBoxPopup::OnButtonClose() {
    if (const auto queue = PopupController::Instance()) queue->Pop();
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

std::string GachaBoxPopup::Percent(float value) {
    // 3.14159 becomes 3.14%.
    constexpr int kDecimals = 2;
    return format("{0}%", float(roundEven(double(value), kDecimals)));
}

void GachaBoxPopup::ShowOdds(const List<Handle<Label>>& texts, int level) {
    // A label's place in the list is its rarity, so the order in the template must follow the
    // enum.
    for (int i = 0; i < texts.size(); ++i)
        texts[i]->setText(Percent(ELOGachaBoxController::GetRarityRate(Rarity(i), level)));
}

DESCRIBE(GachaBoxPopup, View) {
    OPERATIONS(OnButtonClose);
}

}  // namespace QProject
