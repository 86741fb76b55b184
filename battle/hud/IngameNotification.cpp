/*
 * Places pooled icons over the heads of zombies. The static calls find or make the one component,
 * work out the head's position and start an item with a sprite. Icons of the V1 kind are
 * independent of each other, while V2 icons and tech badges share one item per zombie, kept in
 * dicIcon by uuid. Items return to the pool through Despawn, or together once the battle is over.
 */
#include "battle/hud/IngameNotification.h"

#include "battle/Gameplay.h"
#include "battle/hud/IngameNotificationItem.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigTech.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

/// None when nothing can be shown over that zombie.
Handle<IngameNotification> NotificationsFor(const Handle<RovivuBase>& zombie) {
    // The checks come first because ingameNofication copies the prefab when it finds none, which a
    // call without a zombie or outside of a battle must not cause.
    return zombie && Gameplay::instance() ? IngameNotification::ingameNofication() : nullptr;
}

/// The point over a zombie's head. Big ones have it too, though their health is shown along the top.
struct OverHead {
    // The call returns the point on the screen and fills inScene on the way. It stands in the body
    // because inScene is declared second: in an initializer for onScreen, the call would write to
    // it before its own initialization.
    explicit OverHead(const Handle<RovivuBase>& zombie) {
        onScreen = GuiManager::Instance()->GetHPUIPosition(zombie, inScene, true);
    }
    Vector3 onScreen, inScene;
};

}  // namespace

Handle<IngameNotification> IngameNotification::ingameNofication() {
    // Searched for on each call instead of being kept in a static, so a component that went away
    // with its scene is simply made anew. The result is null if the copy fails.
    if (const auto made = world().first<IngameNotification>()) return made;
    const Handle<SceneObject> icons =
        world().copy(load<SceneObject>("Prefab/UI/Battle/Notifications"), GuiManager::Instance()->_UIcamera);
    return icons ? icons->component<IngameNotification>() : nullptr;
}

// --- States of special missions ---------------------------------------------------------------------------

void IngameNotification::ShowPleasureIcon(const Handle<RovivuBase>& zombie) {
    ShowPlain(zombie, &IngameNotification::PleasureFromPainSprite);
}

void IngameNotification::ShowIntoxicatedIcon(const Handle<RovivuBase>& zombie) {
    ShowPlain(zombie, &IngameNotification::IntoxicatedSprite);
}

void IngameNotification::ShowTitForTatIcon(const Handle<RovivuBase>& zombie) {
    ShowPlain(zombie, &IngameNotification::TitForTatSprite);
}

void IngameNotification::ShowWhyWeCarry2Gun(const Handle<RovivuBase>& zombie) {
    ShowPlain(zombie, &IngameNotification::WhyWeCarry2Gun);
}

void IngameNotification::ShowTelepathyIcon(const Handle<RovivuBase>& zombie) {
    // Uses the zombie's own item, so it takes over one that a tech badge may be showing.
    if (const auto icons = NotificationsFor(zombie))
        icons->ShowIconV2(zombie, icons->atlas->sprite(icons->TelepathySprite));
}

// Takes a pointer to the member with the sprite's name, not the name itself, because the static
// callers have no instance to read it from until one is found here.
void IngameNotification::ShowPlain(const Handle<RovivuBase>& zombie, std::string IngameNotification::*state) {
    if (const auto icons = NotificationsFor(zombie))
        icons->ShowIconV1(zombie, icons->atlas->sprite((*icons).*state));
}

void IngameNotification::ShowIconV1(const Handle<RovivuBase>& zombie, const Handle<Sprite>& sprite) {
    if (!zombie) return;
    const OverHead at(zombie);
    Take(at.onScreen)->Init(object(), at.onScreen, at.inScene, sprite, Color::white(), true);
}

void IngameNotification::ShowIconV1(const Vector3& position, const Handle<Sprite>& sprite) {
    // Projected once, at the time of the call; the item gets both the screen point and the scene
    // point.
    const Vector3 onScreen = GuiManager::GetHPUIPosition(position);
    Take(onScreen)->Init(object(), onScreen, position, sprite, Color::white(), false);
}

void IngameNotification::ShowIconV2(const Handle<RovivuBase>& zombie, const Handle<Sprite>& sprite) {
    if (!zombie) return;
    const OverHead at(zombie);
    // A second call for the same zombie starts the same item again instead of stacking another on
    // top.
    ItemOf(*zombie, at.onScreen)
        ->Init(object(), zombie, at.onScreen, at.inScene, sprite, Color::white(), true);
}

// --- Tech effects -----------------------------------------------------------------------------------------

void IngameNotification::ShowIconTech(TechEffectType techEffectType, const Handle<RovivuBase>& zombie,
                                      const Handle<Sprite>& sprite, const Handle<Sprite>& bgsprite,
                                      const Color& bgcolor, bool effect, float duration) {
    const Handle<IngameNotification> icons = NotificationsFor(zombie);
    if (!icons) return;
    const OverHead at(zombie);
    icons->ItemOf(*zombie, at.onScreen)
        ->InitForTech(techEffectType, icons->object(), zombie, at.onScreen, at.inScene, sprite, bgsprite,
                      bgcolor, effect, duration, true);
}

void IngameNotification::ShowIconTech(const Handle<RovivuBase>& zombie, TechEffectType, int techid,
                                      int /*techrare*/, bool /*effect*/, float /*duration*/) {
    if (!zombie || !Gameplay::instance()) return;
    if (const auto techs = Tables().configTechType()) techs->GetRecordById(techid);
}

void IngameNotification::HideIconTech(TechEffectType techEffectType, const Handle<RovivuBase>& zombie) {
    // Looks for an existing component directly, since hiding is no reason to create one.
    const Handle<IngameNotification> icons = world().first<IngameNotification>();
    if (!icons || !zombie) return;
    const auto found = icons->dicIcon.find(zombie->uuid);
    // The zombie's item may have passed to another effect in the meantime. If effect A was shown
    // and B then took the item over, hiding A leaves B's badge alone.
    if (found != icons->dicIcon.end() && found->second && found->second->techEffectType == techEffectType)
        found->second->HideWithEffect();
}

// --- Items ------------------------------------------------------------------------------------------------

Handle<IngameNotificationItem> IngameNotification::Take(const Vector3& uiPosition) {
    // Tells frame that there is something to collect once the battle is over.
    hasItemsOut = true;
    return pool->take(iconBase, uiPosition)->component<IngameNotificationItem>();
}

Handle<IngameNotificationItem> IngameNotification::ItemOf(const RovivuBase& zombie,
                                                          const Vector3& uiPosition) {
    // A reference into the map, so the item taken below is stored at once. An unknown uuid first
    // gets an empty entry, which is then filled; an item that already exists ignores uiPosition.
    Handle<IngameNotificationItem>& item = dicIcon[zombie.uuid];
    if (!item) item = Take(uiPosition);
    return item;
}

void IngameNotification::Despawn(const Handle<SceneObject>& item) {
    // The entry goes before the item does. Otherwise the pool could hand the item to another
    // zombie while the old uuid still led to it. Entries whose item is gone are dropped too; V1
    // items have no entry, so for them nothing else is removed.
    std::erase_if(dicIcon,
                  [&](const auto& own) { return !own.second || &own.second->object() == item.get(); });
    pool->giveBack(item);
}

/// The items can't see to their own end: those that have faded out are switched off.
void IngameNotification::frame() {
    // Waits while Gameplay exists and endBattle is unset. After that it sweeps once and clears the
    // flag, and later frames stop at the first test until Take sets it again.
    if (!hasItemsOut || (Gameplay::instance() && !QSystem::instance()->state.endBattle)) return;
    pool->giveBackAll();
    // Has to go together with the pool's items, or a zombie in the next battle with the same uuid
    // would find an item that was already given back.
    dicIcon.clear();
    hasItemsOut = false;
}

DESCRIBE(IngameNotification, Component) {
    FIELDS(atlas, TitForTatSprite, TelepathySprite, IntoxicatedSprite, PleasureFromPainSprite,
           TheCursedBondSprite, WhyWeCarry2Gun, pool, iconBase);
}

}  // namespace QProject
