/*
 * Connects to the attribution service when a pause ends, not when one begins. Only the object that
 * is the singleton's instance is made to persist.
 */
#include "shop/services/AnalyzeController.h"

#include "platform/object/ClassInfo.h"
#include "platform/services/Attribution.h"

SCENE_COMPONENT(AnalyzeController)

namespace {

constexpr const char* kAppKey = "";  // no service is connected
constexpr const char* kStore = "AndroidAppStore";

}  // namespace

void AnalyzeController::OnCreate() {
    SingletonTool::OnCreate();
    if (IsInstance()) Object().Persist();
}

void AnalyzeController::OnPause(bool paused) {
    if (!paused) Attribution::Connect(kAppKey, kStore);
}
