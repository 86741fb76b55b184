/*
 * Small components that each rewrite one visual property, either from scaled time, from a count of
 * frames or steps, or from authored fields. They share no state, and apart from the two that use
 * ColorBlend they have no code in common.
 */
#include "battle/effects/helpers/Looks.h"

#include "core/TimeScaleManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

float ParticleActivator::DrawInterval() const {
    return drawing().random().range(intervalMin, intervalMax);
}

void ParticleActivator::started() {
    // The first play also waits for a drawn interval, so objects that start together need not play
    // together.
    currentTime = TimeScaleManager::ScaledTime() + DrawInterval();
}

void ParticleActivator::frame() {
    if (TimeScaleManager::ScaledTime() < currentTime) return;
    object().component<ParticleSystem>()->play();
    // Counts from the time that was due, not from now, so late frames add no drift: due at 2.0,
    // noticed at 2.03, with a draw of 1.5 the next is due at 3.5.
    currentTime += DrawInterval();
}

void ParticleLerpParam::frame() {
    float& turn = object().component<ParticleSystem>()->shapeRotation.z;
    // Wrapping keeps the angle small: 350 and a speed of 20 give 10, not 370.
    turn = repeat(turn + rotationSpeed, 360);
}

void FadeAnimColor::frame() {
    if (image) image->color = Blended();
}

void TextAnimColor::frame() {
    if (textMesh) textMesh->color = Blended();
}

void StandardShaderControl::frame() {
    constexpr float kPulse = 3;  // seconds
    constexpr Color kGold = {1, 0.88f, 0.35f, 1};
    const float share = repeat(TimeScaleManager::ScaledTime(), kPulse) / kPulse;
    MaterialValues& props = meshGun->component<Renderer>()->values;
    // This drops values that other code has set here, so the glow must be their only writer.
    props.clear();
    // An ease of 0 gives half the gold, an ease of 1 gives 2.5 times the gold.
    props.set("_EmissionColor", kGold * (2 * QUtil::easeInOutQuadPingPong(share) + 0.5f));
}

void TextAnim::started() {
    label = object().component<Label>();
    originalText = label->text();
}

void TextAnim::step() {
    constexpr int kStepsOfDot = 10, kMostDots = 4;
    // The text is rebuilt only at counts 0, 10, 20 and 30, with one to four dots; at 20 it gets 1
    // + 20 / 10 = 3.
    if (counter % kStepsOfDot == 0)
        label->setText(
            format("{0} {1}", originalText, std::string(std::size_t(1 + counter / kStepsOfDot), '.')));
    counter = (counter + 1) % (kStepsOfDot * kMostDots);
}

DESCRIBE(ParticleActivator, Component) {
    FIELDS(intervalMin, intervalMax);
}
DESCRIBE(ParticleLerpParam, Component) {
    FIELDS(rotationSpeed);
}
DESCRIBE(FadeAnimColor, Component) {
    FIELDS(image, startColor, endColor, blend);
}
DESCRIBE(TextAnimColor, Component) {
    FIELDS(textMesh, startColor, endColor, blend);
}
DESCRIBE(StandardShaderControl, Component) {
    FIELDS(meshGun);
}
DESCRIBE(TextAnim, Component) {}

}  // namespace QProject
