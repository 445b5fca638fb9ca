#pragma once

#include "island/build/BuildView.h"

namespace ThornwakeIsland
{

struct PirateState;

// A pair of pegs on the washing line, for one flag.
class PirateCollectableView : public Engine::Component
{
public:
    // Set by the template.
    Engine::Image *bkg = nullptr, *centerImage = nullptr;
    Engine::Sprite *FlagImageRed = nullptr, *FlagImageBlack = nullptr, *FlagEmpty = nullptr;
    Engine::Label* name = nullptr;
    Engine::Rgba nameColor, emptyColor;

    void SetContent(const std::string& flag, bool hasFlag);
    void Swing(); // for a moment: it has just been hung up
};

// The washing line among the buildings: it is never finished, and nobody can work there.
class PirateCollectionView : public BuildView
{
public:
    // Set by the template.
    Engine::Node* container = nullptr;

    void OnCreate() override;
    void OnPointerDown(Engine::PointerEvent&) override {}
    void OnPointerClick(Engine::PointerEvent&) override {}
    void Init() override;
    void Refresh() override {}
    void Clear() override;

protected:
    void OnModelChange() override;

private:
    void OnStateChange(const PirateState& state);
    void OnLanguage();

    std::vector<PirateCollectableView*> collectables; // in the order of the flags
    std::vector<int> shown;                           // how many there were of each
    std::vector<int> known;                           // … and how many before: flags that are more than that swing
};

}
