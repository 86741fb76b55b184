#pragma once

#include "config/GConfigDataTable.h"
#include "engine/base/Random.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// Spots of the battle scenes, drawn so that none comes twice before all of its scene have come once.
template <class R, class Number>
class SpotTable : public KeyedTable<R, Number> {
public:
    using typename GConfigDataTable<R>::RowList;

    RowList GetConfigByIDScene(Number iDScene) const { return this->AllWith(&R::IDScene, iDScene); }

    /// The next spot, or none when the scene has no spots.
    Shared<R> GetRadomPosition(Number iDScene) {
        RowList& bag = bags_.contains(iDScene) ? bags_.at(iDScene) : bags_.set(iDScene, {});
        if (bag.empty()) bag = GetConfigByIDScene(iDScene);
        if (bag.empty()) return nullptr;
        // The last one waits until it is alone, so a new round never begins with the spot that ended the old.
        const Shared<R> spot = bag[gameRandom().below(bag.size() - 1)];
        bag.remove(spot);
        if (takesWholePlace_) {
            bag.removeWhere([&](const Shared<R>& other) {
                return other->pX == spot->pX && other->pY == spot->pY && other->pZ == spot->pZ;
            });
        }
        return spot;
    }

protected:
    enum class Places { Single, Whole };

    /// `Whole`: spots at the same place are used up together.
    SpotTable(std::string name, Places places)
        : KeyedTable<R, Number>(std::move(name), "ID"), takesWholePlace_(places == Places::Whole) {}

    void OnDataLoaded() override {
        bags_.clear();
        KeyedTable<R, Number>::OnDataLoaded();
    }

private:
    bool takesWholePlace_;
    OrderedMap<Number, RowList> bags_;  ///< by scene: what is left of the round
};

}  // namespace QProject
