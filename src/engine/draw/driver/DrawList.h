#pragma once

#include "engine/draw/Sight.h"
#include "engine/draw/driver/Mesh.h"

#include <span>
#include <vector>

namespace Engine
{

// One picture as triangles: few batches, each of one material, one texture and one page of letters. Whatever touches nothing
// that lies between joins an earlier batch, so a list of a hundred cards costs as many calls as one card. It keeps its
// memory.
class DrawList
{
public:
    struct Batch
    {
        const Engine::Texture* Texture;   // null: nothing but letters and plain colours
        const Engine::Texture* Letters;   // only with the ordinary material, which draws both
        const Engine::Material* Material; // null: the ordinary one
        int Mask;                         // it shows only inside this one, -1: everywhere
        uint32_t FirstIndex = 0, Count = 0;
        bool IsEffect = false; // no triangles: all that was drawn so far is redrawn through the material
        friend bool operator==(const Batch&, const Batch&) = default;
    };
    struct Mask
    {
        int Around; // the mask that it stands in, -1: none
        const Engine::Texture* Texture;
        uint32_t FirstIndex, Count;
        friend bool operator==(const Mask&, const Mask&) = default;
    };

    void Clear();
    void Show(const Sight& sight);
    void Add(const Mesh& mesh, const Transform& toScreen, const Material* material = nullptr);
    void Finish(); // sorts the triangles into their batches; only then the lists below are complete

    // Whether both draw the same picture from the same textures. Never with a material of its own, which may move by itself.
    bool IsLike(const DrawList& other) const;

    // Makes as much room as the other list has. Two lists that take turns then need no more memory.
    void MakeRoomLike(const DrawList& other);

    std::span<const Vertex> Vertices() const { return vertices; } // from (-1, -1) to (1, 1) on the screen
    std::span<const uint32_t> Indices() const { return indices; }
    std::span<const Batch> Batches() const { return batches; }
    std::span<const Mask> Masks() const { return masks; }

private:
    struct Bounds
    {
        float Left = 1e9f, Bottom = 1e9f, Right = -1e9f, Top = -1e9f;
        void Include(Vec2 p);
        void Include(const Bounds& other);
        bool Touches(const Bounds& other) const
        {
            return Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;
        }
    };
    struct Piece // one graphic's part of a batch
    {
        Bounds Area;
        int Batch, Before; // the piece of the same batch that came before
        uint32_t Graphic, First, Count;
    };
    struct Pile // the pieces of a batch
    {
        Bounds Area;
        int Last = -1;
    };
    struct Edge // of a rectangle that clips: what is on its inner side stays
    {
        float X, Y, Off;
        float Inside(Vec2 p) const { return X * p.X + Y * p.Y + Off; }
    };

    static bool HidesAll(const Sight& sight, const Sight::Item& item);
    void Put(const Mesh& mesh, const Transform& toScreen, float alpha, const Material* material, int mask);
    void PutPart(uint32_t first, const Batch& look);
    bool IsFree(int batch, const Bounds& area) const; // of everything but the same graphic
    bool FindEdges(const Sight& sight, const Sight::Item& item);
    void Cut(uint32_t a, uint32_t b, uint32_t c);
    void AddEffect(const Material& material);
    int MaskOf(const Sight& sight, int clip, int view);

    std::vector<Vertex> vertices;
    std::vector<uint32_t> loose, indices; // as they came, and sorted by batch
    std::vector<Batch> batches;
    std::vector<Mask> masks;
    std::vector<Pile> piles;
    std::vector<Piece> pieces;
    std::vector<Edge> edges;      // of the rectangles that clip what is being added
    std::vector<int> maskOf;      // the mask for each clip and view, -1: not made yet
    std::vector<uint32_t> lastOf; // the last item of each view
    std::vector<Vertex> polygon, rest;
    uint32_t graphic = 0;
    int firstOpen = 0; // nothing joins the batches before it
};

}
