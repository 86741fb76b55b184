"""Writes the screen of the achievements in tiers."""
from make_lobby import grid, list_view
from make_settings import STILL
from older_widgets import BOLD, LEFT, STRETCH, at, blank, hidden, node, part, plate, press, save, screen, sprite, stage, text

THEME = "Achievements"
ROW = [760, 96]


def row():
    width, height = ROW
    texts = node("Texts", {"anchorMin": [0, 0], "anchorMax": [1, 1], "anchoredPosition": [-78, 0], "extraSize": [-370, 0]},
                 text("Name", {"anchor": "StretchAcross", "anchoredPosition": [0, 20], "extraSize": [0, 34]}, size=24, **BOLD, **LEFT),
                 text("Task", {"anchor": "StretchAcross", "anchoredPosition": [0, -14], "extraSize": [0, 26]}, size=18, **LEFT))
    skulls = node("Skulls", at(-330, 0, 84, 60), *[sprite(f"Skull{i}", at(28 * i - 28, 0, 28, 32), "Icon_Skull") for i in range(3)])
    done = hidden(node("Done", at(92, 0, 130, 60), sprite("Tick", at(-48, 10, 26, 26), "ic_tick"), text("Date", at(14, 10, 100, 24), size=16),
                       text("Total", at(0, -16, 120, 22), size=16, look="dim")))
    extra = node("Extra", at(250, 0, 240, height), blank("RewardIcon", at(-88, 12, 40, 40)), text("Reward", at(-88, -24, 60, 24), size=20, look="warning", **BOLD),
                 text("Progress", at(30, 12, 150, 30), size=22, **BOLD), hidden(press("Claim", at(30, 12, 140, 44), "CLAIM", "OnClaimClick", ".", "mainButton")), done,
                 text("Share", at(30, -30, 160, 20), size=14, look="dim"))
    extra["children"][3]["Button"]["clicked"][0]["object"] = "/"
    children = [skulls, hidden(text("Secret", at(-330, 0, 84, 60), size=34, look="warning", **BOLD)), texts, extra]
    return part("Row", at(0, 0, *ROW), children, "AchievementElementUI", dict(
        nameLabel="Texts/Name", descLabel="Task", globalStatLabel="Share", rewardLabel="Extra/Reward", rewardIcon="RewardIcon", skulls=["Skull0", "Skull1", "Skull2"],
        extraPart="Extra", textGroup="Texts", hiddenCountLabel="Secret", inProgressLabel="Progress", completedPart="Done", claimButton="Claim",
        completedDateLabel="Date", completedCountLabel="Total"), Image={"shape": "card", "takesTouches": False})


def tab():
    children = [hidden(plate("Mark", STRETCH, "chosen")), text("Name", at(-20, 0, 180, 40), size=20, **BOLD, **LEFT), text("Percent", at(94, 0, 50, 30), size=18, look="warning", **BOLD),
                hidden(plate("Waits", at(112, 24, 18, 18), "badge"))]
    return part("Tab", at(0, 0, 250, 62), children, "AchievementTypeUI", dict(nameLabel="Name", progressLabel="Percent", selectedMarker="Mark", rewardNotice="Waits"),
                Image={"shape": "button"}, Button={"clicked": [{"object": ".", "call": "OnClick"}]})


def achievements():
    cells = list_view("List", at(140, -44, 780, 480), Grid=grid(*ROW, 8, 1))
    limits = [node(name, at(140, y, 0, 0)) for name, y in [("Highest", 260), ("Lowest", -350)]]
    full = node("Full", at(0, 0, 560, 20), node("Share", {"anchor": "Left", "pivot": [0, 0.5], "extraSize": [560, 20]}, Image={"color": "#FFFFFF", "takesTouches": False}),
                Image={"shape": "track", "takesTouches": False})
    group = node("Group", at(140, 232, 780, 50), {**full, "Box": at(-90, 0, 560, 20)}, text("Percent", at(226, 0, 60, 30), size=20, **BOLD),
                 sprite("Coin", at(294, 0, 36, 36), "Icon_Gold1"), text("GroupReward", at(344, 0, 60, 34), size=24, look="warning", **BOLD))
    tabs = node("Tabs", at(-410, -44, 260, 480), Column={"spacing": 10, "alignment": "Top"})
    children = [node("Back", STRETCH, Image={"shape": "screen"}),
                stage(text("Title", at(-330, 292, 420, 44), "ACHIEVEMENTS", 32, "title", **BOLD, **LEFT), press("Close", at(532, 288, 46, 46), "X", "Hide", BackHWMine={}),
                      tabs, group, cells, *limits, hidden(node("Pool", at(0, 0, 0, 0))))]
    folder = f"@Prefab/UI/Older/{THEME}/"
    return screen("Achievements", children, "AchievementView", {
        **STILL, "typeTemplate": folder + "Tab", "elementTemplate": folder + "Row", "containerTemplate": folder + "Place", "normalColor": "#C96A12", "highlightColor": "#93C83D"},
        typeContainer="Tabs", achievementContainer="ListContent", poolContainer="Pool", achievementContainerTop="Highest", achievementContainerBottom="Lowest",
        progressBar="Share", progressFill="Share", progressText="Group/Percent", rewardText="GroupReward")


if __name__ == "__main__":
    for template in [row(), tab(), node("Place", at(0, 0, *ROW)), achievements()]:
        save(THEME, template)
