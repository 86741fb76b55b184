#pragma once

#include <functional>
#include <optional>

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/routine/Routine.h"

namespace engine {
class Json;
class Label;
struct Color;
}  // namespace engine

namespace QProject {

enum class DamageType : std::int32_t;

/// Helpers that every part of the game calls. One section and one source file for each theme.
class QUtil {
public:
    // --- Numbers as texts (util/NumberTexts.cpp) ----------------------------------------------------------

    static std::string GetStringFormatNum(int number);
    static std::string GetStringFormatNum(std::int64_t number);
    static std::string GetStringFormatNum(float number);
    static std::string FormatNumberWithComma(double number);
    static std::string FormatNumberWithUnit(double number);
    static std::string GetRaidbossPointFormat(double value);  ///< 1.23M, 1.5K
    static int RoundNumber(int x);                            ///< down to whole hundreds or thousands
    static std::string FormatScoreWithUnit(float num);
    static std::string GetStringDamage(double damage);      ///< from 10,000 on in thousands: 12k
    static std::string ConvertFloatToString(float number);  ///< always two decimals
    static float FloatParse(std::string_view src);
    static bool IsNumber(std::string_view str);

    // --- Times as texts (util/TimeTexts.cpp) --------------------------------------------------------------

    static std::string TimeToDayString(std::int64_t inTime);   ///< ticks: 01 : 05 : 03 : 09
    static std::string TimeToStringFull(std::int64_t inTime);  ///< ticks: 2d 5h, or 05:03:09
    static std::string TimeToStringFull(int timeinseconds);    ///< 1d 05:03:09, or 05 : 03 : 09
    static std::string TimeToString(std::int64_t inTime);      ///< ticks: 05 : 03 : 09, or 03 : 09
    static std::string TimeToString(int inTime, const std::string& defaultStr);  ///< the same of seconds
    static std::string TimeToStringDHM(std::int64_t tick, int maxdigit);         ///< 2d5h
    static std::string SecondToShortString(int timeinsecond);                    ///< 62 : 05
    static std::string GetFormatClockFromSeconds(std::int64_t sec);  ///< 2d 05h:03m, or 05h:03m:09s
    static std::string GetTimePassed(const Date& time);              ///< Today, Yesterday, 2 days ago

    // --- Colours and sprite digits (util/RichTexts.cpp) ---------------------------------------------------

    static Color HexToColor(std::string_view hex);  ///< RRGGBB, always opaque
    static std::string GetColorText(std::string_view content, std::string_view color);
    /// Colour codes of the older widgets, [FF0000]red[-], as rich text.
    static std::string GetColorTextFromUGUI(std::string_view content);
    /// The sprite of one character in the font of a damage, or the character itself.
    static std::string ReplaceWithText(char c, DamageType dmgType);
    static void MapText(Handle<Label> label, std::string_view text, DamageType dmgType);
    /// With one raised sprite in front.
    static void MapTextWithPrefix(Handle<Label> label, std::string_view text, char prefix, float prefixOffset,
                                  DamageType dmgType);

    // --- Dates and clocks (util/Dates.cpp). Stored counts begin at 2011-01-01 00:00, local time -----------

    static std::int64_t GetUnixTimeStamp();
    static int GetNumberOfDayFromMilestoneFMaster(const Date& serverDatetime);  ///< -1 for a date not set
    static int GetNumberOfDayFromMilestone();
    /// Counts years as 365.24 days. Stored numbers rely on it, jumps at the new year included.
    static int GetNumberOfDayFromMilestone(int curDayOfYear);
    static std::int64_t GetNumberOfSecondsFromMilestone();
    static std::int64_t GetNumberOfMiliSecondsFromMilestone();
    static std::int64_t GetNumberOfMinutesFromMilestone();
    static std::int64_t HourToMilliseconds(int hours) { return std::int64_t(hours) * 3'600'000; }
    static std::int64_t TickToMilliseconds(std::int64_t ticks) { return ticks / Span::kPerMillisecond; }
    static int DiffMonth(Date from, Date to);
    static int GetToday();  ///< month * 100 + day: stamps what holds for today only
    static bool CanShowAdsToday(int skipAdsDate);
    static std::optional<Date> LoadDateTimeInTick_Nullable(const std::string& dataKey);
    static Date LoadDateTimeInTick(const std::string& dataKey, bool isUtc);
    static Date TickStringToDateTime(std::string_view tickString, bool isUtc);
    static void CheckFirstSession();

    // Later, on the game system: it lives for the whole run.
    static void DelayAction(std::function<void()> action, int frameCount);
    static void DelayAction(std::function<void()> action, float seconds);
    static void DelayAction(std::function<void()> action, std::function<bool()> condition);
    static Wait GetWaitForSeconds(float time) { return seconds(time); }

    // --- Game data (util/GameData.cpp) --------------------------------------------------------------------

    static std::string GetString(int idString);                ///< a text in the player's language
    static std::string GetString(const std::string& english);  ///< the same for a text without a number

    // --- Curves, weights, stored lists (util/Collections.cpp) ---------------------------------------------

    // p is a progress from 0 to 1.
    static float SineEaseIn(float p);
    static float SineEaseOut(float p);
    static float easeInCubic(float p) { return p * p * p; }
    static float ElasticEaseOut(float p);
    static float easeInOutQuadPingPong(float t);
    // Time t of duration d, from b by c.
    static float easeInQuad(float t, float b, float c, float d);
    static float easeOutQuad(float t, float b, float c, float d);
    static float easeInOutQuad(float t, float b, float c, float d);
    static float easeOutInQuad(float t, float b, float c, float d);
    static float easeInExpo(float t, float b, float c, float d);
    static float easeInCubic(float t, float b, float c, float d);
    static float easeOutCubic(float t, float b, float c, float d);
    static float easeInOutSinePingPong(float t, float b, float c, float d);

    static int GetRandomWeight(const List<float>& probs);         ///< -1 for an empty list
    static List<float> GetRateScale(const List<float>& lstRate);  ///< running totals

    // Lists as stored: every element followed by ";".
    static std::string List2String(const List<std::string>& list);
    static List<std::string> String2List(std::string_view text);
    static std::string ListInt2String(const List<int>& list);
    static List<int> String2ListInt(std::string_view text);  ///< throws when a piece is no number

    static void AddValueToDic(OrderedMap<int, int>& map, int key, int value);
    static std::string AntiSpace(std::string_view filename);
    static std::string StringReplace(std::string_view str);  ///< without quotes
    static std::string ToStringJNode(const Json& node);
    static List<std::uint8_t> IntToBytes(int num);  ///< four, most significant first
};

}  // namespace QProject
