#pragma once

#include <gmpxx.h>

#include <string>
#include <string_view>

namespace Wrenkit {

/// A whole number of any size, which files and table cells hold as its decimal text.
class SerializableBigInteger {
public:
    SerializableBigInteger() = default;
    SerializableBigInteger(int value) : value(value) {}
    SerializableBigInteger(mpz_class value) : value(std::move(value)) {}

    mpz_class value;

    /// Reads a decimal number, also one with a point or an exponent. A text that is no whole number gives 0.
    static SerializableBigInteger Parse(std::string_view text);
    std::string ToString() const { return value.get_str(); }
    void SetText(const std::string& text) { *this = Parse(text); }

    using Number = SerializableBigInteger;
    friend Number operator+(const Number& a, const Number& b) { return mpz_class(a.value + b.value); }
    friend Number operator-(const Number& a, const Number& b) { return mpz_class(a.value - b.value); }
    friend Number operator*(const Number& a, const Number& b) { return mpz_class(a.value * b.value); }
    friend Number operator^(const Number& a, const Number& b) { return mpz_class(a.value ^ b.value); }
    friend bool operator==(const Number& a, const Number& b) { return a.value == b.value; }
    friend bool operator<(const Number& a, const Number& b) { return a.value < b.value; }
    friend bool operator>(const Number& a, const Number& b) { return a.value > b.value; }
    friend bool operator<=(const Number& a, const Number& b) { return a.value <= b.value; }
    friend bool operator>=(const Number& a, const Number& b) { return a.value >= b.value; }
};

}  // namespace Wrenkit
