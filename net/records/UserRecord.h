#pragma once

#include "engine/base/Format.h"
#include "net/records/UserEncodableData.h"

namespace QProject {

/// A named bundle of records of one type. Bundles of the same name are equal.
template <class T>
class UserRecord : public UserEncodableData {
public:
    using Elements = List<Shared<T>>;

    std::string Key;
    Elements FBEncodedData;
    int Length = 0;

    UserRecord() = default;
    UserRecord(std::string key, Elements elements)
        : Key(std::move(key)), FBEncodedData(std::move(elements)), Length(FBEncodedData.size()) {}

    void encodeTo(FBEncode& encode) const override {
        encode.addString(kName, Key);
        encode.addInt(kLength, Length);
        encode.addArrayFBEncodeable(kElements, FBEncodedData);
    }
    /// Takes no more elements than are stored, whatever the length says.
    void decodeFrom(const FBDecode& decode) override {
        const auto* stored = decode.getArrayFBDecode(kElements);
        Key = decode.getString(kName);
        Length = std::clamp(decode.getInt(kLength, 0), 0, stored ? stored->size() : 0);
        FBEncodedData = GetDefaultArray(Length);
        decode.getArrayFBEncodeable(kElements, FBEncodedData);
    }

    static Elements GetDefaultArray(int length) {
        Elements elements;
        while (elements.size() < length) elements.add(Shared<T>::make());
        return elements;
    }
    /// Takes the other's elements and keeps its own name.
    void UpdateData(const UserRecord& other) {
        FBEncodedData = other.FBEncodedData;
        Length = FBEncodedData.size();
    }

    friend bool operator==(const UserRecord& a, const UserRecord& b) { return a.Key == b.Key; }
    std::size_t GetHashCode() const { return std::hash<std::string>()(Key); }
    std::string ToString() const { return format("({0},{1})", Key, Length); }

private:
    enum Keys { kName, kLength, kElements };
};

}  // namespace QProject
