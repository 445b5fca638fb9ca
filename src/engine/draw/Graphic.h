#pragma once

#include "engine/draw/Visual.h"
#include "engine/draw/driver/Mesh.h"

namespace Engine
{

class Material;

// Whatever shows something in its node's rectangle; by itself it is invisible and only catches touches. Its triangles are
// kept until the size, the colour or something else that they depend on changes.
class Graphic : public Visual
{
public:
    Graphic() : Visual(VisualKind::Graphic) {}

    Rgba Color;
    Rgba Shade;                           // all of it is multiplied by this: how controls show that they are pressed or disabled
    Engine::Material* Material = nullptr; // null: the ordinary one
    bool CatchesInput = true;
    void Redraw() { stale = true; } // Build would answer something else now

protected:
    // Fills an empty mesh, in the coordinates of the node.
    virtual void Build(Mesh&) {}

    // Asked every frame: whether public fields that Build goes by have changed.
    virtual bool IsStale() { return false; }

private:
    friend class DrawList;
    const Mesh& Form(Vec2 size);

    Mesh mesh;
    Vec2 builtSize, builtPivot;
    Rgba builtColor, builtShade;
    bool stale = true;
};

// A form of your own: override Build, and call Redraw when it changes.
class Shape : public Graphic
{
};

}
