#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
class ParticleSystem;
class Renderer;
}  // namespace engine

namespace QProject {

class ArrowFly;
class GunController;
class MinigunOverHeat;
class SawBulletAnimation;
class SkinAttachment;

/// The effects of a gun's model, which its clips and the gun call. When it is first shown, the model puts on
/// the skin that the gun wears. A model needs only those things that it shows.
class GunAnimEvent : public Component {
public:
    Handle<GunController> gunController;  ///< the gun that shows the model

    // Authored: what takes the skin.
    Handle<SceneObject> gunMesh;
    List<Handle<SceneObject>> ortherMeshs;  ///< further ones, which can be hidden
    Handle<SceneObject> Cube;               ///< the bullet in sight
    Handle<SceneObject> CifiEffects;        ///< holds effects that come with the skin
    Handle<SceneObject> BodyEffects;        ///< holds the skin's effect on the body; the light is beside it

    // Authored: effects.
    Handle<ParticleSystem> MagEffect;  ///< of the magazine
    List<Handle<ParticleSystem>> Fxs;  ///< while the gun isn't being reloaded, as the next ones
    List<Handle<SceneObject>> GoFxs;
    Handle<ParticleSystem> effectFlameThrowerFire, effRocketLaunch, effectGunShell, effectShootCustom,
        effectShootMagnumUltimate, effectUltimateMagnum;
    int maxParticle = 60;  ///< of the flame; slow devices show fewer
    Handle<MinigunOverHeat> minigunOverHeat;
    Handle<SawBulletAnimation> sawBullet;
    Handle<ArrowFly> arrowBullet;

    // Authored: what others look for.
    Handle<SceneObject> LeftHandPoint;  ///< where the left hand holds the gun
    Handle<SceneObject> SpecialTrans;   ///< holds the blaster's lights
    Handle<Renderer> gunMainMesh;       ///< lends its material to special arrows

    std::function<void(bool)> ActiveFX;  ///< told of SetActiveFX
    List<Handle<SkinAttachment>> skinAttachments;

    void playFXGunShell();  ///< an empty shell flies out
    void playFXShootCustom();
    void playFXShootMagnumUltimate();
    void playFXMagnumUltimate();  ///< its best shot is ready
    void playFlameThrowerFire();
    void playeffRocketLaunch();
    void playArrowBullet();
    void AddFireForce();  ///< what hangs on the gun swings
    void SetActiveMagEffect(bool active);
    void SetActiveFX(bool active);
    void HideMesh(bool shown);  ///< shows or hides the further meshes
    void EndGunAnimationEvt(int animIdx);
    void AddSkin(const Handle<SkinAttachment>& attachment);
    Handle<Material> getMainMatFromGun() const;
    void PutOnMaterials(int skin);  ///< of a model that is still plain

    void started() override;
    void enabled() override;
    void disabled() override;
    void destroyed() override;

private:
    void UsePlainShader();
    void PutOnSkin();
    void PutOnBodyEffect(const std::string& picName, int skin);
    void ColorLight(const std::string& picName, int skin);
    void HangAttachments(const std::string& picName, int skin);

    List<Handle<SceneObject>> ornaments;  ///< carry the attachments, outside the model; they go with it
    bool isSetup = false;                 ///< the flame keeps to the limit
};

}  // namespace QProject
