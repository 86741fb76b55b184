/*
 * Handles three kinds of map scenery: drifting clouds, snow with gusts, and large pictures that
 * can be let go to free memory. Clouds are topped up each frame and remove themselves when their
 * tween ends. Snow goes round in a circle of flags: StartNow begins a gust, IsRandom lasts while
 * it blows, and TurnFrequence counts the pause until StartNow is set again. Pictures are taken off
 * their materials by botTextCommand() and put back by reloadTextureWhenNeed().
 */
#include "battle/effects/ambient/MapDressing.h"

#include "core/TimeScaleManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/AtlasImage.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

// --- Clouds -----------------------------------------------------------------------------------------------

void Enviroment_Cloud::started() {
    CloudTemplate = load<SceneObject>("Prefab/UI/BigMap/Cloud");
    CameraPos = ViewCamera->localPosition();
}

void Enviroment_Cloud::frame() {
    GenerateCloud();
    // The layer shifts against the camera: when that has moved 30 to the right of its start, the
    // clouds stand at -30.
    object().setLocalPosition(CameraPos - ViewCamera->localPosition());
}

void Enviroment_Cloud::GenerateCloud() {
    constexpr float kBetweenClouds = 10;  // seconds
    const Handle<QSystem> system = QSystem::instance();
    if (!system || !system->features.useMapEffect_Cloud) return;
    // Clouds that still wait for their delay are children too, so none is added twice. If
    // MAX_CLOUD were 5, an empty sky would get delays of 40, 30, 20, 10 and 0 seconds; a single
    // missing cloud starts at once.
    for (int i = Container->childCount(); i < MAX_CLOUD; ++i)
        AddCloud(float(MAX_CLOUD - 1 - i) * kBetweenClouds);
}

void Enviroment_Cloud::AddCloud(float delay) {
    constexpr float kBeforeLeft = 250, kBeyondRight = 750, kMargin = 100;
    constexpr int kShapes = 6;
    Random& random = drawing().random();
    const float y = mix(Bottom->localPosition().y + kMargin, Top->localPosition().y - kMargin, random.unit());
    const Handle<SceneObject> cloud = world().copy(CloudTemplate, Container);
    cloud->setLocalScale(Vector3::one() * random.range(1.0f, 2.0f));
    const Handle<AtlasImage> picture = cloud->component<AtlasImage>();
    picture->spriteName = format("Cloud_{0}", 1 + random.below(kShapes));
    picture->fitToPicture();
    // Starts and ends well outside the two side marks, so that a cloud doesn't pop in or out at
    // the edge.
    cloud->setLocalPosition({Left->localPosition().x - kBeforeLeft, y, 0});
    tweenLocalPosition(cloud, {Right->localPosition().x + kBeyondRight, y, 0}, float(random.range(50, 70)))
        .ease(Easing::Linear)
        .delay(delay)
        .onComplete([cloud] { destroy(cloud); });
}

// --- Snow -------------------------------------------------------------------------------------------------

void Enviroment_Snow::step() {
    const float delta = TimeScaleManager::FixedDeltaTime();
    // The flag is taken down before the gust begins, so one setting of it gives one gust, whether
    // it was authored or set by the pause below.
    if (std::exchange(StartNow, false)) BeginGust();
    if (IsRandom) Blow(delta);
    if (!TurnFrequence) return;
    timeCountFrequence += delta;
    if (timeCountFrequence <= float(durationFrequence)) return;
    StartNow = true;
    TurnFrequence = false;
}

void Enviroment_Snow::BeginGust() {
    SnowParticles->rate = float(drawing().random().range(30, 50));
    IsRandom = true;
    timeCount = 0;
    for (const Handle<SceneObject>& child : SnowParticles->object().children()) child->setActive(true);
    // The numbers 0 to 50 give -1 and 51 to 99 give 1, so the two directions are almost equally
    // likely.
    directionPar = drawing().random().below(100) < 51 ? -1 : 1;
}

void Enviroment_Snow::Blow(float delta) {
    timeCount += delta;
    // StrengtWind divides: a curve value of 10 with a StrengtWind of 5 blows at 2, and a greater
    // StrengtWind makes less wind. Neither it nor Duration may be 0.
    const float strength = CurverParAnim.evaluate(timeCount / Duration) / StrengtWind;
    SnowParticles->setVelocities({strength * float(directionPar), 0, 0});
    if (timeCount <= Duration) return;
    SnowParticles->rate = float(drawing().random().range(10, 15));
    IsRandom = false;
    TurnFrequence = true;
    // The bounds are cut to whole seconds first: 3.7 and 8.2 count as 3 and 8.
    durationFrequence = drawing().random().range(int(sleepTime.x), int(sleepTime.y));
    timeCountFrequence = 0;
}

// --- Pictures ---------------------------------------------------------------------------------------------

void BoTextureDu::boTexture1() {
    if (enableUnload) start(UnloadSoon());
}

Routine BoTextureDu::UnloadSoon() {
    co_await seconds(1);
    botTextCommand();
}

void BoTextureDu::botTextCommand() {
    for (const Handle<Material>& material : mapsMaterial) {
        const Handle<Texture> picture = material ? material->mainTexture() : nullptr;
        // The boss picture keeps its place while the tutorial plays.
        if (!picture || (picture->name() == "Ui_PicBoss" && QTutorialManager::isTutorialPlay())) continue;
        // One that comes back has to stay: an unloaded picture is gone for all who hold it.
        const auto isIt = [&](const reloadTexture& entry) { return entry.texturePath == picture; };
        // The material lets go of the picture first, so it doesn't hold one that has been
        // unloaded.
        material->setMainTexture(nullptr);
        if (!mapNeedReload.find(isIt)) assets().unload(picture);
    }
}

void BoTextureDu::reloadTextureWhenNeed() {
    for (const reloadTexture& entry : mapNeedReload) {
        // Nothing is loaded here: the entry itself has held the picture, which botTextCommand()
        // spared for this.
        if (entry.texturePath && entry.fromMaterial) entry.fromMaterial->setMainTexture(entry.texturePath);
    }
}

DESCRIBE(Enviroment_Cloud, Component) {
    FIELDS(Top, Bottom, Left, Right, Container, ViewCamera);
}
DESCRIBE(Enviroment_Snow, Component) {
    FIELDS(SnowParticles, sleepTime, CurverParAnim, Duration, StrengtWind, StartNow);
}
DESCRIBE(reloadTexture) {
    FIELDS(fromMaterial, texturePath);
}
DESCRIBE(BoTextureDu, Component) {
    FIELDS(mapsMaterial, mapNeedReload, enableUnload);
}

}  // namespace QProject
