#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

/// The players that a sale is for, read from a line of ten fields:
/// "1/6/2024;30/6/2024;2;1;ALL;ALL,VN;PAID;NO;3;_b".
class MonkeyEventSegment {
public:
    enum SEGMENT_IDX {
        TIME_START,
        TIME_END,
        FORM_ID,
        SELLING_TYPE,
        PLATFORM,
        COUNTRIES,
        PAYMENT_SEGMENT,
        REGISTER_USER,
        RETURN_AFTER_XX_DAY,
        BUNDLE_SUFFIX
    };
    enum TIME_IDX { DAY, MONTH, YEAR };

    /// A shorter line is for nobody. Throws FormatError for a date or number that is none.
    explicit MonkeyEventSegment(std::string_view line);

    Date timeStart, timeEnd;  ///< the end is not included
    int formId = 0, sellingType = 0;
    std::string platform;
    std::string countriesValid;    ///< or "ALL" ...
    std::string countriesIgnored;  ///< ... but these, each followed by ","
    std::string paymentSegment;
    bool isForNewRegisterUser = false, isForReturnUser = false;
    int returnAfterDay = 0;
    std::string suffix_bundle;  ///< empty: the usual bundle
    bool isParseValid = false;

    bool IsSegmentValid() const;
    bool IsValidTime() const;
    bool IsValidPlatform() const;
    bool IsValidCountries() const;
    bool IsValidPaymentSegment() const;
    bool IsValidTimelifeUser() const;  ///< notes how long the player was away
    void CheckingValidEventSegment() const {}

private:
    static Date ReadDay(std::string_view text);
};

}  // namespace QProject
