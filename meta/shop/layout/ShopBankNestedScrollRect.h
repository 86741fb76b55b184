#pragma once

#include "core/Game.h"
#include "engine/ui/ScrollView.h"

namespace QProject {

/// A scroll view inside of another one. A drag that begins in a direction in which it doesn't scroll goes to
/// the outer one.
class ShopBankNestedScrollRect : public ScrollView {
public:
    void potentialDrag(const PointerEvent& event) override;
    void beginDrag(const PointerEvent& event) override;
    void drag(const PointerEvent& event) override;
    void endDrag(const PointerEvent& event) override;

private:
    ScrollView& Parent() const;  ///< throws without one

    bool m_routeToParent = false;
};

}  // namespace QProject
