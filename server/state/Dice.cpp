#include "server/state/Dice.h"

#include <random>

#include "server/tables/GameData.h"

namespace Server {

namespace {

std::mt19937& Engine() {
    thread_local std::mt19937 engine{std::random_device{}()};
    return engine;
}

}  // namespace

int Dice::Below(int count) {
    return std::uniform_int_distribution(0, count - 1)(Engine());
}

double Dice::Share() {
    return std::uniform_real_distribution(0.0, 1.0)(Engine());
}

int Dice::Personality(const GameData& data) {
    return std::next(data.hammerSkills.begin(), Below(static_cast<int>(data.hammerSkills.size())))->second;
}

}  // namespace Server
