/*
 * Builds the game system and owns the records and themes behind its public references. They sit in
 * one heap block, Records, so the header needs only their forward declarations. The themes share
 * one SystemRecords, through which they reach the player's data, the state and each other's
 * surroundings. The handle to the component and the event bus live in the session instead, so the
 * bus can be used before the component exists.
 */
#include "core/system/QSystem.h"

#include "core/system/AdFreeOffer.h"
#include "core/system/BattleDownloads.h"
#include "core/system/ChangeEvents.h"
#include "core/system/CloudSync.h"
#include "core/system/Downloads.h"
#include "core/system/EventBundles.h"
#include "core/system/FeatureState.h"
#include "core/system/ServerLogin.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SkinDownloads.h"
#include "core/system/SystemState.h"
#include "core/system/WebPictures.h"
#include "data/MissionList.h"
#include "data/Queries.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/economy/Money.h"
#include "data/economy/Properties.h"
#include "data/economy/Purchases.h"
#include "data/economy/Tickets.h"
#include "data/weapons/Armour.h"
#include "data/weapons/DamageLog.h"
#include "data/weapons/GunOrder.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {

/// What belongs to the session, whether the component is there yet or not.
struct Common {
    Handle<QSystem> instance;
    EventManager events;
};

}  // namespace

// The order of the members matters: the four records come first, then the bundle that refers to
// them, then the themes that are built from it. Destruction runs the other way, so the records
// outlive the themes.
struct QSystem::Records {
    explicit Records(QSystem& system) : shared{system, userData, state, features, changes} {}

    UserData userData;
    SystemState state;
    FeatureState features;
    ChangeEvents changes;

    SystemRecords shared;
    theme::Money money{shared};
    theme::Tickets tickets{shared};
    theme::Items items{shared};
    theme::Purchases purchases{shared};
    theme::Properties properties{shared};
    theme::MissionList missions{shared};
    theme::GunOrder gunOrder{shared};
    theme::OwnedGuns guns{shared};
    theme::OwnedSkins skins{shared};
    theme::Armour armour{shared};
    theme::DamageLog damageLog{shared};
    theme::Segments segments{shared};
    theme::Queries queries{shared};
    theme::AdFreeOffer adFree{shared};
    theme::BattleDownloads battleDownloads{shared};
    theme::CloudSync cloud{shared};
    theme::Downloads downloads{shared};
    theme::EventBundles eventBundles{shared};
    theme::ServerLogin login{shared};
    theme::ServiceHooks services{shared};
    theme::SkinDownloads skinDownloads{shared};
    theme::WebPictures webPictures{shared};
};

// Records are made before any member of the system is set up, so their constructors may keep the
// reference to it but must not use the system through it.
QSystem::QSystem() : QSystem(std::make_unique<Records>(*this)) {}

// Members are set up in the order of the header, where the owning pointer is declared last. The
// references are therefore bound while this argument still holds the block; moving the pointer
// afterwards doesn't move the objects.
QSystem::QSystem(std::unique_ptr<Records> made)
    : userData(made->userData),
      state(made->state),
      features(made->features),
      changes(made->changes),
      money(made->money),
      tickets(made->tickets),
      items(made->items),
      purchases(made->purchases),
      properties(made->properties),
      missions(made->missions),
      gunOrder(made->gunOrder),
      guns(made->guns),
      skins(made->skins),
      armour(made->armour),
      damageLog(made->damageLog),
      segments(made->segments),
      queries(made->queries),
      adFree(made->adFree),
      battleDownloads(made->battleDownloads),
      cloud(made->cloud),
      downloads(made->downloads),
      eventBundles(made->eventBundles),
      login(made->login),
      services(made->services),
      skinDownloads(made->skinDownloads),
      webPictures(made->webPictures),
      records(std::move(made)) {}

// Stands here because the owning pointer needs the full definition of Records to delete it.
QSystem::~QSystem() = default;

Handle<QSystem> QSystem::instance() {
    Handle<QSystem>& instance = sessionState<Common>().instance;
    // An empty result isn't final: the next call searches the world again.
    if (!instance) instance = world().first<QSystem>();
    return instance;
}

EventManager& QSystem::Events() {
    return sessionState<Common>().events;
}

DESCRIBE(QSystem, Component) {
    FIELDS(isLoadData, isShowFirstPlay, showFps, showRAM, UseTestLevelDesign, systemInfoCanvas, lbNotify,
           paymentObj, goLangChoose, goPopup, popupTex, meshPool, explorerPool);
}

}  // namespace QProject
