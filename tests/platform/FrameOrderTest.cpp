#include <gmock/gmock.h>

#include "platform/TestStage.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Tween.h"
#include "platform/assets/Assets.h"
#include "platform/object/ClassInfo.h"
#include "platform/overlap/OverlapShape.h"

namespace {

std::vector<std::string> said;

void Say(const std::string& what) {
    said.push_back(what);
}

struct FrameWitness : Component, OverlapListener {
    void OnOverlap(OverlapShape&) override { Say("overlap"); }
    void OnFrame() override { Say("frame"); }
    void OnDestroy() override { Say("removal"); }
    void ClipEvent() { Say("clip event"); }
};
SCENE_COMPONENT(FrameWitness, ClipEvent)

struct Starter : Component {
    void OnStart() override { Say("start"); }
};

Routine SayTwice() {
    co_await NextFrame();
    Say("routine");
    co_await EndOfFrame();
    Say("end of frame");
}

class FrameOrderTest : public TestStage {};

}  // namespace

TEST_F(FrameOrderTest, EverythingHasItsPlaceInTheFrame) {
    SceneObject& object = NewObject();
    auto& witness = object.Add<FrameWitness>();
    Frames(1);  // it has started and had its first frame
    said.clear();

    object.Add<OverlapShape>();
    object.Add<Animator>().graph = AnimatorGraph::Read(
        "<graph><state name='only' seconds='10'><event at='0' call='ClipEvent'/></state></graph>", "test.xml");
    Tween::Scale(object, 2, 10).OnStep([] { Say("tween"); });
    Assets::LoadText(witness, "tables/layers.tsv", [](const std::string&) { Say("asset"); });
    object.Destroy(1.0f / 120);
    SceneObject& other = NewObject();
    other.Add<OverlapShape>();
    auto& starter = other.Add<Starter>();
    starter.Run(SayTwice());
    Frames(1);
    EXPECT_THAT(said, testing::ElementsAre("asset", "overlap", "start", "frame", "routine", "tween", "clip event",
                                           "removal", "end of frame"));
}
