#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/object/Component.h"
#include "engine/object/SceneObject.h"

namespace engine {
class Image;
class SceneObject;
}  // namespace engine

namespace QProject {

class PromotionPacksContentFormat;

class ExclusiveDealSelection;

/// One skin that the exclusive deal can be about.
class ExclusiveSkinOption : public Component {
public:
    // Set in the template.
    Handle<ExclusiveDealSelection> container;
    Handle<Image> imgItem, imgBorder;

    std::string skinName;  ///< "AK47_3"

    void SetSkin(const std::string& skin);
    void Select();
    void DeSelect();
};

/// Lets the player choose the skin of the exclusive deal. It lies hidden in that pack's card.
class ExclusiveDealSelection : public Component {
public:
    using Option = Handle<ExclusiveSkinOption>;

    static Handle<ExclusiveDealSelection> Instance();  ///< the one last set up
    static List<std::string> Candidates();             ///< exclusive skins that the player lacks
    /// The displayed one. Without a chooser, as when a purchase is granted after a restart, the stored one.
    static std::string ChosenSkin();

    // Set in the template.
    Handle<SceneObject> container;  ///< of the cells
    List<Option> skinOptions;       ///< the first is copied for more

    Option SelectedSkin;  ///< framed while the panel is open

    void Init();
    Option DisplayedSkin();                       ///< what the pack shows; may be none
    void SetDisplayedSkin(const Option& option);  ///< stores it; none changes nothing
    void SetSkin(const std::string& skin) { SetDisplayedSkin(OptionOf(skin)); }

    void Show(Handle<PromotionPacksContentFormat> card);
    void Confirm();
    void Cancel() { object().setActive(false); }

private:
    static constexpr Stored<std::string> kSelected{"exclusive_skin_selected"};

    Option OptionOf(const std::string& skin) const;

    Option displayedSkin;
    Handle<PromotionPacksContentFormat> root;
};

}  // namespace QProject
