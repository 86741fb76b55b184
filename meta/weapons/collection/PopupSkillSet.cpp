/*
 * Lists the guns and gloves of one skill set, marks the owned ones and describes what the set
 * gives. `CheckSkillSetFor` has to run first: it keeps the gun's skill in the session state, from
 * where `Show` takes it. The cells are copies of a prefab under two anchors, made anew for each
 * showing and destroyed on hiding.
 */
#include "meta/weapons/collection/PopupSkillSet.h"

#include "battle/hud/Shown.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigSpecialBullet.h"
#include "core/definitions/DamageType.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/economy/Purchases.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "skills/SkillManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void SkillSetItemUI::Show(const SkillManager::SkillInfo& member) {
    constexpr Color kOwned = {233 / 255.0f, 216 / 255.0f, 105 / 255.0f, 1};
    SetShown(ownedObj, member.hasOwned);
    SetShown(checkObj, member.hasOwned);
    // A glove without a row in its table keeps these defaults, 0 and an empty picture name.
    int name = 0;
    std::string picture;
    if (member.origin != SkillManager::SkillOrigin::Glove) {
        name = Tables().configItemSkin()->GetSkinNameResourceId(member.itemName, member.skinId);
        picture = GunSkinManager::GetSpriteName(QSystem::instance()->purchases.GetGunID(member.itemName),
                                                member.skinId);
    } else if (const auto glove = Tables().configHandSkin()->GetConfigById(member.skinId)) {
        name = glove->nameID;
        picture = glove->picName;
    }
    itemNameLb->setText(QUtil::GetString(name));
    itemNameLb->color = member.hasOwned ? kOwned : Color::white();
    picture = QUtil::AntiSpace(picture);
    // A sprite that is already there ends the work here; only the others go through loading.
    if (const Handle<Sprite> shipped = GUIManager::GetSpriteGunShop(picture))
        return itemImg->setSprite(shipped);
    // Builds a callback and changes nothing yet. It holds the image instead of the cell and checks
    // it when called, because `ClearCells` may have destroyed the cell before the loading ends.
    const auto enable = [image = itemImg](bool isThere) {
        return [image, isThere] {
            if (image) image->setEnabled(isThere);
        };
    };
    constexpr float kStatusScale = 1, kFailureScale = 0.5f;
    GUIManager::LoadOrDownloadSkin(itemImg, picture, true, enable(true), enable(false), kStatusScale,
                                   kFailureScale);
}

void PopupSkillSetInfo::created() {
    View::created();
    // Closing goes through the navigation's back step for the topmost layer, not straight to
    // `Hide`.
    closeBtn->clicked.add([] { GUIManager::BackHandle(ViewLayerType::Topmost); });
}

// Returns a reference so that the check can write what `Show` reads later. Until a check has been
// made it is `Normal`.
DamageType& PopupSkillSet::skillType() {
    struct Examined {
        DamageType skill = DamageType::Normal;
    };
    return sessionState<Examined>().skill;
}

// Overwrites the stored skill even when the answer is false; `Normal` stands for a gun without a
// set.
bool PopupSkillSet::CheckSkillSetFor(const std::string& gunName, int skinId) {
    skillType() = SkillManager::GetSkillSetOfGun(gunName, skinId);
    return skillType() != DamageType::Normal;
}

// Rows are keyed by the skill written as text. The result is null if the table or the row is
// missing, so callers have to test it.
Shared<SkillSetRecord> PopupSkillSet::RowOf(DamageType skill) {
    const Shared<ConfigSkillSet> table = Tables().configSkillSet();
    return table ? table->Get(format("{0}", skill)) : nullptr;
}

// The text is a list of pairs, a label and the id of a string: "2;501;4;502" becomes two lines,
// "(2)" with string 501 and "(4)" with string 502. An odd number of pieces gives an empty text,
// and an id that can't be parsed counts as 0.
std::string PopupSkillSet::DescriptionOf(const std::string& desc) {
    const List<std::string> pieces = split(desc, ';');
    std::string lines;
    if (pieces.size() % 2 != 0) return lines;
    for (int i = 0; i < pieces.size(); i += 2) {
        lines += format("{0}<b><color=#E9D869>({1}) </color></b>{2}", i > 0 ? "\n" : "", pieces[i],
                        QUtil::GetString(parseOr(pieces[i + 1], 0)));
    }
    return lines;
}

void PopupSkillSet::Show() {
    constexpr int kTextOwned = 10435;
    View::Show();
    // A second `Show` without a `Hide` between them would otherwise add its cells to the old ones.
    ClearCells();
    const List<SkillManager::SkillInfo> members = SkillManager::GetItemInSkillSet(skillType());
    // Rounded up, so the first anchor gets the extra one: of 5 members, 0 to 2 go to the first and
    // 3 and 4 to the second. `elementAnchors` needs two entries.
    const int half = (members.size() + 1) / 2;
    for (int i = 0; i < members.size(); ++i) {
        world()
            .copy(skillSetItemPrefab, elementAnchors[i < half ? 0 : 1])
            ->component<SkillSetItemUI>()
            ->Show(members[i]);
    }
    ownLb->setText(
        format(QUtil::GetString(kTextOwned), SkillManager::GetUserSkillLevel(skillType()), members.size()));
    const Shared<SkillSetRecord> row = RowOf(skillType());
    // Without a row both labels are emptied, so the text of the set shown before doesn't stay.
    titleLb->setText(row ? row->name : "");
    setDetailLb->setText(row ? DescriptionOf(row->desc) : "");
}

void PopupSkillSet::Hide() {
    ClearCells();
    View::Hide();
}

void PopupSkillSet::ClearCells() {
    for (const Handle<SceneObject>& anchor : elementAnchors) anchor->destroyChildren();
}

DESCRIBE(SkillSetItemUI, Component) {
    FIELDS(ownedObj, checkObj, itemNameLb, itemImg);
}
DESCRIBE(PopupSkillSetInfo, View) {
    FIELDS(closeBtn);
}
// Described on top of `PopupSkillSetInfo`, which already lists `closeBtn`.
DESCRIBE(PopupSkillSet, PopupSkillSetInfo) {
    FIELDS(titleLb, ownLb, setDetailLb, skillSetItemPrefab, elementAnchors);
}

}  // namespace QProject
