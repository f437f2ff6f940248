// The automatic upgrade of equipment, pets and cards: a piece rises by consuming three like it. A feature says what is
// alike and what rising and being consumed do, and runs one pass for each grade, from the lowest up.
#pragma once

#include <algorithm>
#include <functional>
#include <vector>

inline constexpr size_t kUpgradeMaterials = 3;

// `Item` is a pointer of some kind: equal ones are the same piece.
template <class Item>
class LikeUpgrade {
public:
    struct Rules {
        std::function<bool(const Item& target, const Item& other)> mayConsume;
        std::function<void(const Item&)> raise, consume;
        bool risesAgain = false;  // a raised piece goes to the end of its pass, where it would leave it
        bool listsOnce = false;   // a piece that rose twice is one result, at the place of its first rise
    };

    explicit LikeUpgrade(Rules itsRules) : rules(std::move(itsRules)) {}

    // The first candidate takes the first three that it may consume, or drops out; and so on, while four are left.
    void Pass(std::vector<Item> candidates) {
        while (candidates.size() > kUpgradeMaterials) {
            const Item target = candidates.front();
            candidates.erase(candidates.begin());
            const std::vector<Item> materials = MaterialsFor(target, candidates);
            if (materials.size() < kUpgradeMaterials) continue;
            Upgrade(target, materials);
            for (const Item& material : materials) std::erase(candidates, material);
            if (rules.risesAgain) candidates.push_back(target);
        }
    }

    int Upgrades() const { return upgrades; }
    bool WasRaised(const Item& item) const { return std::ranges::find(raised, item) != raised.end(); }

    // What the reward window shows: the pieces that rose and still exist, the latest first.
    std::vector<Item> Results() const {
        constexpr size_t kMostShown = 20;
        return {raised.rbegin(), raised.rbegin() + std::ptrdiff_t(std::min(raised.size(), kMostShown))};
    }

private:
    std::vector<Item> MaterialsFor(const Item& target, const std::vector<Item>& others) const {
        std::vector<Item> materials;
        for (const Item& other : others)
            if (materials.size() < kUpgradeMaterials && rules.mayConsume(target, other)) materials.push_back(other);
        return materials;
    }

    void Upgrade(const Item& target, const std::vector<Item>& materials) {
        rules.raise(target);
        upgrades++;
        if (!rules.listsOnce || !WasRaised(target)) raised.push_back(target);
        for (const Item& material : materials) {
            std::erase(raised, material);
            rules.consume(material);
        }
    }

    Rules rules;
    std::vector<Item> raised;
    int upgrades = 0;
};
