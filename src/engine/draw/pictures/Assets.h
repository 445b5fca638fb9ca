#pragma once

#include <future>
#include <memory>
#include <string>
#include <string_view>

namespace Engine
{

struct Bitmap;
class Texture;

// What the build made and what people wrote: all of it lies in the folder "assets" beside the program.
class Assets
{
public:
    // A picture that is being read in the background.
    class Loading
    {
    public:
        bool IsDone() const;

    private:
        friend class Assets;
        std::shared_future<std::shared_ptr<Bitmap>> bitmap;
    };

    static std::string Path(std::string_view name);       // empty when there is no such file
    static std::string FindMissing();                     // a file that the build had and that isn't there, with its path; empty: none
    static std::string Text(std::string_view name);       // a whole file; empty, and logged once, when there is none
    static void Lend(std::string name, std::string text); // Text answers this in place of the file; empty: the file again

    // A PNG of its own, "pictures/map.png" for example. For a missing one a placeholder, and a line in the log.
    static Engine::Texture* Texture(std::string_view name);

    // Reads such a picture ahead, so that no frame waits for it.
    static Loading Prepare(std::string_view name);

    // Gives back the driver's memory of pictures that nobody has drawn since the last call. They come back when needed.
    static void ReleaseUnused();

private:
    friend class GlDrawer;
    struct Picture;
    struct Shelf;
    static Shelf& Known();
    static std::shared_ptr<Bitmap> Read(const Engine::Texture& texture); // null when it is none of the files
};

}
