/*
 * Holds four components that work apart from each other: a live material tuner, a recorder of a
 * local transform, a height corrector and a switch logger. The tuner passes its values through its
 * own fields: the sliders write to them and frame() copies them to the material, so a field
 * changed in another way also takes effect. Its panel is made in started() and ends with the
 * component.
 */
#include "battle/effects/helpers/DeveloperAids.h"

#include "battle/effects/EffectHelpers.h"
#include "core/TimeScaleManager.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"

namespace QProject {

void TestGun::started() {
    panel = world().copy(load<SceneObject>("Tools/TestGun"));
    panel->findDeep("Rotation")->component<Button>()->clicked.add(this, &TestGun::ToggleRotation);
    // The slider takes the field's value first, so the authored values hold until somebody drags.
    // The handler keeps a reference to a member of this component, so the panel must not outlive
    // it; destroyed() sees to that.
    const auto bind = [this](std::string_view name, float& value) {
        const Handle<Slider> slider = panel->findDeep(name)->component<Slider>();
        slider->setValueSilently(value);
        slider->changed.add([&value](float now) { value = now; });
    };
    bind("MainColor", hSliderValue);
    bind("Shininess", floatShininess);
    bind("ReflectColor", floatReflection);
}

void TestGun::ToggleRotation() {
    if (const auto rotation = object().component<MyRotation>()) rotation->setEnabled(!rotation->isEnabled());
}

void TestGun::frame() {
    const Handle<Material> material = MainGun->component<Renderer>()->ownMaterial();
    material->setColor({hSliderValue, hSliderValue, hSliderValue});
    material->set("_Shininess", floatShininess);
    material->set("_ReflectColor", Color{floatReflection, floatReflection, floatReflection});
}

void TestGun::destroyed() {
    destroy(panel);
}

void CopyTransform::started() {
    // Nine numbers in the order position, angles, scale, each with a tab behind it, are appended
    // to whatever the text already holds.
    for (const Vector3& cells :
         {object().localPosition(), object().localEulerAngles(), object().localScale()})
        ThongSoTransform += format("{0}\t{1}\t{2}\t", cells.x, cells.y, cells.z);
}

void ThuCaiviTri::frame() {
    constexpr float kInterval = 0.1f, kHeight = 0.1f;
    if (!oneTime) return;
    limitTime += TimeScaleManager::ScaleDeltaTime();
    if (limitTime > kInterval) {
        // Only the height changes; x and z stay as they are.
        cucBox->setPosition(cucBox->position().withY(kHeight));
        limitTime = 0;
    }
    if (isOneTime) oneTime = false;
}

void CheckEnable::enabled() {
    log::debug("test");
}

void CheckEnable::disabled() {
    log::debug("disable");
}

DESCRIBE(TestGun, Component) {
    FIELDS(MainGun, hSliderValue, floatShininess, floatReflection);
}
DESCRIBE(CopyTransform, Component) {
    FIELDS(ThongSoTransform);
}
DESCRIBE(ThuCaiviTri, Component) {
    FIELDS(cucBox, isOneTime, oneTime);
}
DESCRIBE(CheckEnable, Component) {}

}  // namespace QProject
