#pragma once

#include "meta/older/offers/dialogs/PassingDialog.h"

namespace QProject {

/// The packs of skins of an event; at the end of it they are reduced.
class DialogSkinPack : public PassingDialog {
public:
    int PackId() const { return packid; }
    void SetPackId(int value) { packid = value; }
    void InitAllPacks(int promotion);  ///< below 0: none

    void enabled() override;

protected:
    void InitPack() override { InitAllPacks(packid); }

private:
    int packid = 1;  ///< the promotion whose packs it shows
};

}  // namespace QProject
