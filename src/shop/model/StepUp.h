// The step-up package: five products that are bought in their order. Steps are counted from 1.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

struct RewardData;

namespace StepUp {

inline constexpr int32_t kSteps = 5;
inline constexpr float kDiscount = 0.8f;

int32_t ProductId(int32_t step);
int32_t Next();  // beyond the last once all are bought
inline bool CanPurchase(int32_t step) { return step == Next(); }
inline bool IsAlreadyPurchased(int32_t step) { return step < Next(); }
std::string KindKey(const RewardData& reward);  // the text that names a piece's kind; empty for other rewards

// Notes the chosen kind of gear for the grant. False: the step is not the next, and a toast has said so.
bool PrepareToBuy(int32_t step, std::optional<int32_t> choice);

}  // namespace StepUp
