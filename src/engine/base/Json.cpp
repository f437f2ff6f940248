#include "engine/base/Json.h"

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/writer.h>

#include <charconv>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "engine/base/Faults.h"
#include "engine/base/Text.h"

using rapidjson::Value;

struct JsonWriter::Impl {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer{buffer};
};

JsonWriter::JsonWriter() : impl(std::make_unique<Impl>()) {}
JsonWriter::~JsonWriter() = default;

void JsonWriter::Null() { impl->writer.Null(); }
void JsonWriter::Value(bool value) { impl->writer.Bool(value); }
void JsonWriter::Value(int64_t value) { impl->writer.Int64(value); }
void JsonWriter::Value(uint64_t value) { impl->writer.Uint64(value); }
void JsonWriter::Value(std::string_view value) { impl->writer.String(value.data(), unsigned(value.size())); }
void JsonWriter::Key(std::string_view name) { impl->writer.Key(name.data(), unsigned(name.size())); }
void JsonWriter::StartObject() { impl->writer.StartObject(); }
void JsonWriter::EndObject() { impl->writer.EndObject(); }
void JsonWriter::StartArray() { impl->writer.StartArray(); }
void JsonWriter::EndArray() { impl->writer.EndArray(); }

void JsonWriter::Value(double value) {
    if (!std::isfinite(value)) Faults::Log("JSON: a number that is not finite is written as 0");
    impl->writer.Double(std::isfinite(value) ? value : 0);
}

void JsonWriter::Value(float value) {  // the shortest text that reads back as this float: 0.1, not 0.10000000149
    if (!std::isfinite(value)) return Value(double(value));
    char text[32];
    const auto end = std::to_chars(text, text + sizeof text, value).ptr;
    impl->writer.RawValue(text, size_t(end - text), rapidjson::kNumberType);
}

void JsonWriter::Value(const RawJson& value) {
    if (value.text.empty()) return Null();
    impl->writer.RawValue(value.text.data(), value.text.size(), rapidjson::kObjectType);
}

std::string_view JsonWriter::Text() const { return {impl->buffer.GetString(), impl->buffer.GetSize()}; }

static const Value& Of(const void* value) { return *static_cast<const Value*>(value); }

static void Need(bool condition, const char* what) {
    if (!condition) throw std::invalid_argument(what);
}

bool JsonValue::IsNull() const { return Of(value).IsNull(); }
bool JsonValue::IsObject() const { return Of(value).IsObject(); }
bool JsonValue::IsText() const { return Of(value).IsString(); }

void JsonValue::NoteSkipped(const char* what) const { tolerant->skipped.emplace_back(what); }

static std::string_view TextOf(const Value& value) { return {value.GetString(), value.GetStringLength()}; }

// `end` is the first number that is too large for the type.
template <class T>
static bool GetWhole(const Value& value, double end, T& out) {
    if (value.IsString()) return Parse(TextOf(value), out), true;
    if (!value.IsDouble()) return false;
    const double number = value.GetDouble();
    const bool fits = number == std::floor(number) && number >= double(std::numeric_limits<T>::min()) && number < end;
    if (fits) out = T(number);
    return fits;
}

void JsonValue::Get(bool& out) const {
    if (Of(value).IsInt()) return void(out = Of(value).GetInt() != 0);
    Need(Of(value).IsBool(), "true or false expected");
    out = Of(value).GetBool();
}

void JsonValue::Get(int64_t& out) const {
    if (Of(value).IsInt64()) out = Of(value).GetInt64();
    else Need(GetWhole(Of(value), 0x1p63, out), "a whole number expected");
}

void JsonValue::Get(uint64_t& out) const {
    if (Of(value).IsUint64()) out = Of(value).GetUint64();
    else Need(GetWhole(Of(value), 0x1p64, out), "a whole number from 0 expected");
}

void JsonValue::Get(double& out) const {
    if (Of(value).IsString()) return Parse(TextOf(Of(value)), out);
    Need(Of(value).IsNumber(), "a number expected");
    out = Of(value).GetDouble();
}

void JsonValue::Get(std::string& out) const {
    if (IsNull()) return out.clear();
    Need(Of(value).IsString(), "a text expected");
    out = TextOf(Of(value));
}

void JsonValue::Get(RawJson& out) const { out.text = Json(); }

// Writing a parsed value is recursive, so a hostile text must not choose the depth.
struct ShallowWriter : rapidjson::Writer<rapidjson::StringBuffer> {
    using Writer::Writer;
    bool StartObject() { return MayNest() && Writer::StartObject(); }
    bool StartArray() { return MayNest() && Writer::StartArray(); }
    bool MayNest() const { return level_stack_.GetSize() < 64 * sizeof(Level); }
};

std::string JsonValue::Json() const {
    rapidjson::StringBuffer buffer;
    ShallowWriter writer(buffer);
    Need(Of(value).Accept(writer), "nested too deeply");
    return {buffer.GetString(), buffer.GetSize()};
}

size_t JsonValue::Size() const {
    if (IsNull()) return 0;
    Need(Of(value).IsArray() || Of(value).IsObject(), "a list or record expected");
    return Of(value).IsArray() ? Of(value).Size() : Of(value).MemberCount();
}

JsonValue JsonValue::At(size_t index) const {
    Need(Of(value).IsArray(), "a list expected");
    return JsonValue(&Of(value)[unsigned(index)], tolerant);
}

std::string_view JsonValue::KeyAt(size_t index) const {
    Need(Of(value).IsObject(), "a record expected");
    return TextOf((Of(value).MemberBegin() + ptrdiff_t(index))->name);
}

JsonValue JsonValue::MemberAt(size_t index) const {
    return JsonValue(&(Of(value).MemberBegin() + ptrdiff_t(index))->value, tolerant);
}

// We read the numbers ourselves. The library's quick way changes one double in seven, and its exact way crashes on
// texts like 0e100.
struct ExactDocument : rapidjson::Document {
    bool RawNumber(const char* text, rapidjson::SizeType length, bool) {
        const auto reads = [&](auto& number) {
            const auto [end, error] = std::from_chars(text, text + length, number);
            return error == std::errc() && end == text + length;
        };
        if (int64_t whole; reads(whole)) return Int64(whole);
        if (uint64_t large; reads(large)) return Uint64(large);
        double real;
        return reads(real) && Double(real);
    }
};

struct JsonText::Impl {
    std::string text;  // parsed in place: strings point into it
    ExactDocument document;
};

JsonText::JsonText(std::string_view text) : impl(std::make_unique<Impl>()) {
    using namespace rapidjson;
    if (const size_t at = text.find('\0'); at != text.npos)  // the reader would take it for the end
        throw std::invalid_argument("A NUL byte at " + std::to_string(at));
    impl->text = text;
    InsituStringStream stream(impl->text.data());
    ParseResult result;
    auto parse = [&](Document&) {  // without the iterative flag deep nesting overflows the stack
        result =
            Reader().Parse<kParseInsituFlag | kParseIterativeFlag | kParseNumbersAsStringsFlag>(stream, impl->document);
        return !result.IsError();
    };
    impl->document.Populate(parse);
    if (result.IsError())
        throw std::invalid_argument(std::string(GetParseError_En(result.Code())) + " at " +
                                    std::to_string(result.Offset()));
}

JsonText::~JsonText() = default;
JsonValue JsonText::Root() const { return JsonValue(static_cast<const Value*>(&impl->document), nullptr); }
JsonValue JsonText::TolerantRoot() { return JsonValue(static_cast<const Value*>(&impl->document), this); }

void JsonText::Unwrap(std::string_view member) {
    const Value name(rapidjson::StringRef(member.data(), member.size()));
    std::vector<Value*> open{&impl->document};
    while (!open.empty()) {
        Value& value = *open.back();
        open.pop_back();
        while (value.IsObject() && value.HasMember(name)) {
            Value inner = std::move(value[name]);
            value = std::move(inner);
        }
        if (value.IsObject())
            for (auto& part : value.GetObject()) open.push_back(&part.value);
        else if (value.IsArray())
            for (Value& part : value.GetArray()) open.push_back(&part);
    }
}
