#include "platform/object/Ref.h"

Referable::Referable() {
    if (freeSlots.empty()) {
        slot = static_cast<std::uint32_t>(generations.size());
        generations.push_back(1);
    } else {
        slot = freeSlots.back();
        freeSlots.pop_back();
    }
    generation = generations[slot];
}

Referable::~Referable() {
    MarkGone();
    freeSlots.push_back(slot);
}

void Referable::MarkGone() {
    if (!IsGone()) ++generations[slot];
}
