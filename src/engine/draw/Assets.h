#pragma once
#include <memory>
#include <string>
#include <string_view>

namespace Engine
{

class Texture;

// What the build made and what people wrote: read from the first folder "assets" that has it, beside the program
// (build/test/assets), above it (build/assets, for what all builds share) or above that (the project's own).
class Assets
{
public:
    // Of a texture that is read in the background.
    class Loading
    {
    public:
        bool IsDone() const;

    private:
        friend class Assets;
        std::shared_ptr<struct LoadingTexture> texture;
    };

    static std::string Path(std::string_view name); // empty when there is no such file
    static std::string Text(std::string_view name); // a whole file; empty, and logged once, when there is none

    // A picture of its own, as the map is: "map.png". A missing one is logged once and shows a placeholder.
    static const Engine::Texture* Texture(std::string_view name);
    static Loading Prepare(std::string_view name);

    static void ReleaseUnused(); // gives back what was not drawn since the last call; it comes back when it is needed
};

}
