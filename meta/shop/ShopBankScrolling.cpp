/*
 * Moves the list to a category and keeps the selected button in step with the position of the
 * list. Both work from dic_HeaderPosCategory, so neither does anything until ShowSections has
 * measured the sections. A jump switches checkScrollValue off and selects its category at once;
 * EndJump notes where the list came to rest and switches it on again.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "config/shop/ShopBankCategoryType.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/layout/ShopBankButtonCategory.h"

namespace QProject {

ShopBankCategoryType ShopBankView::SelectedCategory() const {
    return current_SelectedButtonCategory ? current_SelectedButtonCategory->buttonCategoryType()
                                          : Category::NONE;
}

/// A category that isn't shown leads to the top; the last one to the very end.
void ShopBankView::JumpToCategory(Category buttonCategory, float timeScroll) {
    if (dic_HeaderPosCategory.empty()) return;
    const List<Category> shown = dic_HeaderPosCategory.keys();
    const Category category = shown.contains(buttonCategory) ? buttonCategory : shown.first();
    const float end = std::max(rect_Content->height() - rect_ScrollView->viewport->height(), 0.f);
    // With content 3000 high in a window of 1000, the end is 2000. A middle section that begins at
    // 2400 is cut to 2000, and the last one goes to 2000 even if it begins at 1700.
    const float target = category == shown.first()  ? 0
                         : category == shown.last() ? end
                                                    : std::min(dic_HeaderPosCategory.at(category), end);
    // Must be off before the list moves, or OnScroll would select every section that passes by.
    checkScrollValue = false;
    SetSelectedCategory(category);
    jump.stop();
    rect_ScrollView->stopMovement();
    if (timeScroll > 0) {
        jump = tweenAnchored(rect_Content, {kSame, target}, timeScroll).onComplete([this, category] {
            EndJump(category);
        });
    } else {
        rect_Content->setAnchoredY(target);
        EndJump(category);
    }
}

void ShopBankView::EndJump(Category category) {
    // Taken out at the end of any jump, so a pack is scrolled to at most once.
    const std::string pack = std::exchange(QSystem::instance()->features.shopbank_ItemSKU, {});
    if (category == Category::OFFER && !isBlank(pack)) ScrollToPack(pack);
    jumpEnd = rect_Content->anchoredPosition().y;
    checkScrollValue = true;
}

void ShopBankView::SetSelectedCategory(Category category) {
    // The category must have a button, since the marker is moved into it below. Both callers pass
    // keys of dic_HeaderPosCategory, which come from existing buttons.
    current_SelectedButtonCategory = SectionOf(category).button;
    for (const Handle<ShopBankButtonCategory>& button : lst_ShopBankButtonCategory)
        button->SetSelectedColor(button == current_SelectedButtonCategory);
    SceneObject& marker = rect_Selected_Category->object();
    marker.setParent(current_SelectedButtonCategory->selectedContainer, Keep::Local);
    marker.setActive(true);
    rect_Selected_Category->setAnchoredPosition({});
}

/// Selects the category that begins nearest to the top of the window.
void ShopBankView::OnScroll(Vector2 /*position*/) {
    const float scrolled = rect_Content->anchoredPosition().y;
    // Within one unit of the jump's end its category stays selected. If the list ends at 2000 and
    // the last sections begin at 1700 and 2400, the nearest would be the one at 1700, although the
    // jump went to the other.
    if (!checkScrollValue || dic_HeaderPosCategory.empty() || (jumpEnd && std::abs(scrolled - *jumpEnd) < 1))
        return;
    jumpEnd.reset();
    const Category nearest = std::ranges::min(dic_HeaderPosCategory.keys(), {}, [&](Category category) {
        return std::abs(dic_HeaderPosCategory.at(category) - scrolled);
    });
    if (nearest != SelectedCategory()) SetSelectedCategory(nearest);
}

}  // namespace QProject
