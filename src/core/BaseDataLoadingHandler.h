#pragma once

#include <memory>
#include <vector>

#include "core/SingletonTool.h"
#include "core/records/BaseData.h"

/// The master records of all monster and hero kinds. Everybody shares them: a change is seen by all.
class BaseDataLoadingHandler : public SingletonTool<BaseDataLoadingHandler> {
public:
    std::vector<std::shared_ptr<BaseData>> MonsterBaseDatas;
    std::vector<std::shared_ptr<BaseData>> EnemyBaseDatas;

    void OnCreate() override;

    /// Reads both lists anew; a record that can't be read is left out.
    void LoadBaseDatasFromLocal();

    /// A number without a record gives a new default record, never none.
    std::shared_ptr<BaseData> GetMonsterBaseData(int monsterNo) const;
    std::shared_ptr<BaseData> GetEnemyBaseData(int enemyNo) const;
};
