"""Writes the screens of the live events: lucky wheel, step-up purchase and wheel of fortune, and the panels that explain rewards."""
from make_lobby import BOLD, LEFT, blank, hidden, part, sprite
from make_settings import STRETCH, at, button, calls, label, node, plate, write
from make_skin_screens import line

PANELS = "../Prefab/UI/LiveOps/"


# --- The panels that explain a reward ---

INFO_SIZE = [720, 440]
CARDS = dict(Common="WHITE", Uncommon="GREEN", Rare="BLUE", Legendary="YELLOW")


def effects(name, x, title, question, *lines):
    """What a skin does while it is worn, or as soon as it is owned."""
    return node(name, at(x, -88, 344, 240), label("Title", at(-20, 98, 284, 28), title, "tiny", **LEFT),
                button("Ask", at(146, 98, 38, 34), "?", calls(question, "/Skin")),
                node("Lines", at(0, -18, 328, 184), *lines, Column={"alignment": "Top", "spacing": 2}),
                Image={"color": "#00000040", "takesTouches": False})


def skin_info():
    stat = line("Stat", 328, WeaponSkinStat={"Des": "Name", "Val": "Value"})
    children = [blank("Icon", at(-180, 124, 330, 150)), label("SkinName", at(180, 164, 330, 76), **BOLD),
                button("Video", at(180, 84, 220, 60), "PREVIEW", calls("OnBtnVideoClick", "/Skin")),
                effects("Worn", -180, "WHEN WORN", "OnBtnEquipEffectQuestionClick", stat, label("About", at(0, 0, 328, 96), look="small")),
                effects("Owned", 180, "WHEN OWNED", "OnBtnOwnEffectQuestionClick", *[line(f"Bonus{i}", 328) for i in range(3)])]
    return part("Skin", STRETCH, children, "ELO_GeneralSkinInfo", dict(
        Icon="Icon", Name="SkinName", Des="About", ListWeaponSkinStat=["Stat"], BtnVideo="Video",
        SkinBonusAtt=[f"Bonus{i}/Name" for i in range(3)], SkinBonusValue=[f"Bonus{i}/Value" for i in range(3)]))


def box_info():
    def cards(name, rarity, what):
        """So many cards, or such a chance, of a rarity."""
        return label(name, at(0, 0, 110, 60), look="warning", fontSize=34, **BOLD) | {"children": [
            sprite("Kind", at(-80, 0, 52, 52), "icon_CARD_" + CARDS[rarity], "AtlasRGBA"),
            label("What", at(142, 0, 172, 40), what, "small", **LEFT)]}

    def page(name, title, ask, operation, *lines, **more):
        return node(name, at(180, -30, 344, 356), label("Title", at(-20, 156, 284, 32), title, "dim", **LEFT),
                    button("Ask", at(146, 156, 38, 34), ask, calls(operation, "/Box")),
                    node("Lines", at(-60, -20, 110, 300), *lines, Column={"alignment": "Middle", "spacing": 12}),
                    CanvasGroup=more, Image={"color": "#00000040", "takesTouches": False})

    inside = page("Inside", "IN EACH BOX", "%", "OnQuestionClick", cards("Total", "Common", "cards, at least"),
                  *[cards("Sure" + rarity, rarity, rarity.lower()) for rarity in ("Uncommon", "Rare", "Legendary")])
    chances = page("Chances", "CHANCE OF EACH CARD", "X", "OnCollapseClick", *[cards("Chance" + rarity, rarity, rarity.lower()) for rarity in CARDS],
                   alpha=0, interactable=False, blocksTouches=False)
    children = [blank("Icon", at(-180, 20, 300, 300)), label("BoxName", at(0, 180, 680, 52), look="heading", **BOLD),
                label("Number", at(-180, -170, 300, 60), look="warning", fontSize=44, **BOLD), inside, chances]
    return part("Box", STRETCH, children, "ELO_GeneralBoxInfo", dict(
        Icon="Icon", Name="BoxName", Number="Number", Detal="Inside", TotalCard="Total", Rate="Chances",
        UncommonGuaranteeCard="SureUncommon", RareGuaranteeCard="SureRare", LegendaryGuaranteeCard="SureLegendary",
        CommonRateCard="ChanceCommon", UnCommonRateCard="ChanceUncommon", RareRateCard="ChanceRare", LegendaryRateCard="ChanceLegendary"))


def plain_info(name, component, *more, **fields):
    """A picture and a number."""
    children = [blank("Icon", at(0, 60, 240, 220)), label("Number", at(0, -90, 640, 84), look="title", **BOLD), *more]
    return part(name, STRETCH, children, component, dict(Icon="Icon", Number="Number", **fields))


def info_panels():
    about = at(0, -166, 640, 56)
    panels = [skin_info(), box_info(),
              plain_info("Resource", "ELO_GeneralResourceInfo", node("Naming", about, label("What", STRETCH, look="dim", fontSize=30)), NameObj="Naming", Name="What"),
              plain_info("Cards", "ELO_GeneralCardInfo", label("What", about, "CARDS", "dim", fontSize=30)),
              plain_info("Ticket", "ELO_GeneralTicketInfo", label("What", about, look="dim", fontSize=30), Des="What")]
    return part("RewardInfoPanels", at(0, 0, *INFO_SIZE), [hidden(panel) for panel in panels], "RewardInfoPanels", dict(
        ELO_SkinInfo="Skin", ELO_BoxInfo="Box", ELO_ResourceInfo="Resource", ELO_CardInfo="Cards", ELO_TicketInfo="Ticket"),
        Image={"shape": "card", "takesTouches": False})


if __name__ == "__main__":
    write(PANELS + "RewardInfoPanels", info_panels())
