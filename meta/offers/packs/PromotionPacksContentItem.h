#pragma once

#include <functional>
#include <optional>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Pool;
class SceneObject;
}  // namespace engine

namespace QProject {

class PromotionPacksContentFormat;
struct ConfigPromotionPacksRecord;

/// Holds the card of one pack: a page of the popup, or a cell of the shop. It hides itself when the pack is
/// no longer on offer.
class PromotionPacksContentItem : public Component {
public:
    // Set in the template.
    Handle<SceneObject> container;                 ///< of the card; it slides in
    List<Handle<SceneObject>> lst_ContentFormats;  ///< the cards' templates, by PromotionPackFormat

    Handle<PromotionPacksContentFormat> currentFormat;
    Shared<ConfigPromotionPacksRecord> cfPromotionPacksRecord;
    bool isInit = false;           ///< who clears it calls Init again
    bool showCloseButton = false;  ///< it is in the popup, not in the shop
    std::optional<Vector3> collapsePoint;

    void Init(const std::string& sku, std::optional<bool> showButtonX = {},
              std::optional<Vector3> collapseTarget = {});
    const std::string& Current_SKU() const { return current_Sku; }
    bool IsPiggyBank() const;
    void CheckOwnedItem();
    void CheckOwnedItemContent();  ///< fills the card anew
    void PlayAppearAnim(float delay);
    void ReturnCard();  ///< to its pool

    /// In the popup it asks first when that loses a full piggy bank, and `onNext` runs once it has closed.
    void HidePopUp(std::function<void()> onNext = {});
    void OnHidePopUp(std::function<void()> onNext);  ///< collapses

    void frame() override;

private:
    static Handle<Pool> promotionPool();

    std::string current_Sku;
    bool isRunning = false;  ///< it collapses
};

}  // namespace QProject
