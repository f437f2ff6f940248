/*
 * Checks that a player's record survives being written as JSON and read back. One test fills a
 * record through Filler, writes it, reads it and compares both the records and their texts. The
 * other reads a stored sample, writes it again and lets FirstLoss compare the two texts in both
 * directions, so a member that is lost and a member the sample lacks are told apart.
 */
#include <gtest/gtest.h>

#include "data/player/PlayerData.h"
#include "data/player/SaveJsonUtils.h"
#include "engine/io/Storage.h"

namespace {

// Gives every field a value of its own, far from its start value, and every list one element.
struct Filler {
    int count = 1;

    // A list or shared pointer first gets one fresh element, which is then filled in its turn. The
    // std::ref matters: for_each would otherwise count in a copy, and numbers would repeat later.
    // Integers are counted down from the type's maximum, so an int32_t filled first gets
    // 2147483645.
    template <class T>
    void operator()(T& value) {
        if constexpr (Record<T>) EachField(value, [&](std::string_view, auto& member) { (*this)(member); });
        else if constexpr (kIsShared<T>) (*this)(*(value = std::make_shared<typename T::element_type>()));
        else if constexpr (kIsList<T>) (*this)((value = T(1)).front());
        else if constexpr (kIsArray<T>) std::ranges::for_each(value, std::ref(*this));
        else if constexpr (std::is_same_v<T, bool>) value = !value;
        else if constexpr (std::is_same_v<T, std::string>) value = "\"값\" " + std::to_string(++count);
        else if constexpr (std::is_same_v<T, RawJson>) value = {"{\"값\":" + std::to_string(++count) + "}"};
        else if constexpr (std::is_same_v<T, DateTime>) value = DateTime(2026, 1, 5).AddSeconds(++count + 0.125);
        else if constexpr (std::is_floating_point_v<T>) value = T(++count) + T(0.1);
        else if constexpr (std::is_enum_v<T>) value = T(++count);
        else value = std::numeric_limits<T>::max() - T(++count);
    }
};

KZ::PlayerData FullRecord() {
    KZ::PlayerData record;
    Filler()(record);
    return record;
}

// Where the first value stands that is lost or changed.
std::string FirstLoss(const JsonValue& was, const JsonValue& is, const std::string& path) {
    const bool isList = was.Json().starts_with('[');
    if (!was.IsObject() && !isList) return was.Json() == is.Json() ? "" : path;
    // An object may have gained members without a complaint here; the call with the sides swapped
    // finds those.
    if (is.IsObject() != was.IsObject() || (isList && is.Size() != was.Size())) return path;
    for (size_t i = 0; i < was.Size(); ++i) {
        const std::string part = path + "." + (isList ? std::to_string(i) : std::string(was.KeyAt(i)));
        // Members are matched by name, so a changed order is no loss; the index reaches the size
        // when the name is gone.
        size_t at = isList ? i : 0;
        while (!isList && at < is.Size() && is.KeyAt(at) != was.KeyAt(i)) ++at;
        if (at == is.Size()) return part;
        const auto valueOf = [isList](const JsonValue& whole, size_t index) {
            return isList ? whole.At(index) : whole.MemberAt(index);
        };
        if (std::string loss = FirstLoss(valueOf(was, i), valueOf(is, at), part); !loss.empty()) return loss;
    }
    return "";
}

}  // namespace

TEST(SavedRecord, EveryFieldComesBackAsItWasWritten) {
    const KZ::PlayerData record = FullRecord();
    const std::string text = SaveJsonUtils::SerializeObject(record);
    const auto read = SaveJsonUtils::DeserializeObject<KZ::PlayerData>(text);
    EXPECT_TRUE(*read == record);
    EXPECT_EQ(SaveJsonUtils::SerializeObject(*read), text);
}

// The names are the format, misspelt ones too: a renamed member would lose its value in every player's save.
TEST(SavedRecord, ASaveOfTheReleasedFormatLosesNothing) {
    const std::string released = Files::Read("tests/data/full_record.json").value();
    const auto read = SaveJsonUtils::DeserializeObject<KZ::PlayerData>(released);
    const JsonText was(released), is(SaveJsonUtils::SerializeObject(*read));
    EXPECT_EQ(FirstLoss(was.Root(), is.Root(), "the record"), "");
    EXPECT_EQ(FirstLoss(is.Root(), was.Root(), "the record"), "") << "add it to tests/data/full_record.json";
}
