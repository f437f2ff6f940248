#include "engine/base/Text.h"

#include <cxxabi.h>

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <memory>
#include <stdexcept>

std::string_view Trim(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r\n");
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (size_t at = 0; !text.empty() && at <= text.size();) {
        const size_t end = std::min(text.find(separator, at), text.size());
        parts.push_back(Trim(text.substr(at, end - at)));
        at = end + 1;
    }
    return parts;
}

template <class T>
static void ParseNumber(std::string_view text, T& value) {
    text = Trim(text);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::invalid_argument("'" + std::string(text) + "' is no such number");
}

void Parse(std::string_view text, int64_t& value) { ParseNumber(text, value); }
void Parse(std::string_view text, uint64_t& value) { ParseNumber(text, value); }
void Parse(std::string_view text, double& value) { ParseNumber(text, value); }
void Parse(std::string_view text, float& value) { ParseNumber(text, value); }

void Parse(std::string_view text, bool& value) {
    value = text == "true" || text == "TRUE" || text == "1";
    if (!value && text != "false" && text != "FALSE" && text != "0")
        throw std::invalid_argument("'" + std::string(text) + "' is neither true nor false");
}

std::string TypeName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    return name ? name.get() : type.name();
}

std::string ToLower(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return lower;
}

void ThrowWithin(std::string_view place, const std::exception& error) {
    throw std::invalid_argument(std::string(place) + ": " + error.what());
}
