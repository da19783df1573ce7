#pragma once

#include <memory>

#include "core/records/MonsterItem.h"
#include "platform/draw/Text.h"

/// Counts down a monster's rest on its card.
class MonsterHealthPointAddCounter : public Component {
public:
    Ref<Text> ResurrectTimeText;

    void EnableResurrectTime(std::shared_ptr<MonsterItem> monster);

private:
    Routine Count(std::shared_ptr<MonsterItem> monster);
};
