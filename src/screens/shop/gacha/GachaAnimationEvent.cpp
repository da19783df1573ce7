/*
 * Plays one fixed sound per method and keeps no state, so the calls need no order. Four belong to
 * the draw itself, while OpenTreasureBox and PageTurn use the sounds for a rise in the summoning
 * book.
 */
#include "screens/shop/gacha/GachaAnimationEvent.h"

#include "core/SoundBase.h"

SCENE_COMPONENT(GachaAnimationEvent, TicketInside, MagicCorcleShine, ShowMonster, AdoptedMarkDisplay, OpenTreasureBox,
                PageTurn)

void GachaAnimationEvent::TicketInside() {
    SoundBase::PlaySound(SoundBase::GachaTicketInserted);
}
void GachaAnimationEvent::MagicCorcleShine() {
    SoundBase::PlaySound(SoundBase::GachaMagicCircleShine);
}
void GachaAnimationEvent::ShowMonster() {
    SoundBase::PlaySound(SoundBase::GachaMonsterAppear);
}
void GachaAnimationEvent::AdoptedMarkDisplay() {
    SoundBase::PlaySound(SoundBase::GachaAdoptedMarkDisplay);
}
void GachaAnimationEvent::OpenTreasureBox() {
    SoundBase::PlaySound(SoundBase::SummonBookRankUpChestOpen);
}
void GachaAnimationEvent::PageTurn() {
    SoundBase::PlaySound(SoundBase::SummonBookRankUpPageTurn);
}
