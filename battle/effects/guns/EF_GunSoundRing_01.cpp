/*
 * Builds a row of rings step by step out of single particles while a part of the gun brightens.
 * started() picks colour and material by the chosen skin. Play() resets the count, and frame()
 * then calls Step() at intervals of a little more than speed seconds until the count reaches
 * ParCount.
 */
#include "battle/effects/guns/EF_GunSoundRing_01.h"

#include <utility>

#include "battle/weapons/GunController.h"
#include "battle/weapons/GunInfos.h"
#include "core/TimeScaleManager.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "meta/events/EventStatics.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

void EF_GunSoundRing_01::started() {
    constexpr std::string_view kGun = GunInfos::SOUNDBREAKER;
    const SkinData* skins = User().GunSkinData().find(kGun);
    const int skin = skins ? skins->CurrentIndex : 0;
    // Without a chosen skin the authored material and the present colour stay. Skins other than 1
    // and 3 keep the colour too, but still look for a material.
    if (skin <= 0) return;
    if (skin == 1) ringColor = {0, 1, 1, 1};
    if (skin == 3) ringColor = Color::fromBytes(255, 235, 4);
    const std::string folder =
        EventStatics::RingMaterialInfo(kGun, skin)
            ? "DataEvents"
            : format("Guns/{0}/Skins/Materials", GunController::PicNameToFolderName(kGun));
    if (const auto material = BundleUtil::LoadMaterial(format("{0}/IceFog 2_{1}", folder, skin)))
        MainPar->setMaterial(material);
}

void EF_GunSoundRing_01::Play() {
    playing = true;
    // The delay is counted in steps, not seconds: with 3, the count runs from -3 and three steps
    // pass without a ring.
    tempCount = -delay;
    SetGlow(0);
}

void EF_GunSoundRing_01::frame() {
    if (std::exchange(testPlay, false)) {
        MainPar->clear();
        Play();
    }
    if (!playing) return;
    timeDelta += TimeScaleManager::ScaleDeltaTime();
    if (timeDelta <= speed) return;
    timeDelta = 0;
    Step();
}

void EF_GunSoundRing_01::Step() {
    constexpr float kForGood = 1000;  // seconds
    // Tested before the count goes up, so full glow comes one step after the last ring.
    if (tempCount >= ParCount) {
        playing = false;
        return SetGlow(1);
    }
    if (tempCount++ < 0) return;
    for (const Handle<SceneObject>& row : Poss) {
        // The count has already gone up, so the first ring lies one ParDistance away and not at 0.
        const Vector3 place = {row->localPosition().x, row->localPosition().y,
                               ParDistance * float(tempCount)};
        // The rings neither move nor fade out soon, so they stay as a row until the particles are
        // cleared.
        MainPar->emitOne(
            {.position = place, .velocity = {}, .lifetime = kForGood, .size = 1, .color = ringColor});
    }
    // Rises to one half only: with a ParCount of 10 it goes from 0.05 to 0.5, and the closing step
    // jumps to 1.
    SetGlow(float(tempCount) / float(ParCount) / 2);
}

void EF_GunSoundRing_01::SetGlow(float brightness) {
    TempEnagyColor = {brightness, brightness, brightness, 1};
    if (const auto cell = Enagy ? Enagy->component<Renderer>() : nullptr)
        cell->values.set("_EmisColor", TempEnagyColor);
}

DESCRIBE(EF_GunSoundRing_01, Component) {
    FIELDS(MainPar, Poss, Enagy, speed, ParCount, ParDistance, delay);
}

}  // namespace QProject
