#include "core/system/QSystem.h"

#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/weapons/DamageLog.h"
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

struct QSystem::Records {
    UserData userData;
    SystemState state;
    FeatureState features;
    ChangeEvents changes;
    DamageLog damageLog;
};

QSystem::QSystem() : QSystem(std::make_unique<Records>()) {}

QSystem::QSystem(std::unique_ptr<Records> made)
    : userData(made->userData),
      state(made->state),
      features(made->features),
      changes(made->changes),
      damageLog(made->damageLog),
      records(std::move(made)) {}

QSystem::~QSystem() = default;

Handle<QSystem> QSystem::instance() {
    Handle<QSystem>& instance = sessionState<Common>().instance;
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
