// One list of members drives everything that goes by name:
//
//     struct PetQuest : PetQuestBase {
//         int id = 0;
//         std::optional<std::string> startTime;
//         FIELDS_OF(PetQuestBase, id, startTime)
//     };
//
// ToJson, FromJson, ReadTable, NumberOf, EachField and == then work for the record.
// Records stand at namespace scope and are made without arguments. A big one follows its definition with
// `extern template const RecordType& RecordOf<Big>();` and has the same line without `extern` in one source file, or
// every file that uses it compiles all its members' code again.
#pragma once

#include <algorithm>
#include <array>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

// (The underscores keep the macro's own names apart from the members'.)
#define FIELDS(...)                                     \
    template <class List_>                              \
    void ListFields(List_& list_) {                     \
        list_(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }
#define FIELDS_OF(Base, ...)                            \
    template <class List_>                              \
    void ListFields(List_& list_) {                     \
        Base::ListFields(list_);                        \
        list_(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }
// After FIELDS: members that only records of an older form hold. They are read, but no longer written or compared.
#define OLD_FIELDS(...)                   \
    template <class List_>                \
    void ListOldFields(List_& list_) {    \
        list_(#__VA_ARGS__, __VA_ARGS__); \
    }

// What can be done with a value of one C++ type, known only by its address. Made once per type, not per record.
struct FieldType {
    void (*write)(JsonWriter& out, const void* value);
    void (*read)(JsonValue in, void* value);
    void (*parse)(std::string_view text, void* value);
    bool (*equal)(const void* a, const void* b);
    double (*number)(const void* value) = nullptr;  // null: no number
};

struct Field {
    std::string_view name;
    size_t offset;
    const FieldType* type;
};

// The fields of one record, in the order listed, those of its base first.
class RecordType {
public:
    explicit RecordType(void (*list)(RecordType&));
    ~RecordType();

    const Field* Find(std::string_view name) const;    // null: no such field
    const Field& Number(std::string_view name) const;  // throws: no such field, or no number

    void Write(JsonWriter& out, const void* record) const;
    void Read(JsonValue in, void* record) const;  // unknown names are skipped, missing ones keep their value
    bool Equal(const void* a, const void* b) const;
    std::string ToJson(const void* record) const;
    void FromJson(std::string_view text, void* record) const;

    // The call that FIELDS makes.
    template <class... T>
    void operator()(const char* names, T&... members);

    std::vector<Field> fields;
    size_t written = 0;            // how many of them are written; the others are old ones
    const void* sample = nullptr;  // the record whose members are being listed

private:
    struct Member {
        const void* address;
        const FieldType* type;
    };
    void Add(const char* names, const Member* members, size_t count);
    std::span<const Field> Written() const { return {fields.data(), written}; }
    std::vector<uint32_t> byName;  // positions in `fields`, sorted
};

template <class T>
concept Record = requires(T& record, RecordType& type) { record.ListFields(type); };

template <class T>
const RecordType& RecordOf() {
    static const RecordType type([](RecordType& made) {
        T sample;
        made.sample = &sample;
        sample.ListFields(made);
        made.written = made.fields.size();
        if constexpr (requires { sample.ListOldFields(made); }) sample.ListOldFields(made);
    });
    return type;
}

template <Record T>
std::string ToJson(const T& record) {
    return RecordOf<T>().ToJson(&record);
}

template <Record T>
void FromJson(std::string_view text, T& record) {
    RecordOf<T>().FromJson(text, &record);
}

template <Record T>
double NumberOf(const T& record, std::string_view name) {
    const Field& field = RecordOf<T>().Number(name);
    return field.type->number(reinterpret_cast<const char*>(&record) + field.offset);
}

template <Record T>
bool operator==(const T& a, const T& b) {
    return RecordOf<T>().Equal(&a, &b);
}

// Calls visit(name, member) for each field, with the member's own type.
template <Record T, class F>
void EachField(T& record, F&& visit) {
    const Field* field = RecordOf<T>().fields.data();
    auto list = [&](const char*, auto&... members) {
        [[maybe_unused]] const int order[] = {0,
                                              (visit((field++)->name, members), 0)...};  // a fold ends at 256 members
    };
    record.ListFields(list);
}

template <Record T, class F>
void EachField(const T& record, F&& visit) {
    EachField(const_cast<T&>(record), [&](std::string_view name, const auto& member) { visit(name, member); });
}

template <Record T>
bool AllTextsFilled(const T& record) {
    bool filled = true;
    EachField(record, [&]<class Member>(std::string_view, const Member& member) {
        if constexpr (std::is_same_v<Member, std::string>) filled = filled && !member.empty();
    });
    return filled;
}

// A table: first line the field names, then a record a line. Unknown columns throw; an empty cell leaves its field as
// it is.
class TableText {
public:
    explicit TableText(std::string_view csv);
    std::vector<std::vector<std::string>> lines;
    std::vector<const Field*> Columns(const RecordType& type) const;
    void Read(std::span<const Field* const> columns, size_t line, void* record) const;
};

template <Record T>
std::vector<T> ReadTable(std::string_view csv) {
    const TableText table(csv);
    std::vector<T> rows(table.lines.empty() ? 0 : table.lines.size() - 1);
    const auto columns = table.Columns(RecordOf<T>());
    for (size_t i = 0; i < rows.size(); i++) table.Read(columns, i + 1, &rows[i]);
    return rows;
}

// ---- Values by type. A type of one's own needs a Parse(std::string_view, T&) beside it to stand in a table or
// template, and a SavedText(const T&) to stand in JSON.

template <class T>
inline constexpr bool kIsOptional = false;
template <class T>
inline constexpr bool kIsOptional<std::optional<T>> = true;
template <class T>
concept WholeNumber = std::is_integral_v<T> && !std::is_same_v<T, bool>;
template <class T>
concept MapLike = requires { typename T::mapped_type; };
template <class T>
inline constexpr bool kIsList = false;
template <class T>
inline constexpr bool kIsList<std::vector<T>> = true;
template <class T>
inline constexpr bool kIsArray = false;  // of a fixed length
template <class T, size_t N>
inline constexpr bool kIsArray<std::array<T, N>> = true;
template <class T>
inline constexpr bool kIsShared = false;  // a record that others may go on holding after it left its list
template <class T>
inline constexpr bool kIsShared<std::shared_ptr<T>> = true;
template <class T>
inline constexpr bool kIsParsedList = false;  // a cell holds no records
template <class T>
inline constexpr bool kIsParsedList<std::vector<T>> =
    (!Record<T> && !kIsShared<T>) || requires(std::string_view text, T& value) { Parse(text, value); };
template <class T>
concept SavedAsText = requires(const T& value) { SavedText(value); };

template <WholeNumber T>
using Widest = std::conditional_t<std::is_unsigned_v<T>, uint64_t, int64_t>;

template <WholeNumber T, class From>
T Fit(From wide) {
    if (wide < std::numeric_limits<T>::min() || wide > std::numeric_limits<T>::max())
        throw std::out_of_range("the number is too large");
    return static_cast<T>(wide);
}

template <class T, class F>
void SetElement(std::vector<T>& list, size_t i, F&& set) {
    if constexpr (std::is_same_v<T, bool>) {  // its elements have no address
        bool element;
        set(element);
        list[i] = element;
    } else {
        set(list[i]);
    }
}

template <class T>
void ParseValue(std::string_view text, T& value) {
    if constexpr (WholeNumber<T>) {
        Widest<T> wide;
        Parse(text, wide);
        value = Fit<T>(wide);
    } else if constexpr (std::is_enum_v<T>) {
        if constexpr (NamedEnum<T>)
            if (const auto named = FromName<T>(text)) return void(value = *named);
        int number;
        ParseValue(text, number);
        value = static_cast<T>(number);
    } else if constexpr (kIsOptional<T>) {
        value.reset();
        if (!text.empty()) ParseValue(text, value.emplace());
    } else if constexpr (kIsParsedList<T>) {
        const auto parts = Split(text, '|');
        value = T(parts.size());
        for (size_t i = 0; i < parts.size(); i++)
            SetElement(value, i, [&](auto& element) { ParseValue(parts[i], element); });
    } else if constexpr (requires { Parse(text, value); }) {
        Parse(text, value);
    } else {
        throw std::invalid_argument("a value of this type cannot be read from a text");
    }
}

template <class T>
void WriteValue(JsonWriter& out, const T& value) {
    if constexpr (Record<T>) {
        RecordOf<T>().Write(out, &value);
    } else if constexpr (WholeNumber<T>) {
        out.Value(static_cast<Widest<T>>(value));
    } else if constexpr (std::is_enum_v<T>) {
        out.Value(static_cast<int64_t>(value));
    } else if constexpr (kIsOptional<T>) {
        value ? WriteValue(out, *value) : out.Null();
    } else if constexpr (MapLike<T>) {
        out.StartObject();
        for (const auto& [key, element] : value) {
            if constexpr (std::is_same_v<typename T::key_type, std::string>) out.Key(key);
            else out.Key(std::to_string(static_cast<int64_t>(key)));
            WriteValue(out, element);
        }
        out.EndObject();
    } else if constexpr (kIsShared<T>) {
        value ? WriteValue(out, *value) : out.Null();
    } else if constexpr (kIsList<T> || kIsArray<T>) {
        out.StartArray();
        for (const typename T::value_type& element : value) WriteValue(out, element);
        out.EndArray();
    } else if constexpr (SavedAsText<T>) {
        out.Value(std::string_view(SavedText(value)));
    } else {
        out.Value(value);
    }
}

// A null is an empty text or list; for a record it changes nothing. A list of shared records has no empty places.
template <class T>
void ReadValue(JsonValue in, T& value) {
    if constexpr (Record<T>) {
        if (!in.IsNull()) RecordOf<T>().Read(in, &value);
    } else if constexpr (WholeNumber<T>) {
        Widest<T> wide;
        in.Get(wide);
        value = Fit<T>(wide);
    } else if constexpr (std::is_enum_v<T>) {
        int64_t wide;
        in.Get(wide);
        value = static_cast<T>(Fit<int>(wide));
    } else if constexpr (std::is_same_v<T, float>) {
        double wide;
        in.Get(wide);
        value = static_cast<float>(wide);
    } else if constexpr (kIsOptional<T>) {
        value.reset();
        if (!in.IsNull()) ReadValue(in, value.emplace());
    } else if constexpr (MapLike<T>) {
        value.clear();
        for (size_t i = 0, count = in.Size(); i < count; i++) {
            in.ReadPart([&] {
                typename T::key_type key;
                ParseValue(in.KeyAt(i), key);
                ReadValue(in.MemberAt(i), value[key]);
            });
        }
    } else if constexpr (kIsList<T>) {
        value = T(in.Size());
        for (size_t i = 0; i < value.size(); i++)
            in.ReadPart([&] { SetElement(value, i, [&](auto& element) { ReadValue(in.At(i), element); }); });
        if constexpr (kIsShared<typename T::value_type>) std::erase(value, nullptr);
    } else if constexpr (kIsArray<T>) {
        for (size_t i = 0; i < std::min(value.size(), in.Size()); i++)
            in.ReadPart([&] { ReadValue(in.At(i), value[i]); });
    } else if constexpr (kIsShared<T>) {
        value.reset();
        if (in.IsNull()) return;
        auto made = std::make_shared<typename T::element_type>();
        ReadValue(in, *made);
        value = std::move(made);
    } else if constexpr (SavedAsText<T>) {
        std::string text;
        in.Get(text);
        Parse(text, value);
    } else {
        in.Get(value);
    }
}

// Records that are held by pointers are equal when what they hold is.
template <class T>
bool EqualValues(const T& a, const T& b) {
    if constexpr (kIsShared<T>) {
        return a && b ? EqualValues(*a, *b) : a == b;
    } else if constexpr (kIsOptional<T>) {
        return a && b ? EqualValues(*a, *b) : a.has_value() == b.has_value();
    } else if constexpr (MapLike<T>) {
        return a.size() == b.size() && std::equal(a.begin(), a.end(), b.begin(), [](const auto& x, const auto& y) {
                   return x.first == y.first && EqualValues(x.second, y.second);
               });
    } else if constexpr (kIsList<T> || kIsArray<T>) {
        return std::equal(
            a.begin(), a.end(), b.begin(), b.end(),
            [](const typename T::value_type& x, const typename T::value_type& y) { return EqualValues(x, y); });
    } else {
        return a == b;
    }
}

template <class T>
const FieldType* FieldTypeOf() {
    static constexpr FieldType kType = [] {
        FieldType type{[](JsonWriter& out, const void* value) { WriteValue(out, *static_cast<const T*>(value)); },
                       [](JsonValue in, void* value) { ReadValue(in, *static_cast<T*>(value)); },
                       [](std::string_view text, void* value) { ParseValue(text, *static_cast<T*>(value)); },
                       [](const void* a, const void* b) {
                           return EqualValues(*static_cast<const T*>(a), *static_cast<const T*>(b));
                       }};
        if constexpr (std::is_arithmetic_v<T>)
            type.number = [](const void* value) { return static_cast<double>(*static_cast<const T*>(value)); };
        return type;
    }();
    return &kType;
}

template <class... T>
void RecordType::operator()(const char* names, T&... members) {
    const Member list[] = {{&members, FieldTypeOf<T>()}..., {}};
    Add(names, list, sizeof...(T));
}

// The code of the usual members is compiled once, in Fields.cpp.
#define USUAL_FIELD_TYPES(each)                                                                      \
    each(bool) each(int32_t) each(int64_t) each(uint64_t) each(float) each(double) each(std::string) \
        each(std::optional<std::string>) each(std::vector<int32_t>) each(std::vector<int64_t>)       \
            each(std::vector<std::string>)
#define DECLARE_FIELD_TYPE(T)                          \
    extern template const FieldType* FieldTypeOf<T>(); \
    extern template void ParseValue(std::string_view, T&);
USUAL_FIELD_TYPES(DECLARE_FIELD_TYPE)
#undef DECLARE_FIELD_TYPE
