/*
 * Draws a ray as a line of two points and puts effects at its ends. StartAction() stores the ends
 * and the kind of hit and then calls Play(), which places everything from these stored values.
 * Calling Play() alone therefore repeats the last aim.
 */
#include "battle/effects/beams/LaserEffect.h"

#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

void LaserEffect::started() {
    _laserMesh->setCount(2);
}

void LaserEffect::enabled() {
    if (_enviromentHit) _enviromentHit->stop();
    if (_rovivuHit) _rovivuHit->stop();
}

void LaserEffect::StartAction(const Vector3& begin, const Vector3& end, bool isHitZomebie) {
    stopRoutines();
    _beginPos = begin;
    EndPos = end;
    _isHitRovivu = isHitZomebie;
    Play();
}

void LaserEffect::Play() {
    // The count is set in started(); until the line has two points, they are left alone.
    if (_laserMesh->count() > 1) {
        _laserMesh->setPoint(0, _beginPos);
        _laserMesh->setPoint(1, EndPos);
    }
    if (_spaxParticles) PlayAtEnd(*_spaxParticles);
    if (_burnsFireFx) {
        _burnsFireFx->object().setPosition(EndPos);
        _burnsFireFx->play();
    }
    if (_burningTrail) _burningTrail->setPosition(EndPos);
    if (_fireCyclone) {
        _fireCyclone->setPosition(_beginPos);
        // Faces from the end back to the beginning, against the ray.
        _fireCyclone->setForward(_beginPos - EndPos);
    }
    // The hit effects work only as a pair: if either is missing, neither is played.
    if (!_enviromentHit || !_rovivuHit) return;
    if (!_isHitRovivu) _enviromentHit->object().setActive(true);
    PlayAtEnd(_isHitRovivu ? *_rovivuHit : *_enviromentHit);
}

// The position comes first, since the turn towards the beginning depends on where the effect
// stands.
void LaserEffect::PlayAtEnd(ParticleSystem& effect) const {
    effect.object().setPosition(EndPos);
    effect.object().lookAt(_beginPos);
    effect.play();
}

void LaserEffect::StopAction() {
    if (_enviromentHit) _enviromentHit->stop();
    _inTargetedRovivus.clear();
}

DESCRIBE(LaserEffect, Component) {
    FIELDS(_laserMesh, _spaxParticles, _burnsFireFx, _enviromentHit, _rovivuHit, _fireCyclone, _burningTrail);
}

}  // namespace QProject
