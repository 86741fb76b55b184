#pragma once

#include <string>

#include "core/Game.h"
#include "meta/inventory/FadingPopup.h"
#include "ui/navigation/View.h"

namespace engine {
class AtlasImage;
class Label;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

/// A tab of the collection. It tells the screens when it is touched.
class LegacyCollectionTabCtrl : public Component {
public:
    // Set in the template.
    Handle<AtlasImage> _image;
    Handle<Label> _lbName;
    Handle<SceneObject> _select;
    Handle<Button> _btnTab;

    int ID() const { return _id; }
    void Init(int id, const Handle<SpriteAtlas>& atlas, const std::string& spriteName,
              const std::string& name);
    void SetActive(bool isActive);
    void TabSelect();

    void started() override;

private:
    int _id = 0;
};

/// A quest of the collection: so many skins for a reward.
class LegacyCollectionQuestCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> _lbDes;
    Handle<SceneObject> _btnClaim, _goClaimed;
    List<Handle<SceneObject>> _goDisables, _goActives;

    void SetData(int questId, int counter, int current, int rewardId, int rewardAmount);
};

/// The collection, with as many tabs and quests as it is given.
class LegacyCollectionView : public View {
public:
    List<Handle<LegacyCollectionTabCtrl>> tabs;      ///< copied from the first
    List<Handle<LegacyCollectionQuestCtrl>> quests;  ///< copied from the first
};

/// Offers skins of the collection.
class PopupLegacyCollection : public FadingPopup {
public:
    // Set in the template.
    Handle<Label> _title;
    Handle<Button> _buyBtn;

    using View::Render;
    void Render(const Shared<UIState>& state) override;
    void Close() override;
    void Buy() { Close(); }

    void started() override;
};

}  // namespace QProject
