#include "engine/base/Fields.h"

#include <algorithm>
#include <numeric>
#include <utility>

#define DEFINE_FIELD_TYPE(T)                    \
    template const FieldType* FieldTypeOf<T>(); \
    template void ParseValue(std::string_view, T&);
USUAL_FIELD_TYPES(DEFINE_FIELD_TYPE)

RecordType::RecordType(void (*list)(RecordType&)) {
    list(*this);
    sample = nullptr;
}

RecordType::~RecordType() = default;

std::string RecordType::ToJson(const void* record) const {
    JsonWriter out;
    Write(out, record);
    return std::string(out.Text());
}

void RecordType::FromJson(std::string_view text, void* record) const { Read(JsonText(text).Root(), record); }

void RecordType::Add(const char* names, const Member* members, size_t count) {
    const auto split = Split(names, ',');
    for (size_t i = 0; i < count; i++)
        fields.push_back({split[i],
                          size_t(static_cast<const char*>(members[i].address) - static_cast<const char*>(sample)),
                          members[i].type});
    byName.resize(fields.size());
    std::iota(byName.begin(), byName.end(), 0);
    std::ranges::sort(byName, {}, [this](uint32_t i) { return fields[i].name; });
}

const Field* RecordType::Find(std::string_view name) const {
    const auto found = std::ranges::lower_bound(byName, name, {}, [this](uint32_t i) { return fields[i].name; });
    return found != byName.end() && fields[*found].name == name ? &fields[*found] : nullptr;
}

const Field& RecordType::Number(std::string_view name) const {
    const Field* field = Find(name);
    if (!field || !field->type->number) throw std::out_of_range("no number is named '" + std::string(name) + "'");
    return *field;
}

void RecordType::Write(JsonWriter& out, const void* record) const {
    out.StartObject();
    for (const Field& field : Written()) {
        out.Key(field.name);
        field.type->write(out, static_cast<const char*>(record) + field.offset);
    }
    out.EndObject();
}

void RecordType::Read(JsonValue in, void* record) const {
    size_t next = 0;  // what we wrote ourselves comes in order: no search
    for (size_t i = 0, count = in.Size(); i < count; i++) {
        const std::string_view name = in.KeyAt(i);
        const Field* field = next < fields.size() && fields[next].name == name ? &fields[next] : Find(name);
        if (!field) continue;
        next = size_t(field - fields.data()) + 1;
        in.ReadPart([&] {
            Within(name, [&] { field->type->read(in.MemberAt(i), static_cast<char*>(record) + field->offset); });
        });
    }
}

bool RecordType::Equal(const void* a, const void* b) const {
    return std::ranges::all_of(Written(), [=](const Field& field) {
        return field.type->equal(static_cast<const char*>(a) + field.offset,
                                 static_cast<const char*>(b) + field.offset);
    });
}

TableText::TableText(std::string_view csv) {
    std::vector<std::string> line(1);
    bool quoted = false;
    for (size_t i = 0; i < csv.size(); i++) {
        const char c = csv[i];
        if (quoted && c == '"' && i + 1 < csv.size() && csv[i + 1] == '"') line.back() += csv[i++];
        else if (c == '"') quoted = !quoted;
        else if (quoted || (c != ',' && c != '\n' && c != '\r')) line.back() += c;
        else if (c == ',') line.emplace_back();
        else if (c == '\n') lines.push_back(std::exchange(line, std::vector<std::string>(1)));
    }
    if (quoted) throw std::invalid_argument("line " + std::to_string(lines.size() + 1) + ": a quote is never closed");
    if (line.size() > 1 || !line[0].empty()) lines.push_back(std::move(line));
}

std::vector<const Field*> TableText::Columns(const RecordType& type) const {
    std::vector<const Field*> columns;
    if (lines.empty()) return columns;
    for (const std::string& name : lines[0]) {
        columns.push_back(type.Find(name));
        if (!columns.back()) throw std::invalid_argument("no field for the column '" + name + "'");
    }
    return columns;
}

void TableText::Read(std::span<const Field* const> columns, size_t line, void* record) const {
    const auto& cells = lines[line];
    Within("line " + std::to_string(line + 1), [&] {
        if (cells.size() != columns.size()) throw std::invalid_argument("not as many cells as columns");
        for (size_t i = 0; i < cells.size(); i++) {
            const Field& field = *columns[i];
            if (cells[i].empty()) continue;
            Within(field.name, [&] { field.type->parse(cells[i], static_cast<char*>(record) + field.offset); });
        }
    });
}
