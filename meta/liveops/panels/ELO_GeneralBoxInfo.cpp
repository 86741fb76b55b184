/*
 * Fills a panel about one box type from two sources: the rates come from its ConfigBoxDetail row,
 * the card count and guarantees from box data generated for that row. Init writes both halves at
 * once, and the two buttons afterwards only switch which half can be seen and touched.
 */
#include "meta/liveops/panels/ELO_GeneralBoxInfo.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/liveops/panels/LiveReward.h"

namespace QProject {

void ELO_GeneralBoxInfo::Init(const std::string& boxType, int amount) {
    const auto row = Tables().ConfigBoxDetail()->GetRecordByBoxType(Query::ToEnum<BoxType>(boxType));
    // A type without a row hides the whole panel, and the labels keep their old texts. A later
    // Init with a known type brings it back.
    object().setActive(row != nullptr);
    if (!row) return;
    const auto box = BoxGachaManager::GenerateNewBoxData(row->id, BoxEarnLocation::SHOP);
    Name->setText(box->boxName);
    Number->setText(format("x{0:N0}", amount));
    LiveReward::ShowIcon(Icon, ItemType::GACHABOX, boxType);

    // A zero hides its label, so a box without a legendary guarantee has no "x0" line. The label
    // is switched on again when a later box has a value.
    const auto line = [](const Handle<Label>& label, const char* form, auto value) {
        label->object().setActive(value != 0);
        label->setText(format(form, value));
    };
    line(TotalCard, "x{0}", BoxGachaManager::CalculateTotalCard(box->boxId, 0));
    line(UncommonGuaranteeCard, "x{0:N0}", box->guaranteeUncommon);
    line(RareGuaranteeCard, "x{0:N0}", box->guaranteeRare);
    line(LegendaryGuaranteeCard, "x{0:N0}", box->guaranteeLegendary);
    line(CommonRateCard, "{0:N0}%", row->commonRate);
    line(UnCommonRateCard, "{0:N0}%", row->uncommonRate);
    line(RareRateCard, "{0:N0}%", row->rareRate);
    line(LegendaryRateCard, "{0:N0}%", row->legendaryRate);
}

// Both groups stay active and only trade places. The hidden one must also let touches through, or
// its invisible buttons would still catch them.
void ELO_GeneralBoxInfo::ShowChances(bool areShown) {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const auto show = [](CanvasGroup& group, bool isShown) {
        group.alpha = isShown ? 1 : 0;
        group.interactable = group.blocksTouches = isShown;
    };
    show(*Detal, !areShown);
    show(*Rate, areShown);
}

void ELO_GeneralBoxInfo::OnQuestionClick() {
    ShowChances(true);
}
void ELO_GeneralBoxInfo::OnCollapseClick() {
    ShowChances(false);
}

DESCRIBE(ELO_GeneralBoxInfo, Component) {
    FIELDS(Icon, Name, Number, Detal, TotalCard, UncommonGuaranteeCard, RareGuaranteeCard,
           LegendaryGuaranteeCard, Rate, CommonRateCard, UnCommonRateCard, RareRateCard, LegendaryRateCard);
    OPERATIONS(OnQuestionClick, OnCollapseClick);
}

}  // namespace QProject
