/*
 * Turns a Data description into the look and the action of one button. Init can run again on the
 * same button: it sets or hides the optional parts according to the new data, replaces the stored
 * action and keeps a single listener of its own. A touch reaches Click, which runs the stored
 * action and then plays the sound.
 */
#include "meta/weapons/ShopButtonCtrl.h"

#include "battle/hud/Shown.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

void ShowPicture(const Handle<Image>& image, const std::string& name,
                 Handle<Sprite> (*find)(std::string_view)) {
    // An empty name hides the image but leaves its old sprite in place.
    SetShown(image, !name.empty());
    if (image && !name.empty()) image->setSprite(find(name));
}

void ShowText(const Handle<Label>& label, const std::string& text) {
    if (label) label->setText(text);
}

}  // namespace

Handle<Sprite> ShopButtonCtrl::Icon(std::string_view name) {
    // The RGBA sprites come first; the base atlas is the fallback for names they lack.
    const Handle<Sprite> sprite = GUIManager::GetSpriteRGBA(name);
    return sprite ? sprite : GUIManager::GetSpriteBase(name);
}

void ShopButtonCtrl::Init(const Data& data) {
    ShowPicture(_icon, data.IconName, Icon);
    ShowPicture(_background, data.Background, GUIManager::GetSpriteBase);
    ShowText(_mainLbl, data.MainText);

    SetShown(_subHolder, !data.SubText.empty());
    if (_subLbl && !data.SubText.empty()) {
        _subLbl->setText(data.SubText);
        _subLbl->color = data.SubtextColor;
    }

    SetShown(_fragmentGroup, data.IsPromote);
    if (data.IsPromote) {
        // A promotion with 0 fragments reads "FREE" rather than "0".
        ShowText(_fragmentLbl, data.Fragment == 0 ? "FREE" : QUtil::GetStringFormatNum(data.Fragment));
        ShowPicture(_fragmentIcon, data.FragmentIcon, Icon);
    }

    ShowPicture(_lockIcon, data.LockIcon, Icon);
    SetShown(_lockCover, data.UseLockCover);
    ShowText(_lockText, data.LockText);
    SetShown(_lockMark, data.IsLock);
    SetShown(_ads, data.IsAdsBtn);
    SetShown(_grayBG, !data.Interactable);

    onClick = data.OnClick;
    if (!_button) return;
    _button->interactable = data.Interactable;
    // Removing before adding keeps repeated calls of Init from stacking up listeners, which would
    // run the action several times per touch.
    _button->clicked.remove(this, &ShopButtonCtrl::Click);  // a lesson may listen, too
    _button->clicked.add(this, &ShopButtonCtrl::Click);
}

/// The action may describe the button anew, so it works on a copy.
void ShopButtonCtrl::Click() {
    // Init assigns onClick, and that would destroy the running function together with its
    // captures.
    if (const std::function<void()> action = onClick) action();
    SoundManager::PlayAudio2D(EffectID::N_Buy_Gun);
}

DESCRIBE(ShopButtonCtrl, ObjectToPool) {
    FIELDS(_mainLbl, _subLbl, _lockText, _fragmentLbl, _icon, _background, _lockIcon, _fragmentIcon,
           _subHolder, _lockCover, _lockMark, _fragmentGroup, _grayBG, _ads, _button);
}

}  // namespace QProject
