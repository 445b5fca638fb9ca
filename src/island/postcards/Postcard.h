#pragma once

namespace ThornwakeIsland::Data
{
class Base;
}

namespace ThornwakeIsland
{

// A few words that somebody on the island writes home, and the view on the other side.
struct Postcard
{
    int Text;
    const char* View;             // a place on the map, or a building in the camp
    const char* Before = nullptr; // what is seen as long as that isn't there; null: it always is
    const char* Writer = nullptr; // who has to have come; null: nobody in particular
    float ToTheRight = 0;         // how far the picture lies from the place, in pixels
    bool IsEvening = false;

    // What is seen. Null as long as that still has to be built.
    const Data::Base* Place() const;

    // Chooses any postcard that fits the present game, and none twice before all have been seen.
    static const Postcard& Next();
};

}
