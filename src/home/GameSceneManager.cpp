/*
 * Starts the home music and has RoomManager set up a new ruler from DruvanPrefab at the end of
 * that frame. Hiding and pausing both store the monsters' health through RoomManager.
 */
#include "home/GameSceneManager.h"

#include "core/SoundBase.h"
#include "home/RoomManager.h"

SCENE_COMPONENT(GameSceneManager, DruvanPrefab)

void GameSceneManager::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_Game);
    Run(ResetDruvanPrefab());
}

void GameSceneManager::OnHide() {
    if (RoomManager* home = RoomManager::Instance()) home->UpdateMonsterItemHealthPointInfo();
}

void GameSceneManager::OnPause(bool paused) {
    if (paused) OnHide();
}

Routine GameSceneManager::ResetDruvanPrefab() {
    co_await EndOfFrame();
    if (RoomManager* home = RoomManager::Instance()) home->ResetDruvanPrefab(DruvanPrefab);
}
