#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct FeatRecord;

/// What a feat asks for and pays.
class FeatQuestItem : public Component {
public:
    // Set in the template.
    Handle<Label> _lbQuest, _lbRewardAmount, _lbGo;
    Handle<Image> _iconGold;
    Handle<Button> _btnClaim, _btnGo;
    Handle<SceneObject> _goCompleted;

    void ShowQuest(int featId);
    void Claim();  ///< once
    void Go();

    void started() override;

private:
    Shared<FeatRecord> _featRecord;
};

/// A bubble beside a feat. A touch next to it closes it.
class PopupFeatQuest : public View {
public:
    // Set in the template.
    Handle<FeatQuestItem> _questItemRight, _questItemLeft;  ///< to the right and left of the feat

    using View::Render;
    void Render(const Shared<UIState>& state) override;
    void Close();
};

}  // namespace QProject
