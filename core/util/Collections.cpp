/*
 * General helpers of QUtil that keep no state of their own: easing curves for animation, choices
 * by weight, and conversions between lists and the text they are stored as. The functions that
 * write and read lists rely on the same separator, so they have to change together.
 */
#include <cmath>

#include "core/util/QUtil.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/math/Math.h"
#include "engine/session/Session.h"

namespace QProject {

// --- Curves -----------------------------------------------------------------------------------------------

float QUtil::SineEaseIn(float p) {
    return std::sin((p - 1) * kPi / 2) + 1;
}
float QUtil::SineEaseOut(float p) {
    return std::sin(p * kPi / 2);
}
float QUtil::ElasticEaseOut(float p) {
    // Swings past 1 and settles there. At 0 the sine is -1 and gives 0; at 1 it is 0 and gives 1.
    return std::sin(-13 * kPi / 2 * (p + 1)) * std::pow(2.0f, -10 * p) + 1;
}

float QUtil::easeInOutQuadPingPong(float t) {
    // Folds the time so that s climbs to 1 at the middle and falls back to 0. Both branches below
    // meet at s = 0.5 with the value 0.5.
    const float s = 2 * (t < 0.5f ? t : 1 - t);
    return s < 0.5f ? 2 * s * s : s * (4 - 2 * s) - 1;
}

// In this family t is the time passed, b the start value, c the change and d the duration, which
// must not be 0. The curve runs from b at t = 0 to b + c at t = d.
float QUtil::easeInQuad(float t, float b, float c, float d) {
    t /= d;
    return c * t * t + b;
}
float QUtil::easeOutQuad(float t, float b, float c, float d) {
    t /= d;
    return -c * t * (t - 2) + b;
}
float QUtil::easeInOutQuad(float t, float b, float c, float d) {
    const float s = t / (d / 2);
    return s < 1 ? c / 2 * s * s + b : -c / 2 * ((s - 1) * (s - 3) - 1) + b;
}
float QUtil::easeOutInQuad(float t, float b, float c, float d) {
    const float s = t / (d / 2);
    // Fast at both ends and slow in the middle, where both halves meet at b + c / 2.
    return s < 1 ? -c / 2 * s * (s - 2) + b : c / 2 * ((s - 1) * (s - 1) + 1) + b;
}
float QUtil::easeInExpo(float t, float b, float c, float d) {
    // Starts slightly off b, by c / 1024, since the power never reaches 0.
    return c * std::pow(2.0f, 10 * (t / d - 1)) + b;
}
float QUtil::easeInCubic(float t, float b, float c, float d) {
    t /= d;
    return c * t * t * t + b;
}
float QUtil::easeOutCubic(float t, float b, float c, float d) {
    t = t / d - 1;
    return c * (t * t * t + 1) + b;
}
float QUtil::easeInOutSinePingPong(float t, float b, float c, float d) {
    const float u = t < d / 2 ? t : d - t;
    // The peak at half time is b + c / 2, not b + c: with b = 0, c = 10 and d = 2 it is 5 at t =
    // 1, and 0 again at t = 2.
    return b - c / 2 * (std::cos(kPi * u / d) - 1);
}

// --- Weights ----------------------------------------------------------------------------------------------

int QUtil::GetRandomWeight(const List<float>& probs) {
    float sum = 0;
    for (const float prob : probs) sum += prob;
    // The weights needn't add up to 1. With {1, 3, 6} and a draw of 0.35, x is 3.5; the first
    // weight leaves 2.5, which is below 3, so the result is 1.
    float x = sum * sharedRandom().unit();
    for (int i = 0; i < probs.size(); ++i) {
        if (x < probs[i]) return i;
        x -= probs[i];
    }
    // Reached when rounding leaves a remainder or all weights are 0. An empty list gives -1, which
    // callers must not use as an index.
    return probs.size() - 1;
}

List<float> QUtil::GetRateScale(const List<float>& lstRate) {
    List<float> totals;
    float total = 0;
    // Running totals: {1, 3, 6} becomes {1, 4, 10}.
    for (const float rate : lstRate) totals.add(total += rate);
    return totals;
}

// --- Lists as stored --------------------------------------------------------------------------------------

std::string QUtil::List2String(const List<std::string>& list) {
    std::string text;
    for (const std::string& element : list) text += element + ";";
    return text;
}

List<std::string> QUtil::String2List(std::string_view text) {
    // Dropping empty pieces removes the one after the closing separator. Empty elements are lost
    // too: "a;;b;" gives two elements.
    return split(text, ';', EmptyPieces::Drop);
}

std::string QUtil::ListInt2String(const List<int>& list) {
    std::string text;
    for (const int element : list) text += std::to_string(element) + ";";
    return text;
}

List<int> QUtil::String2ListInt(std::string_view text) {
    List<int> list;
    for (const std::string& piece : String2List(text)) list.add(parse<int>(piece));
    return list;
}

void QUtil::AddValueToDic(OrderedMap<int, int>& map, int key, int value) {
    map.set(key, map.get(key, 0) + value);
}

std::string QUtil::AntiSpace(std::string_view filename) {
    return withoutWhiteSpace(filename);
}
std::string QUtil::StringReplace(std::string_view str) {
    return replaceAll(str, "\"", "");
}
std::string QUtil::ToStringJNode(const Json& node) {
    return StringReplace(node.asJson());
}

List<std::uint8_t> QUtil::IntToBytes(int num) {
    // Highest byte first: 258 becomes {0, 0, 1, 2}.
    return {std::uint8_t(num >> 24), std::uint8_t(num >> 16), std::uint8_t(num >> 8), std::uint8_t(num)};
}

}  // namespace QProject
