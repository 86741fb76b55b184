#pragma once

#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/older/OlderController.h"
#include "meta/older/offers/dialogs/PassingDialog.h"

namespace QProject {

struct FeatureState;
struct OlderServerOffers;

/// The offer that a server has scheduled, with its time. Each time it closes, the next one has its turn.
class DialogSpecialOffer : public PassingDialog {
public:
    /// There are two schedules, each with its own offers.
    struct Form {
        RecommendPackMng::TYPE type;
        int FeatureState::*current;  ///< id of the offer whose turn it is; below 0: the first
        bool OlderServerOffers::*isScheduled;
        std::int64_t (OlderServerOffers::*ticksLeft)() const;
        int last;  ///< no offer comes after this one
    };

    DialogSpecialOffer();

    void started() override;
    void frame() override;

protected:
    explicit DialogSpecialOffer(const Form& form) : form(form) {}

    void Opening() override { calledClose = false; }
    void Leaving() override;
    void InitPack() override;

private:
    int& Current() const;

    const Form& form;
    bool calledClose = false;  ///< its time is over, and it has closed for that
};

class DialogSpecialOfferForm2 : public DialogSpecialOffer {
public:
    DialogSpecialOfferForm2();
};

class DialogSpecialOfferController : public OlderDialogController<DialogSpecialOffer> {
public:
    DialogSpecialOfferController() : OlderDialogController("Older/Offers/SpecialOffer") {
        autoDeactiveOnLoadMap = false;
    }
};

class DialogSpecialOfferForm2Controller : public OlderDialogController<DialogSpecialOfferForm2> {
public:
    DialogSpecialOfferForm2Controller() : OlderDialogController("Older/Offers/SpecialOfferForm2") {
        autoDeactiveOnLoadMap = false;
    }
};

}  // namespace QProject
