#pragma once

#include <memory>
#include <string>

#include "core/SingletonTool.h"
#include "platform/animation/Tween.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/TouchMask.h"

/// Leads a player by the hand. A lesson is a routine that reads like its steps:
///     co_await Guide::Say("Tutorial/MoreMonsters");
///     co_await Guide::Press("Shop", "Tutorial/GoToShop");
/// It ends with the scene in which it began.
class Guide : public SingletonTool<Guide> {
public:
    Ref<SceneObject> AvoidToTouch;
    /// Darkens everything but a window over what is to be pressed.
    Ref<TouchMask> GuideMask;
    /// The pointing hand.
    Ref<SceneObject> GuideClick;
    Ref<AlphaGroup> Dialogue;
    Ref<SceneObject> Speech;
    Ref<Text> Words;
    /// Puts the scene in the dark while the words speak of something else.
    Ref<SceneObject> Stage;
    /// Holds what the words speak of.
    Ref<SceneObject> Exhibit;
    Ref<SceneObject> TapToClose;
    Ref<Button> TouchClose;

    /// Words until the player taps, above them what they speak of. A hand that only points makes room for them.
    static Routine Say(std::string term, std::string exhibit = {});
    /// Waits until the object can be seen; then it is all that can be pressed, until the player has done so. Objects
    /// are named by path from the top of the scene, or by their name alone: then the first one that is shown.
    static Routine Press(std::string target, std::string term = {});
    /// The same for something in the dungeon.
    static Routine Press(Ref<SceneObject> target, std::string term = {});
    /// Only a hand; everything else can be used too. Ends when the object was pressed.
    static Routine Show(std::string target);
    /// The hand drags the object upwards, again and again, until the player has done so.
    static Routine ShowDrag(Ref<SceneObject> target);

    /// A picture by its address, or what a template shows.
    static void ShowExhibit(SceneObject& place, const std::string& name);

    /// Nothing can be touched.
    static void Block(bool on);

    void Btn_TouchClose();

    void OnFrame() override;

private:
    /// One lesson speaks at a time; what it shows goes with it, even when it is cut short.
    class Turn;
    enum class Lead { Press, Show, Drag };

    static Guide& Here();
    bool IsFree() const { return !isSpeaking; }
    void HideAll();
    /// Softly, since the way from one button to the next would flash.
    void Dim(bool on);

    Routine Speak(std::string term, std::string exhibit);
    Routine LeadToNamed(std::string name, std::string term, Lead lead);
    Routine LeadTo(Ref<SceneObject> newTarget, std::string term, Lead lead);
    void FadeInWords(const std::string& term);
    void PointAtTarget(const std::string& term, Lead lead);
    void BringIntoView();
    void PointAt(const Rect& newPlace);
    /// The height between two, near the wish, where the words cover least.
    float ClearHeight(float wish, float lowest, float highest) const;
    /// Shows of the lesson what fits what lies over the target.
    void SeeTarget();
    bool WasPressed() const;

    Ref<SceneObject> target;
    Tween dragging;
    float dragged = 0;       ///< how far above the target the hand is
    float evasion = 0;       ///< how far the words go out of the way of others
    float opening = 1;       ///< the window's size as a share of its last one
    Rect place;              ///< the target's, as the player saw it last
    bool isDim = false;      ///< around the target, or soon
    bool isAlone = false;    ///< nothing but the target can be pressed
    bool hasWords = false;   ///< beside the hand
    bool isInReach = false;  ///< nothing lies over the target
    bool isResting = false;  ///< its target can't be touched, and the player is free
    bool isPressed = false;  ///< the way to the last target has ended so
    bool isHeld = false;     ///< the finger came down on the target itself
    bool isRead = false;
    bool isSpeaking = false;
    std::weak_ptr<int> words;  ///< held by whoever waits to speak
};
