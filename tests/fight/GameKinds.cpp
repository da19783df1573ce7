#include "fight/GameKinds.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/MasterData.h"
#include "platform/object/Scenes.h"
#include "platform/text/Split.h"
#include "server/DataFolder.h"
#include "server/tables/Downloads.h"
#include "server/tables/GameData.h"
#include "skills/SkillManager.h"

GameKinds::GameKinds() {
    static const Server::Downloads texts =
        MakeDownloads(Server::ReadGameData(Server::DataFolder()), Server::Language::English);
    MonsterBaseDatasCommon::GetInstance().UpdateMonstersBaseDataJson(Split(std::string(texts.monsters), "@"));
    EnemyBaseDatasCommon::GetInstance().UpdateEnemiesBaseDataJson(Split(std::string(texts.heroes), "@"));
    SkillCommon::GetInstance().UpdateSkillData(Split(std::string(texts.skills), "@"));
    SceneObject& managers = Scenes::PersistentRoot().AddChild("GameKinds");
    managers.Add<BaseDataLoadingHandler>();
    managers.Add<SkillManager>().LoadSkillInfo();
}

GameKinds::~GameKinds() {
    MonsterBaseDatasCommon::GetInstance().BaseDataJson_Monsters = {};
    EnemyBaseDatasCommon::GetInstance().BaseDataJson_Enemies = {};
    SkillCommon::GetInstance().skill_content = {};
}

const BaseData& GameKinds::Monster(int number) const {
    return *BaseDataLoadingHandler::Instance()->GetMonsterBaseData(number);
}

const BaseData& GameKinds::Hero(int number) const {
    return *BaseDataLoadingHandler::Instance()->GetEnemyBaseData(number);
}
