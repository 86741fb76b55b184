/*
 * Describes the columns of the two animation tables and turns their loose numbers into vectors and
 * rotations. Loading fills the plain fields first; ParseData then derives the values that are
 * ready for use. It works on one record and reads nothing but that record's own fields.
 */
#include "config/weapons/ConfigWeaponAnim.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(GunConfigRecord) {
    FIELDS(id, modelName, handIdle, handShootStart, handShootIdle, handShootEnd, handReload,
           handThrowGrenadeStart, handThrowGrenadeIdle, handThrowGrenadeEnd, handChangeGunUp,
           handChangeGunDown, handShootLeft, handShootRight, handShootUltimate, hpX, hpY, hpZ, hrX, hrY, hrZ,
           hsX, hsY, hsZ, gunIdle, gunShootStart, gunShootIdle, gunShootEnd, gunReload, gunChangeGunUp,
           gunChangeGunDown, gunShootLeft, gunShootRight, gunShootUltimate, gpX, gpY, gpZ, grX, grY, grZ, gsX,
           gsY, gsZ, soundShootStart, soundShoot, soundShootEnd, soundReload, soundLoad, FlashEffect,
           bulletSpeed, FlashEffectColor, AnimCamShotStart, AnimCamShot, AnimCamShotEnd);
    hasComments();
}
DESCRIBE(GunFullModelAnimationRecord) {
    FIELDS(id, picName, hpX, hpY, hpZ, hrX, hrY, hrZ, hsX, hsY, hsZ, spinePosX, spinePosY, spinePosZ,
           spineRotX, spineRotY, spineRotZ, spineCopyRotX, spineCopyRotY, spineCopyRotZ, animIdle,
           animShootStart, animShootIdle, animShootEnd, animReload, animThrowGrenadeStart,
           animThrowGrenadeIdle, animThrowGrenadeEnd, animGunUp, animGunDown, animPlayerDead);
    hasComments();
}
static const RegisterTable<ConfigWeaponAnim> kConfigWeaponAnim("ConfigWeaponAnim");
static const RegisterTable<ConfigGunFullModelAnim> kConfigGunFullModelAnim("ConfigGunFullModelAnim");

// The derived fields are copies: a later change to a plain field such as hpX has no effect on
// hlocalPosition until ParseData runs again. Running it twice does no harm, since it overwrites
// everything it derives.
void GunConfigRecord::ParseData() {
    hlocalPosition = {hpX, hpY, hpZ};
    hlocalRotation = Quaternion::euler({hrX, hrY, hrZ});
    hlocalScale = {hsX, hsY, hsZ};
    glocalPosition = {gpX, gpY, gpZ};
    glocalRotation = Quaternion::euler({grX, grY, grZ});
    glocalScale = {gsX, gsY, gsZ};
}

void GunFullModelAnimationRecord::ParseData() {
    hlocalPosition = {hpX, hpY, hpZ};
    hlocalRotation = Quaternion::euler({hrX, hrY, hrZ});
    hlocalScale = {hsX, hsY, hsZ};
    spineLocalPos = {spinePosX, spinePosY, spinePosZ};
    // The spine gets a position and a rotation but no scale, and its copy only a rotation; the
    // table has no columns for more.
    spineLocalRotation = Quaternion::euler({spineRotX, spineRotY, spineRotZ});
    spineCopyLocalRotation = Quaternion::euler({spineCopyRotX, spineCopyRotY, spineCopyRotZ});
}

}  // namespace QProject
