#pragma once

#include "platform/ui/ScrollView.h"

/// Decides what a finger does on the hero bag. The first movement counts: up or down scrolls the list; sideways holds
/// it still, and then the list only moves while the finger rests on its upper or lower edge.
class ScrollOrSelect : public Component {
public:
    Ref<ScrollView> scrollRect;
    Ref<SceneObject> TopScrollArea;
    Ref<SceneObject> BottomScrollArea;

    void OnFrame() override;
    void OnHide() override;

private:
    enum class Press { None, Undecided, Scrolls, Selects };

    void ScrollAtEdges();

    Press press = Press::None;
    float heldAt = 0;  ///< where the list stands while the press selects
};
