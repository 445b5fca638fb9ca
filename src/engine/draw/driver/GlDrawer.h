#pragma once

#include "engine/core/Maths.h"
#include "engine/draw/pictures/Bitmap.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Engine
{

class DrawList;
class Material;
class RenderTexture;
class Texture;

// The only part that talks to the graphics driver: plays draw lists through OpenGL ES 3. It notices by itself when the
// device has taken its context away; textures and shaders then come back with the next picture.
class GlDrawer
{
public:
    GlDrawer(); // for the window whose context is current
    ~GlDrawer();

    // With a context of its own and no window. Null where there is no driver.
    static std::unique_ptr<GlDrawer> WithoutWindow();

    void Draw(const DrawList& list, const DrawList& sides);                    // on the window; nothing where there is none
    void Draw(const DrawList& list, RenderTexture& target, const Rgba* clear); // null: over what it shows already
    Bitmap Picture(const DrawList& list, Vec2 size);
    Bitmap Picture(RenderTexture& texture);

    std::vector<std::string> Device() const; // name, vendor and version of what it draws with

    // There is no graphics card: the processor draws. Each pixel costs it time, and draw calls cost nothing. So letters get calls
    // of their own, and where a picture's pixels cover whole ones of the screen, only one of them is read.
    static inline bool IsProcessor = false;

    // A number for each context there was; textures remember in which one they live. 0: there is no driver.
    static uint32_t Context() { return context; }
    static uint32_t Paintings() { return context + losses + 1; } // what was drawn into textures is there as long as this stays the same
    static void LosePaintings() { ++losses; }
    bool Has(const DrawList& list) const;   // whether the driver has the latest pixels of all its textures
    static void Forget(Texture& texture);   // gives its memory back
    static bool WasDrawn(Texture& texture); // since this was last asked

    void Lose(); // as if the device had taken the context away; only without a window

private:
    struct OwnContext;
    struct Program;
    enum class Part : uint8_t;
    struct Area
    {
        int X, Y, Width, Height;
    };

    void Begin(); // makes everything anew in a new context
    void Play(const DrawList& list, uint32_t frame, Area area);
    void PrepareMask(const DrawList& list, int mask, uint32_t frame, Area area);
    const Program& Use(const Material* material, const Texture* texture, const Texture* letters = nullptr);
    void Bind(const Texture* texture, int unit);
    void Upload(const Texture& texture);
    uint32_t FrameOf(RenderTexture& target);
    const Program& ProgramOf(const Material& material, Part part);

    static inline uint32_t context = 0, lastContext = 0, losses = 0;

    std::unique_ptr<OwnContext> own;
    std::vector<Program> programs;
    uint32_t vertexArray = 0, vertexBuffer = 0, indexBuffer = 0, white = 0, stencil = 0;
    int stencilWidth = 0, stencilHeight = 0;
    bool isEven = false;                      // what is being drawn has whole pixels of the screen for each of the design
    std::unique_ptr<RenderTexture> sheets[2]; // between which effects redraw the screen
};

}
