/*
 * Turns a shard's item number back into its monster kind, so 5007 gives 7 if Kinds knows that
 * monster.
 */
#include "protocol/ItemNumbers.h"

#include "protocol/Kinds.h"

int ItemNumbers::MonsterOfShard(int item) {
    const int monster = item - kShards;
    return Kinds::Monsters().contains(monster) ? monster : 0;
}
