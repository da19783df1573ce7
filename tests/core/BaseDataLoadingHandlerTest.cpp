/*
 * Checks how BaseDataLoadingHandler serves the records that MonsterBaseDatasCommon holds, and that
 * one handler at a time is in charge. The common object outlives a scene, so the texts are put
 * there first and the handler is added afterwards.
 */
#include "core/BaseDataLoadingHandler.h"
#include "core/MasterData.h"
#include "platform/TestStage.h"

class BaseDataLoadingHandlerTest : public TestStage {
protected:
    // The common records are static and would otherwise turn up in the next test.
    ~BaseDataLoadingHandlerTest() override { MonsterBaseDatasCommon::GetInstance() = {}; }
};

TEST_F(BaseDataLoadingHandlerTest, EverybodySharesOneRecordOfAKind) {
    MonsterBaseDatasCommon::GetInstance().UpdateMonstersBaseDataJson(
        std::vector<std::string>{R"({"No":12,"Name":"old"})", "broken", R"({"No":12,"Name":"new"})"});
    auto& handler = NewObject().Add<BaseDataLoadingHandler>();
    // No frame has run since Add, so the records must be there at once. Three texts leave two
    // entries, and looking up the repeated number 12 finds the later one.
    EXPECT_EQ(handler.MonsterBaseDatas.size(), 2u);
    EXPECT_EQ(handler.GetMonsterBaseData(12)->Name, "new");
    // Written through one lookup and read through another: both must lead to the same object, not
    // to copies.
    handler.GetMonsterBaseData(12)->AttackRange = 9;
    EXPECT_EQ(handler.GetMonsterBaseData(12)->AttackRange, 9);
    // An unknown number gives a record with default values, recognisable by its No of 0, instead
    // of null.
    EXPECT_EQ(handler.GetMonsterBaseData(13)->MoveSpeed, 20);
    EXPECT_EQ(handler.GetMonsterBaseData(13)->No, 0);
}

TEST_F(BaseDataLoadingHandlerTest, ASecondManagerRemovesItsObjectAndTheFirstServesOn) {
    Ref<BaseDataLoadingHandler> first = &NewObject().Add<BaseDataLoadingHandler>();
    Ref<SceneObject> second = &NewObject();
    second->Add<BaseDataLoadingHandler>();
    // The Ref turns false within the call to Add, before any frame. The reference that Add
    // returned is therefore not kept here.
    EXPECT_FALSE(second);
    EXPECT_EQ(BaseDataLoadingHandler::Instance(), first.Get());
    first->Object().Destroy();
    EXPECT_FALSE(BaseDataLoadingHandler::isInitialized());
    NewObject().Add<BaseDataLoadingHandler>();
    EXPECT_TRUE(BaseDataLoadingHandler::isInitialized());
}
