#pragma once

#include "rules/managers/LocationManager.h"

#include <string>
#include <unordered_map>

namespace ThornwakeIsland::Logic
{

// The work at buildings. Each run adds the building skill of all who took part, until the building stands.
class BuildManager : public LocationManager<Data::Build>
{
public:
    static BuildManager* Instance() { return static_cast<BuildManager*>(LocationManager::Instance()); }

    BuildManager();

    // To be called when a game was loaded.
    void Load();

    // All buildings of the game, also those that come and go while it is played. The dial and the camp show this one list.
    std::vector<Data::Build*>& Models() { return models; }

    // Sees to it that there are always three pearls and three sizes of medicine to be made, once the island knows them. Parts that a
    // building needs become known with it.
    void Restock();

    // The highest level of a building's line. The nearer a building is to it, the more it costs to finish that at once.
    int GetMaxLevel(const Data::Build* build) const;

    // Whether a building is filled by finds. Nobody works there, and it is never finished.
    static bool IsCollection(const Data::Build* build);

    std::optional<Refusal> Refuse(Data::Build* site, Data::Person* person) override;

    // Puts a building's next form in its place. The old one is locked and counts as built.
    static void Upgrade(Data::Build* from, Data::Build* to);

private:
    void DuringWork(Data::Build* site, const People& people) override;
    void OfferPearls();
    void OfferMedicine();
    void MakeMaterialsKnown();

    std::vector<Data::Build*> models;
    std::unordered_map<std::string, int> tierLevels; // the highest that was ever in the game, by line
};

}
