/*
 * Fills the client's stores with the server's game data, in the form of the texts that a download
 * would bring, so that benches fight with the game's real numbers. The constructor puts the texts
 * in place and then adds the handlers that work from them; the destructor empties the three stores
 * of text again. Stage and Trial need no object: they turn rows of the same data into a stage and
 * join the details of its heroes to the entries.
 */
#include "fight/GameKinds.h"

#include <fmt/format.h>

#include <stdexcept>

#include "core/BaseDataLoadingHandler.h"
#include "core/DataStorageHandler.h"
#include "core/MasterData.h"
#include "core/records/JsonConverter.h"
#include "core/records/TrialStage.h"
#include "platform/object/Scenes.h"
#include "platform/text/Split.h"
#include "server/DataFolder.h"
#include "server/tables/Downloads.h"
#include "server/tables/GameData.h"
#include "skills/SkillManager.h"
#include "stages/StageDetails.h"
#include "stages/StageText.h"

namespace {

const Server::GameData& Data() {
    // Read from the folder at the first call and then shared by everything here until the program
    // ends.
    static const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    return data;
}

void AttachHeroes(::Stage& stage, const Server::DetailRecords& details) {
    StageDetails::AttachHeroes(stage.SpawnEnemyInfos, StageDetails::ReadKinds(details.baseData),
                               JsonConverter::GetEnemyItemList(details.owned));
}

/// Without its record the handler makes one up, which nobody keeps.
const BaseData& Known(const std::shared_ptr<BaseData>& kind, int number) {
    // The made-up one has number 0, so the number asked for has to come along for the message.
    if (kind->No == 0) throw std::runtime_error(fmt::format("there is no kind {}", number));
    return *kind;
}

}  // namespace

GameKinds::GameKinds() {
    // Made once; a later GameKinds fills the stores again from the same texts.
    static const Server::Downloads texts = MakeDownloads(Data(), Server::Language::English);
    MonsterBaseDatasCommon::GetInstance().UpdateMonstersBaseDataJson(Split(std::string(texts.monsters), "@"));
    EnemyBaseDatasCommon::GetInstance().UpdateEnemiesBaseDataJson(Split(std::string(texts.heroes), "@"));
    SkillCommon::GetInstance().UpdateSkillData(Split(std::string(texts.skills), "@"));
    // Levels count from 1 and the values from 0, so the first value is that of level 1.
    for (const Server::ChallengeFactor& factor : Data().challengeFactors)
        for (std::size_t i = 0; i < factor.values.size(); ++i)
            DataStorageHandler::SetChallengeDifficulty(factor.attribute, static_cast<int>(i) + 1, factor.values[i]);
    // Under the persistent root, so that it stays when a test empties the ordinary scene between
    // two fights.
    SceneObject& managers = Scenes::PersistentRoot().AddChild("GameKinds");
    // Comes after the texts are in the stores, since the handlers have nothing to read before.
    managers.Add<BaseDataLoadingHandler>();
    managers.Add<SkillManager>().LoadSkillInfo();
}

GameKinds::~GameKinds() {
    MonsterBaseDatasCommon::GetInstance().BaseDataJson_Monsters = {};
    EnemyBaseDatasCommon::GetInstance().BaseDataJson_Enemies = {};
    SkillCommon::GetInstance().skill_content = {};
}

// Throws for an unknown number. The reference is good for as long as the handler keeps that kind.
const BaseData& GameKinds::Monster(int number) const {
    return Known(BaseDataLoadingHandler::Instance()->GetMonsterBaseData(number), number);
}

// Keeps the order and any repeats, as a team needs them; one unknown number throws and gives no
// list at all.
std::vector<const BaseData*> GameKinds::Monsters(const std::vector<int>& numbers) const {
    std::vector<const BaseData*> monsters;
    for (const int number : numbers) monsters.push_back(&Monster(number));
    return monsters;
}

const BaseData& GameKinds::Hero(int number) const {
    return Known(BaseDataLoadingHandler::Instance()->GetEnemyBaseData(number), number);
}

// Within this class the bare name Stage means this method, which is why the type is written with
// leading colons.
Stage GameKinds::Stage(StageType type, int number) {
    const Server::Stage* row = Data().FindStage(static_cast<int>(type), number);
    if (!row) throw std::runtime_error(fmt::format("there is no stage {}", number));
    ::Stage stage = StageText::ReadStage(Server::StageText(*row));
    std::vector<int> bosses;
    // Entries with detail number 0 are ordinary heroes, who need nothing more than the stage's own
    // text.
    for (const SpawnEnemyInfo& entry : stage.SpawnEnemyInfos)
        if (entry.EnemyDetailNo != 0) bosses.push_back(entry.EnemyDetailNo);
    if (bosses.empty()) return stage;
    AttachHeroes(stage, Server::HeroDetails(Data(), Server::Language::English, bosses));
    return stage;
}

Stage GameKinds::Trial(int day, int level) {
    const TrialStage trial = StageText::ReadTrialStage(Server::OrdealText(Data(), Data().ordeals.at({day, level})));
    ::Stage stage{.StageNo = level, .TimeLimit = trial.TimeLimit, .SpawnEnemyInfos = trial.SpawnEnemyInfos};
    // The details are asked for by day alone, whatever the level, and are joined in every case,
    // unlike in Stage.
    AttachHeroes(stage, Server::OrdealHeroDetails(Data(), Server::Language::English, day));
    return stage;
}
