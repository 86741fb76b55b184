/*
 * Shows rewards of several kinds through one set of info panels and checks which panel opens and
 * what it says. The same panels serve the whole test, so each Show also has to put away what the
 * one before it left open.
 */
#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "engine/assets/Assets.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "meta/liveops/panels/ELO_GeneralBoxInfo.h"
#include "meta/liveops/panels/ELO_GeneralSkinInfo.h"
#include "meta/liveops/panels/ELO_GeneralTicketInfo.h"
#include "meta/liveops/panels/RewardInfoPanels.h"
#include "tests/outside/Outside.h"

namespace {

using namespace QProject;

class InfoPanels : public Outside {};

TEST_F(InfoPanels, explainEachKindOfReward) {
    Start();
    const auto panels =
        world().copy(load<SceneObject>("Prefab/UI/LiveOps/RewardInfoPanels"))->component<RewardInfoPanels>();
    // The names are joined without a gap, so a result of "Box" also proves that no second panel is
    // active.
    const auto shown = [&panels] {
        std::string names;
        for (const Handle<SceneObject>& panel : panels->object().children()) {
            if (panel->isActiveSelf()) names += panel->name();
        }
        return names;
    };
    // A line that doesn't apply is hidden, so its object is asked and not its text.
    const auto isTold = [](const Handle<Label>& label) { return label->object().isActiveSelf(); };

    panels->Show(ItemType::GACHABOX, "upper", 1200);
    EXPECT_EQ(shown(), "Box");
    const ELO_GeneralBoxInfo& box = *panels->ELO_BoxInfo;
    EXPECT_EQ(box.Number->text(), "x1,200");
    EXPECT_EQ(box.TotalCard->text(), "x11");
    EXPECT_EQ(box.UncommonGuaranteeCard->text(), "x2");
    EXPECT_FALSE(isTold(box.RareGuaranteeCard));
    EXPECT_EQ(box.UnCommonRateCard->text(), "22%");
    EXPECT_FALSE(isTold(box.LegendaryRateCard));
    // The question mark swaps the details for the rates: the first can no longer be touched and
    // the second becomes fully visible.
    panels->ELO_BoxInfo->OnQuestionClick();
    EXPECT_FALSE(box.Detal->interactable);
    EXPECT_EQ(box.Rate->alpha, 1);

    panels->Show(ItemType::WEAPON, "AK47", 1);
    EXPECT_EQ(shown(), "Skin");
    // A weapon without a skin number is shown as its skin 0.
    EXPECT_EQ(panels->ELO_SkinInfo->SkinId, "AK47_0");
    EXPECT_FALSE(panels->ELO_SkinInfo->BtnVideo->isActiveSelf());
    panels->Show(ItemType::WEAPON_SKIN, "AK47_1", 1);
    EXPECT_EQ(panels->ELO_SkinInfo->SkinId, "AK47_1");

    panels->Show(ItemType::RAIDBOSS_TICKET, "raid_ticket", 3);
    EXPECT_EQ(panels->ELO_TicketInfo->Des->text(), "Raid tickets");
    panels->Show(ItemType::ELO_CRYSTAL, "", 3);
    // Crystals have no panel, and the ticket panel from the call before must be gone too.
    EXPECT_EQ(shown(), "");
}

}  // namespace
