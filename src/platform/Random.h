#pragma once

#include <cstdint>
#include <random>
#include <span>
#include <utility>

/// Random numbers. The same seed gives the same numbers on every machine.
class Random {
public:
    /// What rules draw from: a fight with the same seed is the same fight.
    static Random& Rules();
    /// What only looks draw from, so that they never change a fight.
    static Random& Looks();

    explicit Random(std::uint32_t seed) : engine(seed) {}
    void Seed(std::uint32_t seed) { engine.seed(seed); }

    /// From `low` to below `high`; `low` when there is nothing between.
    int Int(int low, int high);
    /// From `low` to `high`, both included.
    float Float(float low, float high);

    template <class Item>
    void Shuffle(std::span<Item> items) {
        for (std::size_t left = items.size(); left > 1; --left) {
            std::swap(items[left - 1], items[static_cast<std::size_t>(Int(0, static_cast<int>(left)))]);
        }
    }

private:
    std::mt19937 engine;
};
