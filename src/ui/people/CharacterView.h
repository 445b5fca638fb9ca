#pragma once

#include "content/records/items/Item.h"
#include "engine/core/tweens/Tween.h"
#include "ui/views/BasicView.h"

#include <array>
#include <string>

namespace Engine
{
class Image;
class LayoutElement;
struct Sprite;
}

namespace ThornwakeIsland::Data
{
class Person;
}

namespace ThornwakeIsland
{

// A person's figure: body, head, hands, tool and hat. The pictures' pivots tell how the layers fall
// together. People who have only one picture are shown by that. The box becomes as large as the figure.
class CharacterView : public BasicView
{
public:
    // Set by the template. The layers rest at an added opaque black, so that a blow can light them up.
    Engine::Node* containerRectTransform = nullptr;
    Engine::LayoutElement* layoutElement = nullptr;
    Engine::Image* bodyImage = nullptr;
    Engine::Image* headImage = nullptr;
    Engine::Image* headWithHat = nullptr; // the hair that a hat leaves to be seen
    Engine::Image* handImage = nullptr;
    Engine::Image* toolImage = nullptr;
    Engine::Image* hatImage = nullptr;

    Data::Person* Person() const { return person; }
    void SetPerson(Data::Person* value); // redraws the figure only for another person, or in another season

    void TakeDamage();
    void DealDamage(bool leftSide); // lunges to the right, or else to the left; not before the last lunge is over

    void Init() override;
    void Refresh() override;
    void Clear() override;

private:
    using Layers = std::array<Engine::Image*, 6>;
    Layers All() const { return {bodyImage, headImage, headWithHat, handImage, toolImage, hatImage}; }

    void ChoosePictures();
    void PlaceLayers();
    void FitBox();

    Data::Person* person = nullptr;
    std::string flavor; // the season's look in which the figure was drawn
    Engine::Sprite* bodySprite = nullptr;
    Engine::Sprite* headSprite = nullptr;
    Engine::Sprite* hairSprite = nullptr;
    Engine::Sprite* normalHandSprite = nullptr;
    Engine::Sprite* toolHandSprite = nullptr;
    Engine::Sprite* toolSprite = nullptr;
    Engine::Sprite* hatSprite = nullptr;
    Data::ItemLayout toolLayout = Data::ItemLayout::Back;
    bool bodyOnly = false;
    Engine::Tween lunge;
};

}
