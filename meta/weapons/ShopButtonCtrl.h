#pragma once

#include <functional>
#include <string>

#include "core/assets/ObjectToPool.h"
#include "engine/math/Color.h"

namespace engine {
class Button;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace QProject {

/// A button of the shops: to buy, unlock, equip or upgrade something. The screen describes it anew with each
/// refresh.
class ShopButtonCtrl : public ObjectToPool {
public:
    /// What it shows and does. Empty names and texts hide what they belong to.
    struct Data {
        std::string IconName;    ///< sprites, as LockIcon and FragmentIcon
        std::string Background;  ///< sprite of the base atlas
        std::string MainText;
        std::string SubText;  ///< mostly the price
        std::string LockText;
        std::string LockIcon;
        std::function<void()> OnClick;
        bool IsLock = false;
        bool Interactable = false;
        bool UseLockCover = true;
        bool IsPromote = false;  ///< it also costs fragments
        int Fragment = 0;
        std::string FragmentIcon;
        bool IsAdsBtn = false;  ///< paid by watching an ad
        Color SubtextColor = Color::white();
    };

    void Init(const Data& data);

    static Handle<Sprite> Icon(std::string_view name);  ///< also for what stands beside a button

    // Set in the template; most may be missing.
    Handle<engine::Label> _mainLbl, _subLbl, _lockText, _fragmentLbl;
    Handle<engine::Image> _icon, _background, _lockIcon, _fragmentIcon;
    Handle<SceneObject> _subHolder, _lockCover, _lockMark, _fragmentGroup, _grayBG, _ads;
    Handle<engine::Button> _button;

private:
    void Click();

    std::function<void()> onClick;
};

}  // namespace QProject
