// Texts that count from one number to another. The tween belongs to the text's node, and runs in game time unless the
// caller says otherwise: `TweenEx::DOTextLong(power, 100, 250, 0.3).Real()`.
#pragma once

#include <algorithm>
#include <cmath>

#include "core/NumberText.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Tween.h"

namespace TweenEx {

template <class Number>
struct Counter {
    // `convertor` writes a number; without one it has commas from 1,000 on.
    Tween& operator()(Text* text, Number from, Number to, double seconds,
                      std::function<std::string(Number)> convertor = nullptr) const {
        return Progress(text->node, seconds, [=](double share) {
            const Number value = Between(from, to, std::clamp(share, 0.0, 1.0));
            text->text = convertor ? convertor(value) : NumberText(value, ",");
        });
    }

private:
    // Balances have more digits than a double holds.
    static Number Between(long double from, long double to, double share) {
        const long double value = share == 1 ? to : from + (to - from) * share;
        return Number(std::is_integral_v<Number> ? std::round(value) : value);
    }
};

inline constexpr Counter<int32_t> DOTextInt;
inline constexpr Counter<int64_t> DOTextLong;
inline constexpr Counter<uint64_t> DOTextUInt;
inline constexpr Counter<float> DOTextFloat;
inline constexpr Counter<double> DOTextDouble;

}  // namespace TweenEx
