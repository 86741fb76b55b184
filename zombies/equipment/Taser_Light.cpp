/*
 * Draws an arc from its own object to a point on a target, as a line sampled from a spline of four
 * nodes. Play only notes the aim; late() then does the work frame by frame, moving myState from
 * Start through Growing, Holding and Fading back to Idle. One counter times all phases as shares
 * of TimePlay, and at the end the piece above is told with AnimDone.
 */
#include "zombies/equipment/Taser_Light.h"

#include <cmath>

#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/path/Path.h"
#include "engine/session/Session.h"
#include "zombies/equipment/EquipmentNew.h"

namespace QProject {

namespace {

struct AimOfArcs : AimInTurn {};

constexpr float kArcGrownAt = 0.25f, kArcFadesFrom = 0.75f;  // shares of its time

}  // namespace

void Taser_Light::Play(const Handle<SceneObject>& aim) {
    myState = MyState::Start;
    target = aim;
    // The aim is fixed here, so the arc's far end doesn't follow a target that moves later.
    des = sessionState<AimOfArcs>().Next(*aim);
}

void Taser_Light::late() {
    if (myState == MyState::Idle) return;
    if (myState == MyState::Start) {
        curDes = object().position();
        counter = 0;
        SetFaded(1);
        myState = MyState::Growing;
        return;
    }
    counter += TimeScaleManager::ScaleDeltaTime();
    if (myState == MyState::Growing) return Grow();
    Calcular(counter / TimePlay);
    if (myState == MyState::Fading) return Fade();
    if (counter >= TimePlay * kArcFadesFrom) myState = MyState::Fading;
}

void Taser_Light::Grow() {
    const float grown = clamp01(counter / (TimePlay * kArcGrownAt));
    curDes = lerp(object().position(), des, grown);
    SetFaded(1 - grown);
    Calcular(counter / TimePlay);
    if (grown < 1) return;
    myState = MyState::Holding;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (target && target->layer() == kLayerPlayer && player && player->cameraAnim) {
        player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::Center);
    }
}

void Taser_Light::Fade() {
    // With a TimePlay of 1 the threshold is 0 at 0.75 s, 0.5 at 0.875 s and 1 at the end.
    SetFaded((counter / TimePlay - kArcFadesFrom) / (1 - kArcFadesFrom));
    if (counter < TimePlay) return;
    lineRenderer->setEnabled(false);
    myState = MyState::Idle;
    if (const auto taser = object().componentUpwards<EquipmentNew>()) taser->AnimDone();
    object().setActive(false);
}

void Taser_Light::SetFaded(float share) {
    lineRenderer->values.set("_DissolveThreshold", share);
}

void Taser_Light::Calcular(float time) {
    if (Glow) Glow->setPosition(curDes);
    const Vector3 from = object().position(), way = curDes - from;
    // The height is a share of the length, so a longer arc bows higher.
    const Vector3 lift = Vector3::up() * (verticalMutiply.evaluate(time) * way.length());
    const Vector3 nodes[] = {from, from + way * pos1Bias.evaluate(time) + lift,
                             from + way * pos2Bias.evaluate(time) + lift, curDes};
    // The nodes are the spline's first four children, in order from root to tip.
    for (int i = 0; const Vector3& node : nodes) spline->object().child(i++)->setPosition(node);
    lineRenderer->setEnabled(way.length() > 0);
    if (!lineRenderer->isEnabled()) return;

    // An interval of 0.1 gives 10 samples and 11 points; the last is put exactly on the tip, free
    // of rounding.
    const int samples = int(std::nearbyint(1 / interval));
    lineRenderer->setCount(samples + 1);
    for (int i = 0; i < samples; ++i) lineRenderer->setPoint(i, spline->positionAt(float(i) * interval));
    lineRenderer->setPoint(samples, curDes);
}

DESCRIBE(Taser_Light, Component) {
    FIELDS(lineRenderer, Glow, spline, interval, TimePlay, verticalMutiply, pos1Bias, pos2Bias);
}

}  // namespace QProject
