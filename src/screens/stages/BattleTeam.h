#pragma once

#include <vector>

#include "platform/assets/Templates.h"
#include "platform/object/Component.h"

class CharacterCore;
class CharacterStandBase;
class Image;

/// A card for each monster on the floor that the player looks at, with its health as the fight goes on.
class BattleTeam : public Component {
public:
    TemplateName card;
    TemplateName emptyCard;  ///< for a stand base without a monster

    void OnStart() override;
    void OnFrame() override;

private:
    struct Card {
        Ref<CharacterCore> monster;
        Ref<SceneObject> object;
        Ref<Image> health;
    };

    void ShowFloor();
    SceneObject& AddCard(CharacterCore& monster);
    void OpenBag(const Ref<CharacterStandBase>& standBase);

    std::vector<Card> cards;
    int shownFloor = -1;
};
