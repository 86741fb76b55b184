/*
 * Runs tutorials around the weapon shop: ClaimFreeSkinFlow leads from the map to a skin that a
 * mission has made free, and SkinCollectionFlow introduces the collections. Both watch for their
 * moment, build a chain of Steps from the small helpers at the top and push it to QuickTutorial.
 * The helpers look up views and cells when their step runs, since the screens may not exist when
 * the chain is built. So order matters: select the gun, stop the list from scrolling, point, then
 * let it scroll again. Free skins are remembered by key, the collection tutorials by one stored
 * flag each.
 */
#include "flow/unlock/SkinFlows.h"

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "flow/unlock/IconFlow.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/collection/SkinCollectionController.h"
#include "meta/weapons/collection/SkinCollectionItem.h"
#include "meta/weapons/collection/SkinCollectionView.h"
#include "meta/weapons/skins/GunSkinItemCtrl.h"
#include "meta/weapons/skins/PopupReceiveWeapon.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr const char* kFreeSkinLocation = "FREESKIN";
constexpr const char* kCollectionLocation = "SKINCOLLECTION";
constexpr int kTextCollections = 102226;

// --- Highlights ---

Handle<QV2TutorialNode> FitSkinNode(const Handle<QV2TutorialNode>& node, Vector2 mask, float hand) {
    // All four offsets are overwritten, so a caller that wants another border or mask position
    // must set it afterwards, as PointAtClaim does. The node must not be null.
    node->offsetMaskSize = mask;
    node->offsetBorder = {30, 30};
    node->offsetRectHandPosition = {0, hand, 0};
    node->offsetMaskPosition = {};
    return node;
}

/// None when the list has no such cell.
Handle<GunSkinItemCtrl> SkinCellWhere(int GunSkinItemCtrl::*member, int value) {
    const Handle<WeaponSkinView> skins = WeaponSkinView::Instance();
    const auto* cell =
        skins ? skins->_gunSkinItems.find([&](const auto& one) { return (*one).*member == value; }) : nullptr;
    return cell ? *cell : nullptr;
}

// The cell is looked up when the step asks for its node, so a list filled after the chain was
// built still counts. A missing cell gives a null node.
Steps PointAtSkinCell(int GunSkinItemCtrl::*member, int value, float hand) {
    return QuickTutorial::ShowNode(
        [=]() -> Handle<QV2TutorialNode> {
            const Handle<GunSkinItemCtrl> cell = SkinCellWhere(member, value);
            return cell ? FitSkinNode(QV2TutorialNode::On(cell->object()), {200, 50}, hand) : nullptr;
        },
        false);
}

// The skin view must exist when this step runs, so chains put WaitWeaponShop ahead of it. The same
// goes for PointAtCollections.
Steps PointAtBuySkin() {
    return QuickTutorial::ShowNode(
        [] {
            return FitSkinNode(QV2TutorialNode::On(WeaponSkinView::Instance()->_btnBuyPrimary->object()),
                               {200, 50}, 30);
        },
        false);
}

Steps PointAtCollections() {
    return QuickTutorial::ShowNode([] { return WeaponSkinView::Instance()->QV2TutorialNode; }, false);
}

Steps PointAtClaim() {
    return QuickTutorial::ShowNode(
        []() -> Handle<QV2TutorialNode> {
            const Handle<SkinCollectionView> view = SkinCollectionView::Instance();
            if (!view || view->CountListSkinCombo == 0) return nullptr;
            const auto node = FitSkinNode(
                QV2TutorialNode::On(view->ListSkinCombo.first()->BtnClaim->object()), {120, 60}, 20);
            // Replaces the {30, 30} and the zero position that FitSkinNode has just set, so these
            // two lines must follow it.
            node->offsetBorder = {28, 40};
            node->offsetMaskPosition = {2, 5, 0};
            return node;
        },
        false);
}

// --- Other blocks ---

Steps LetSkinsScroll(bool scrolls) {
    // A highlighted cell could slide away from its mask if the list moved, so a chain that passes
    // false passes true again later. The view is looked up in the step, and nothing happens if it
    // is gone.
    return Steps().call([scrolls] {
        if (const auto skins = WeaponSkinView::Instance()) skins->ScrollRectRef->setEnabled(scrolls);
    });
}

Steps SelectGunInShop(const std::string& gun) {
    // The name is copied into the closure, as the caller's string, such as the gun of a local
    // SkinKeyParts, may be gone before the step runs.
    return Steps().run(QSystem::instance(), [gun] { return WeaponShopView::DoSelectGun(gun); });
}

Steps SaveAfterSkinStep() {
    return Steps().call([] { QSystem::instance()->SaveGameLocal(); });
}

Steps WaitWeaponShop() {
    return Steps().call([] { QuickTutorial::Log() = "SkinCollectionFlow wait weapon shop"; }).wait(until([] {
        return WeaponShopView::Instance() && WeaponSkinView::Instance();
    }));
}

Steps WaitReceiveSkinComplete() {
    // The end of the frame comes first so that a popup opened in this very frame can appear;
    // otherwise the wait could pass before it is there.
    return Steps()
        .call([] { QuickTutorial::Log() = "SkinCollectionFlow wait receive skin complete"; })
        .wait(endOfFrame())
        .wait(until([] { return !PopupReceiveWeapon::Instance(); }));
}

Steps WaitSkinCollection() {
    return Steps()
        .call([] { QuickTutorial::Log() = "SkinCollectionFlow wait skin collection view"; })
        .wait(until([] { return bool(SkinCollectionView::Instance()); }));
}

/// A highlight on a cell that is still hidden would count as clicked.
bool HasFirstCollectionAppeared() {
    const Handle<SkinCollectionView> view = SkinCollectionView::Instance();
    // No view and an empty list count as done, so the chain doesn't hang on a list with nothing to
    // show; PointAtClaim then gives no node.
    return !view || view->CountListSkinCombo == 0 ||
           view->ListSkinCombo.first()->initState == SkinCollectionItem::InitState::Done;
}

bool IsFreeSkinDue(const ConfigFreeSkinRecord& skin) {
    return !ClaimFreeSkinFlow::DicTutorialGetFreeSkin->get(skin.PicName) &&
           !QSystem::instance()->skins.isOwnedGunSkin(skin.PicName);
}

void PointAtFreeClaim() {
    // The player may have left the shop during the chain; then no hand is shown and the click
    // state stays as it is.
    if (!GUIManager::IsCurrentView("Screen_WeaponShopView")) return;
    const Handle<WeaponSkinView> skins = WeaponSkinView::Instance();
    skins->TutorialHand()->PlayAnimX(skins->_btnBuyPrimary->_ads, skins->object(), true);
    WeaponSkinView::ResetWeaponSkinClicked();
}

}  // namespace

// --- Free skins -------------------------------------------------------------------------------------------

void ClaimFreeSkinFlow::UpdateActive() {
    hasChosen = false;
    Watch([this] {
        const int completed = User().BattleCompletedVal().Max();
        // A pass either chooses or starts. The choice waits until no tutorial runs and the
        // completed count has reached 2; the start waits for the skin's mission, so with Mission 5
        // nothing happens at 4 and the chain is queued at 5.
        if (!hasChosen) {
            hasChosen = !QV2TutorialController::IsRunning() && completed > 1;
            if (hasChosen) nextFreeSkin = FindSkinForTutorial();
        } else if (nextFreeSkin && completed >= nextFreeSkin->Mission && IsFreeSkinDue(*nextFreeSkin)) {
            // Copied because the chain replaces nextFreeSkin in one of its steps.
            const std::string skin = nextFreeSkin->PicName;
            RunTutorialGetFreeSkin();
            // Marks the skin at once, which makes IsFreeSkinDue false, so the next pass doesn't
            // queue the same chain again.
            CompleteTutorial(skin);
        }
    });
}

Shared<ConfigFreeSkinRecord> ClaimFreeSkinFlow::FindSkinForTutorial() {
    // The first fitting record in table order is taken, whatever its Mission, as UpdateActive
    // waits for that. Skins of guns that the player lacks, or that the item table doesn't know,
    // are passed over.
    for (const Shared<ConfigFreeSkinRecord>& skin : Tables().ConfigFreeSkin()->records) {
        const Shared<ItemConfig> gun =
            Tables().configItem()->GetConfigByName(SkinKeyParts(skin->PicName).gun);
        if (IsFreeSkinDue(*skin) && gun && User().inventory.contains(gun->idItem)) return skin;
    }
    return nullptr;
}

void ClaimFreeSkinFlow::CompleteTutorial(const std::string& picGun) {
    DicTutorialGetFreeSkin->set(picGun, true);
    DicTutorialGetFreeSkin.Save();
}

void ClaimFreeSkinFlow::RunTutorialGetFreeSkin() {
    constexpr int kFramesToList = 4;
    const SkinKeyParts key(nextFreeSkin->PicName);
    const int skin = key.skin.value_or(0);
    const auto track = [](int step) { return QuickTutorial::TrackData(step, kFreeSkinLocation); };
    const Handle<ClaimFreeSkinFlow> flow(this);
    Steps chain = WaitWorldMap();
    chain.add(track(1));
    chain.run([flow] {  // earlier visits of the shop don't count
        return QuickTutorial::ShowNode(flow->MapPointNode(), Anchor::Left, 0, 0, true).play();
    });
    chain.add(track(2)).add(SelectGunInShop(key.gun)).add(LetSkinsScroll(false));
    chain.wait(frames(kFramesToList)).call([skin] {
        // The cell is found by skin id but clicked by its index: for a cell with _skinId 8 and
        // _index 3 the message is "SkinClick?index=3". The frames before it give the list time to
        // fill.
        const Handle<GunSkinItemCtrl> cell = SkinCellWhere(&GunSkinItemCtrl::_skinId, skin);
        if (!cell) return;
        WeaponSkinView::Instance()->SelecteSkinHandler(GunSkinsUIAction::SkinClick,
                                                       format("SkinClick?index={0}", cell->_index));
    });
    chain.add(PointAtSkinCell(&GunSkinItemCtrl::_skinId, skin, 25));
    chain.add(SaveAfterSkinStep()).add(track(5)).add(LetSkinsScroll(true));
    chain.call([flow] {
        // Looks for the next skin; the one just shown is already in the record and is left out.
        // The flow may be gone by now, hence the test.
        if (flow) flow->nextFreeSkin = FindSkinForTutorial();
    });
    chain.add(track(6)).call(PointAtFreeClaim);
    QuickTutorial::Push(chain, TutorialPriority::FreeSkin);
}

// --- Collections ------------------------------------------------------------------------------------------

void SkinCollectionFlow::UpdateActive() {
    Watch([this] {
        if (CheckStartTutorialSkinCollection()) RunTutorialSkinCollection();
    });
}

bool SkinCollectionFlow::CheckStartTutorialSkinCollection() {
    // The chain started here doesn't wait for the map first, so the shop must already be the
    // current view and no message box may be showing.
    return SkinCollectionController::IsUnlocked() && FirstShowSkinCollection &&
           !QMessageBox::isMessageBoxShowing() && GUIManager::IsCurrentView("Screen_WeaponShopView") &&
           !EventShortTimeController::IsInSpecialSpace();
}

void SkinCollectionFlow::RunTutorialSkinCollection() {
    QuickTutorial::Push(SetupTutorialUnlockMissionFirst(), TutorialPriority::SkinCollection,
                        FirstShowSkinCollection);
}

Steps SkinCollectionFlow::SetupTutorialUnlockMissionFirst() {
    Steps chain = WaitReceiveSkinComplete();
    chain.add(QuickTutorial::ShowNPC(QUtil::GetString(kTextCollections)));
    chain.add(QuickTutorial::TrackData(1, kCollectionLocation)).add(WaitWeaponShop());
    chain.call([] { SetShown(WeaponSkinView::Instance()->QV2TutorialNode, true); });
    chain.add(PointAtCollections()).add(QuickTutorial::TrackData(2, kCollectionLocation));
    return chain;
}

Steps SkinCollectionFlow::LeadToGun(int text, const std::string& location, const std::string& gun) {
    // The shop is awaited before the gun is selected, since the selection goes through its view,
    // and once more afterwards, as the callers go on to its cells.
    Steps chain = Introduce(text, MapPointNode(), location);
    chain.add(WaitWeaponShop()).add(SelectGunInShop(gun)).add(WaitWeaponShop());
    return chain;
}

bool SkinCollectionFlow::CheckStartTutorialGetFreeSkin() {
    constexpr int kSkin = 8, kAfterMission = 3;
    return FirstTimeGetFreeSkin && User().Inventory().contains(GUNID::Blaster) &&
           !QSystem::instance()->skins.isOwnedGunSkin("Blaster", kSkin) &&
           SkinCollectionController::IsEarnedByKills("Blaster", kSkin) && IsOnFreeMap() &&
           User().HighestMissionWonId() > kAfterMission;
}

void SkinCollectionFlow::RunTutorialGetFreeSkin() {
    constexpr int kTextFreeSkin = 102359;
    Steps chain = LeadToGun(kTextFreeSkin, kFreeSkinLocation, "Blaster");
    chain.add(LetSkinsScroll(false)).add(PointAtSkinCell(&GunSkinItemCtrl::_index, 1, 25));
    chain.add(SaveAfterSkinStep()).add(QuickTutorial::TrackData(3, kFreeSkinLocation));
    chain.add(WaitWeaponShop()).add(LetSkinsScroll(true)).add(PointAtBuySkin());
    chain.add(QuickTutorial::TrackData(4, kFreeSkinLocation));
    QuickTutorial::Push(chain, TutorialPriority::SkinCollection, FirstTimeGetFreeSkin);
}

Steps SkinCollectionFlow::SetupTutorialUnlockSkinFirst(const std::string& gunId) {
    constexpr int kFramesToList = 5, kFramesToCollections = 3;
    const QSystem& system = *QSystem::instance();
    // With the named skin already owned, the steps of buying it are left out and the short tour is
    // enough: "AK47" with "AK47_4" owned takes this branch, "AK47" without it goes on below.
    if ((gunId == "XM1014" && system.skins.isOwnedGunSkin("XM1014_10")) ||
        (gunId == "AK47" && system.skins.isOwnedGunSkin("AK47_4"))) {
        return WaitWorldMap().add(SetupTutorialUnlockMissionFirst());
    }
    const auto track = [](int step) { return QuickTutorial::TrackData(step, kCollectionLocation); };
    const auto letCollectionsScroll = [](bool scrolls) {
        return [scrolls] {
            if (const auto view = SkinCollectionView::Instance()) view->ScrollSkinCombo->setEnabled(scrolls);
        };
    };
    Steps chain = LeadToGun(kTextCollections, kCollectionLocation, gunId);
    chain.wait(frames(kFramesToList))
        .add(LetSkinsScroll(false))
        .add(PointAtSkinCell(&GunSkinItemCtrl::_index, 1, 30));
    chain.add(SaveAfterSkinStep()).add(track(3));
    chain.add(WaitWeaponShop()).add(PointAtBuySkin()).add(track(4));
    chain.add(WaitReceiveSkinComplete()).add(WaitWeaponShop()).add(PointAtCollections()).add(track(5));
    chain.add(WaitWeaponShop()).add(WaitSkinCollection()).wait(frames(kFramesToCollections));
    chain.wait(until(HasFirstCollectionAppeared));
    // The skin list is released here, having been held since its cell was pointed at; the
    // collections are held only while the claim button is highlighted.
    chain.add(LetSkinsScroll(true)).call(letCollectionsScroll(false)).add(PointAtClaim());
    chain.call(letCollectionsScroll(true)).add(track(6));
    return chain;
}

DESCRIBE(ClaimFreeSkinFlow, IconFlow) {}
DESCRIBE(SkinCollectionFlow, IconFlow) {}

}  // namespace QProject
