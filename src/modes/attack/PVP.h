#pragma once

#include "platform/object/Component.h"

/// Nine sparring partners: each button asks whether to begin. No scene has them.
class PVP : public Component {
public:
    void Btn_OpenDruvan1PopUp() { Offer(1); }
    void Btn_OpenDruvan2PopUp() { Offer(2); }
    void Btn_OpenDruvan3PopUp() { Offer(3); }
    void Btn_OpenDruvan4PopUp() { Offer(4); }
    void Btn_OpenDruvan5PopUp() { Offer(5); }
    void Btn_OpenDruvan6PopUp() { Offer(6); }
    void Btn_OpenDruvan7PopUp() { Offer(7); }
    void Btn_OpenDruvan8PopUp() { Offer(8); }
    void Btn_OpenDruvan9PopUp() { Offer(9); }

private:
    /// From 1.
    static void Offer(int partner);
};
