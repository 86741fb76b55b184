#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"
#include "engine/routine/Observable.h"
#include "services/ads/native/NativeAdsTypes.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class Picture;
class Texture;
}  // namespace engine

namespace QProject {

class LocalizedText_Component;
class NativeAdsPlacementController;

/// An ad on a screen. It finds the controller of its placement, and is invisible as long as that has no ad.
class NativeAdsDisplayObject : public Component {
public:
    // Set in the template. Picture, price and store may be missing.
    std::string _placementName;
    bool _usedForBothMainAndEST = false;  ///< in the short-time event it shows the placement "EST_..."
    Handle<Picture> _adIcon, _adImage, _adChoicesIcon;
    Handle<Label> _adTitle, _adCallToActionLabel, _adPrice, _adStore;
    Handle<SceneObject> _adCallToActionButtonGO;
    List<Handle<Image>> _adStars;
    int _maxTitleLength = 25;
    Handle<CanvasGroup> _canvasGroup;
    Handle<LocalizedText_Component> _localizeTextTitle, _localizeTextButton;  ///< for ads without texts
    Handle<Texture> _iconDefault, _imageDefault, _adChoicesDefault;

    Observable<bool> IsInvisible{true};
    std::string PlacementName() const;

    void ForceRefresh();  ///< looks for its placement again
    void FetchAd();
    void DestroyDisplayObject();
    void SetInteractable(bool isInteractable);
    void SetForceInteractable(NativeAdsForceInteractable status) { _forceInteractable = status; }
    void HoldTouches(bool isHeld) {  ///< a screen lies over it, or it is scrolled away
        SetForceInteractable(isHeld ? NativeAdsForceInteractable::CannotInteractable
                                    : NativeAdsForceInteractable::None);
    }
    /// While there is no ad, this widget takes no room in its list: the ad's own, or what holds it.
    void LeaveOutWhileInvisible(SceneObject& holder);

    // What an ad brings; its own look without.
    void SetIconTexture(const Handle<Texture>& texture);
    void SetImageTexture(const List<Handle<Texture>>& textures);  ///< the first one, in its own proportions
    void SetAdChoicesIcon(const Handle<Texture>& texture);
    void SetTitle(const std::string& title);
    void SetCallToActionText(const std::string& text);
    void SetRating(float rating);  ///< stars; 5 for a number that can't be
    void SetPrice(const std::string& price);
    void SetStore(const std::string& store);

    void created() override;
    void enabled() override { ForceRefresh(); }
    void disabled() override;
    void frame() override;

private:
    void Follow();
    void Unfollow();
    void SetInvisible(bool isInvisible);
    bool IsOnItsSide() const;

    Handle<NativeAdsPlacementController> _controller;
    Vector2 _imageOriginalSize{1, 1};
    NativeAdsForceInteractable _forceInteractable = NativeAdsForceInteractable::None;
};

}  // namespace QProject
