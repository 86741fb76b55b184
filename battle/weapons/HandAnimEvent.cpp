/*
 * Passes the events of the hand clips on to the gun, dresses the hands in a glove and pins parts
 * of the arms. A glove goes on in two steps: its material at once, then the pieces of its bundle,
 * which PutOn hangs on the arm parts. Pinned places are kept by part and written again in each
 * late().
 */
#include "battle/weapons/HandAnimEvent.h"

#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "engine/assets/Bundle.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

// An event carries one value, so the clip's number travels as a float in x: (4, 0.5) means clip 4
// and half a second.
void HandAnimEvent::StartHandAnimationEvt(const Vector2& clipAndSeconds) {
    if (gun) gun->StartHandAnimationEvt(int(clipAndSeconds.x), clipAndSeconds.y);
}

void HandAnimEvent::EndHandAnimationEvt(int animIdx) {
    if (gun) gun->EndHandAnimationEvt(animIdx);
}

void HandAnimEvent::EnableShoting() {
    if (gun) gun->EnableShoting();
}

void HandAnimEvent::OverideAnimation(HandEquipPos part, const Vector3& localPosition) {
    overrideAnimDic.set(part, localPosition);
}

void HandAnimEvent::LoadHandSkin(int gloveId) {
    const auto glove = ConfigManager::instance().configHandSkin()->GetIDSkinRecords(gloveId);
    const Handle<Renderer> hands = handMesh ? handMesh->component<Renderer>() : nullptr;
    if (!glove || !hands) return;
    if (const Handle<Material> material = BundleUtil::LoadMaterial("DataEvents/" + glove->matName)) {
        hands->setMaterial(material);
        for (const Handle<SceneObject>& mesh : ortherMeshs) {
            if (const auto other = mesh ? mesh->component<Renderer>() : nullptr) other->setMaterial(material);
        }
    }
    // Asked for after the material is set, so the hands change their look even while the bundle is
    // absent.
    const Handle<Bundle> bundle = DownloadManager::GetWWW(glove->picName + ".qvobj");
    if (!bundle) return;
    for (const std::string& name : bundle->names()) {
        const bool isWorn = name.find("equip_") != std::string::npos;
        // A copy is put on, so the piece loaded from the bundle isn't hung on the arm itself.
        if (const auto piece = isWorn ? bundle->load<SceneObject>(name) : nullptr) PutOn(world().copy(piece));
    }
}

/// Its name tells where.
void HandAnimEvent::PutOn(const Handle<SceneObject>& piece) {
    // The first name found decides: equip_left_hand goes to equipPos[1]. The upper arms have no
    // name here.
    const struct {
        const char* name;
        HandEquipPos part;
    } places[] = {{"left_arm", HandEquipPos::LEFT_ARM},
                  {"left_hand", HandEquipPos::LEFT_HAND},
                  {"right_arm", HandEquipPos::RIGHT_ARM},
                  {"right_hand", HandEquipPos::RIGHT_HAND}};
    for (const auto& [name, part] : places) {
        if (piece->name().find(name) == std::string::npos) continue;
        if (int(part) < equipPos.size()) piece->setParent(equipPos[int(part)]);
        break;
    }
    // Comes after setParent, because the place is counted from the new parent.
    piece->setLocalPlace({}, {}, Vector3::one());
}

void HandAnimEvent::late() {
    for (const auto& [part, place] : overrideAnimDic) {
        const int index = int(part);
        // Parts without an object are passed over. Stopping an override just ends this writing;
        // nothing here puts the part back.
        if (index < equipPos.size() && equipPos[index]) equipPos[index]->setLocalPosition(place);
    }
}

DESCRIBE(HandAnimEvent, Component) {
    FIELDS(gun, handMesh, ortherMeshs, equipPos);
    OPERATIONS(StartHandAnimationEvt, EndHandAnimationEvt, EnableShoting);
}

}  // namespace QProject
