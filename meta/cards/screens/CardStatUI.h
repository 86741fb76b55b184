#pragma once

#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/base/Shared.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigCardAwakenRecord;
struct ConfigCardRecord;

/// A line of the table: one value, now and after the upgrade.
struct CardUpgradeValue {
    Handle<SceneObject> Holder;
    Handle<Label> Desc, ValueCur;
    Handle<Image> Arrow;
    Handle<Label> ValueNext;

    /// The card's power for 0, then its values X, Y and Z.
    void UpdateData(const Shared<ConfigCardRecord>& card, int level, int index);
    void UpdateData(const ConfigCardAwakenRecord& current, const ConfigCardAwakenRecord& next, int index);
};

/// What the next level of a card changes, and the next step of its awakening.
class CardStatUI : public Component {
public:
    // Set in the template.
    Handle<Label> txtBaseName, txtBaseCurrentLv, txtBaseNextLv, txtAwakenName, txtAwakenCurrentLv,
        txtAwakenNextLv;
    List<CardUpgradeValue> upgradeValues, awakenValues;

    void UpdateData(const Shared<ConfigCardRecord>& card, int level);  ///< at level 0 it isn't owned
};

}  // namespace QProject
