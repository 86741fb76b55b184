/*
 * Puts rewards on a sheet of their own above the map: a row of item cells, money flying to the top
 * bar, and the offer to skip a quest. The three open functions use the same sheet name, and
 * removeRewardSheet finds it by that name, so one must be gone before another opens.
 */
#include "app/RewardExhibits.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/skins/ItemDisplays.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

using namespace QProject;

namespace {

constexpr const char* kRewardSheet = "Reward sheet";

Handle<SceneObject> makeRewardSheet() {
    const Handle<SceneObject> sheet = create(kRewardSheet);
    sheet->add<Canvas>()->order = 900;  // above the map
    return sheet;
}

void removeRewardSheet() {
    destroy(world().find(kRewardSheet));
}

Handle<SceneObject> openItemDisplays() {
    const Handle<SceneObject> sheet = makeRewardSheet();
    // Starts one step early, because each cell adds 250 before it is placed: the five cells stand
    // at -500, -250, 0, 250 and 500.
    float x = -750;
    const auto cell = [&](std::string path) {
        path.insert(0, "Prefab/UI/Rewards/");
        const Handle<SceneObject> made = world().copy(load<SceneObject>(path), sheet);
        made->box()->setAnchor(Anchor::Middle, {x += 250, 0});
        return made->component<ItemDisplayCtrl>();
    };
    cell("ItemNormal")->SetItem(0, 0, 12'500, "Cash", true);
    cell("ItemPercent")->SetItem(0, 0, 15, "More cash", true);
    cell("ItemPerHour")->SetItem(0, 0, 200, "Idle cash", true);
    cell("ItemFirstLightBuff")->SetItem(0, 0, 4, {}, true);
    // The gun's id is looked up by name in the item table, which must therefore be loaded.
    cell("ItemGun")->SetItem(Tables().configItem()->GetConfigByName("AK47")->idItem, 1, 1, {}, true);
    return sheet;
}

Handle<SceneObject> openFlyIn() {
    constexpr float kJustBeforeThePicture = 0.9f;
    const Handle<SceneObject> sheet = makeRewardSheet();
    // The flight is short, so it is started late enough to be still on its way when the picture is
    // taken. The sheet stays empty and carries the timer.
    callAfter(sheet, kJustBeforeThePicture, [] {
        constexpr int kCash = 60'000, kGold = 7;
        const Vector3 middle =
            TopPersistentHUD::Instance()->PoolEffectContainer->object().position() - Vector3{0, 500, 0};
        // The player's money is raised first; the calls below then start the flight with the same
        // amounts, 500 below the bar's effect container.
        User().GameMoney() += kCash;
        User().payMoney += kGold;
        RewardReceivedManager::AddCash(kCash, middle);
        RewardReceivedManager::AddGold(kGold, middle, true);
    });
    return sheet;
}

Handle<SceneObject> openSkipQuest() {
    // Returns the copy, not its sheet; the close function removes the sheet above it.
    return world().copy(load<SceneObject>("Prefab/UI/GuiSkipQuest"), makeRewardSheet());
}

}  // namespace

std::vector<WidgetExhibit> rewardExhibits() {
    return {{"ItemDisplays", openItemDisplays, removeRewardSheet},
            {"RewardFlyIn", openFlyIn, removeRewardSheet},
            {"SkipQuest", openSkipQuest, removeRewardSheet}};
}
