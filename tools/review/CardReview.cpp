#include "tools/review/CardReview.h"

#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "skills/ObliqueThrowing.h"

namespace QProject {

void CardReview::Play(SceneObject& from, const Vector3& /*to*/) {
    object().setPosition(from.position());
}

// --- Thrown ones ------------------------------------------------------------------------------------------

void CardReviewThrown::Play(SceneObject& from, const Vector3& to) {
    CardReview::Play(from, to);
    SceneObject& thrown = obliqueThrowing->object();
    thrown.setActive(false);
    thrown.setPosition(from.position());
    thrown.setActive(true);
    model->setActive(true);
    obliqueThrowing->Play(from.position(), to);
    explosive->setActive(false);
    for (const Handle<ParticleSystem>& particles : particleSystems) particles->clear();
    myState = MyState::MoveObject;
}

/// The thrower switches itself off when it arrives.
void CardReviewThrown::frame() {
    if (myState != MyState::MoveObject || obliqueThrowing->isEnabled()) return;
    Land();
    myState = MyState::Explode;
}

void CardReviewThrown::Land() {
    model->setActive(false);
    explosive->place(obliqueThrowing->object().position(), Quaternion());
    explosive->setActive(true);
}

void CardReviewFireWall::Play(SceneObject& from, const Vector3& to) {
    CardReviewThrown::Play(from, to);
    firewall->setActive(false);
}

void CardReviewFireWall::Land() {
    for (const Handle<ParticleSystem>& particles : particleSystems) particles->stop();
    CardReviewThrown::Land();
    for (const Handle<SceneObject>& part : {explosive, firewall}) part->setLocalRotation(Quaternion());
    firewall->setPosition(explosive->position());
    firewall->setActive(true);
}

void CardReviewGravityField::Play(SceneObject& from, const Vector3& to) {
    CardReviewThrown::Play(from, to);
    trailRenderer->clear();
}

// --- The beams --------------------------------------------------------------------------------------------

void CardReviewSpike::created() {
    for (const Handle<LineRenderer>& line : Lines) widthMultipliers.add(line->width);
    ShowWidth();
}

void CardReviewSpike::Play(SceneObject& firing, const Vector3& to) {
    CardReview::Play(firing, to);
    from = firing;
    const Vector3 start = firing.position();
    muzzle->object().setPosition(start);
    muzzle->play();
    for (const Handle<LineRenderer>& line : Lines) line->setPoints({start, to + alpha});
    Hit->object().setPosition(to + alpha);
    Hit->object().setUp((start - to).normalized());
    Hit->play();
    counter = 0;
    ShowWidth();
}

void CardReviewSpike::frame() {
    if (from) {
        for (const Handle<LineRenderer>& line : Lines) line->setPoint(0, from->position());
    }
    counter += clock().deltaTime() * speed;
    ShowWidth();
}

void CardReviewSpike::ShowWidth() {
    for (int i = 0; i < Lines.size(); ++i) Lines[i]->width = widthMultipliers[i] * curve.evaluate(counter);
}

DESCRIBE(CardReview, Component) {}
DESCRIBE(CardReviewThrown, CardReview) {
    FIELDS(obliqueThrowing, model, explosive, particleSystems);
}
DESCRIBE(CardReviewFireWall, CardReviewThrown) {
    FIELDS(firewall);
}
DESCRIBE(CardReviewGravityField, CardReviewThrown) {
    FIELDS(trailRenderer);
}
DESCRIBE(CardReviewSpike, CardReview) {
    FIELDS(muzzle, curve, Lines, Hit, speed, alpha);
}

}  // namespace QProject
