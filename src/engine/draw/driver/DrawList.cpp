#include "engine/draw/driver/DrawList.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/driver/GlDrawer.h"
#include "engine/draw/driver/Material.h"
#include "engine/draw/pictures/Texture.h"

#include <algorithm>
#include <string_view>

namespace Engine
{

// The ordinary shader tells by the place in the texture what it draws: plain colour far to the left, letters far to the
// right.
static constexpr Vec2 PlainUv{-2, -2};
static constexpr float LettersShift = 2;

void DrawList::Bounds::Include(Vec2 p)
{
    Left = std::min(Left, p.X);
    Bottom = std::min(Bottom, p.Y);
    Right = std::max(Right, p.X);
    Top = std::max(Top, p.Y);
}

void DrawList::Bounds::Include(const Bounds& other)
{
    Include(Vec2{other.Left, other.Bottom});
    Include(Vec2{other.Right, other.Top});
}

void DrawList::Clear()
{
    vertices.clear();
    loose.clear();
    indices.clear();
    batches.clear();
    masks.clear();
    piles.clear();
    pieces.clear();
    edges.clear();
    graphic = 0;
    firstOpen = 0;
}

// Whether nothing behind it can be seen: a plain colour that fills the screen.
bool DrawList::HidesAll(const Sight& sight, const Sight::Item& item)
{
    if (item.Alpha < 1 || item.Clip >= 0 || item.What->Material || item.What->Color.A < 1) return false;
    const Mesh& mesh = item.What->Form(item.Size);
    if (mesh.Parts().size() != 1 || mesh.Parts()[0].Texture || mesh.Parts()[0].Material || mesh.Vertices().size() != 4) return false;
    constexpr float Edge = 0.9999f; // of the screen, less than a pixel from its end
    const Transform toScreen = sight.Views()[item.View].FromWorld * item.ToWorld;
    for (Vec2 corner : {Vec2{-1, -1}, {-1, 1}, {1, -1}, {1, 1}})
    {
        Vec2 place = toScreen(mesh.Bounds().Center() + corner * mesh.Bounds().Size() / 2);
        if (place.X * corner.X < Edge || place.Y * corner.Y < Edge) return false;
    }
    return std::ranges::all_of(mesh.Vertices(), [](const Vertex& vertex) { return vertex.Color >> 24 == 255; });
}

void DrawList::Show(const Sight& sight)
{
    const auto& items = sight.Items();
    size_t lowest = items.size(); // that can be seen
    while (lowest > 0 && !HidesAll(sight, items[lowest - 1])) --lowest;
    if (lowest > 0) --lowest;
    maskOf.assign(sight.Clips().size() * sight.Views().size(), -1);
    lastOf.assign(sight.Views().size(), 0);
    for (size_t i = 0; i < items.size(); ++i) lastOf[items[i].View] = uint32_t(i);

    for (size_t i = lowest; i < items.size(); ++i)
    {
        const Sight::Item& item = items[i];
        const Sight::View& view = sight.Views()[item.View];
        if (item.Alpha > 0 && FindEdges(sight, item))
        {
            int mask = item.Clip < 0 ? -1 : MaskOf(sight, item.Clip, item.View);
            Put(item.What->Form(item.Size), view.FromWorld * item.ToWorld, item.Alpha, item.What->Material, mask);
        }
        if (view.By && view.By->Effect && lastOf[item.View] == i) { AddEffect(*view.By->Effect); }
    }
}

void DrawList::Add(const Mesh& mesh, const Transform& toScreen, const Material* material)
{
    edges.clear();
    Put(mesh, toScreen, 1, material, -1);
}

void DrawList::Put(const Mesh& mesh, const Transform& toScreen, float alpha, const Material* material, int mask)
{
    Rect all = mesh.Bounds();
    Bounds area; // much of what is there waits beside the screen
    for (Vec2 corner : {Vec2{0, 0}, {0, 1}, {1, 0}, {1, 1}}) area.Include(toScreen(all.Min() + corner * all.Size()));
    if (!area.Touches({-1, -1, 1, 1})) return;

    ++graphic;
    auto parts = mesh.Parts();
    auto own = [&](const Mesh::Part& part)
    {
        const Material* own = part.Material ? part.Material : material;
        return own == Material::Ordinary() ? nullptr : own;
    };
    auto hasLetters = [&](const Mesh::Part& part) { return part.Texture && part.Texture->Sampling == Filter::Letters && !own(part); };

    uint32_t firstVertex = uint32_t(vertices.size());
    for (size_t p = 0; p < parts.size(); ++p)
    {
        bool isPlain = !parts[p].Texture && !own(parts[p]);
        float shift = hasLetters(parts[p]) ? LettersShift : 0;
        size_t end = p + 1 < parts.size() ? parts[p + 1].FirstVertex : mesh.Vertices().size();
        for (size_t i = parts[p].FirstVertex; i < end; ++i)
        {
            Vertex v = mesh.Vertices()[i];
            v.Place = toScreen(v.Place);
            v.Uv = isPlain ? PlainUv : Vec2{v.Uv.X + shift, v.Uv.Y};
            if (alpha < 1) v.Color = (v.Color & 0xffffff) | uint32_t(float(v.Color >> 24) * alpha + 0.5f) << 24;
            vertices.push_back(v);
        }
    }

    auto from = mesh.Indices();
    for (size_t p = 0; p < parts.size(); ++p)
    {
        size_t end = p + 1 < parts.size() ? parts[p + 1].FirstIndex : from.size();
        uint32_t first = uint32_t(loose.size());
        for (size_t i = parts[p].FirstIndex; i < end; i += 3)
        {
            uint32_t a = firstVertex + from[i], b = firstVertex + from[i + 1], c = firstVertex + from[i + 2];
            if (edges.empty())
                loose.insert(loose.end(), {a, b, c});
            else
                Cut(a, b, c);
        }
        const Texture* texture = parts[p].Texture;
        bool isLetters = hasLetters(parts[p]);
        if (loose.size() > first) PutPart(first, {isLetters ? nullptr : texture, isLetters ? texture : nullptr, own(parts[p]), mask});
    }
}

void DrawList::PutPart(uint32_t first, const Batch& look)
{
    Bounds area;
    for (size_t i = first; i < loose.size(); ++i) area.Include(vertices[loose[i]].Place);
    if (!area.Touches({-1, -1, 1, 1}))
    {
        loose.resize(first);
        return;
    }

    auto suits = [&](const Batch& batch)
    {
        if (batch.Material != look.Material || batch.Mask != look.Mask) return false;
        if (look.Material || GlDrawer::IsProcessor) return batch.Texture == look.Texture && batch.Letters == look.Letters;
        return (!look.Texture || !batch.Texture || batch.Texture == look.Texture) &&
               (!look.Letters || !batch.Letters || batch.Letters == look.Letters);
    };
    int place = int(batches.size()) - 1;
    while (place >= firstOpen && !suits(batches[place])) place = IsFree(place, area) ? place - 1 : firstOpen - 1;
    if (place < firstOpen)
    {
        place = int(batches.size());
        batches.push_back(look);
        piles.push_back({});
    }
    Batch& batch = batches[place];
    if (look.Texture) batch.Texture = look.Texture;
    if (look.Letters) batch.Letters = look.Letters;
    uint32_t count = uint32_t(loose.size()) - first;
    batch.Count += count;
    pieces.push_back({area, place, piles[place].Last, graphic, first, count});
    piles[place].Area.Include(area);
    piles[place].Last = int(pieces.size()) - 1;
}

bool DrawList::IsFree(int batch, const Bounds& area) const
{
    if (!piles[batch].Area.Touches(area)) return true;
    for (int i = piles[batch].Last; i >= 0; i = pieces[i].Before)
        if (pieces[i].Graphic != graphic && pieces[i].Area.Touches(area)) return false;
    return true;
}

// False when a rectangle without any room leaves nothing.
bool DrawList::FindEdges(const Sight& sight, const Sight::Item& item)
{
    edges.clear();
    const auto& clips = sight.Clips();
    for (int i = item.Clip; i >= 0; i = clips[i].Around)
    {
        if (clips[i].Shape) continue;
        Transform toScreen = sight.Views()[item.View].FromWorld * clips[i].ToWorld;
        Rect r = clips[i].Area;
        if (r.Width <= 0 || r.Height <= 0) return false;
        Vec2 corners[] = {toScreen({r.X, r.Y}), toScreen({r.X + r.Width, r.Y}), toScreen({r.X + r.Width, r.Y + r.Height}),
                          toScreen({r.X, r.Y + r.Height})};
        float turn = toScreen.Area() < 0 ? -1.0f : 1.0f; // a mirrored rectangle runs the other way round
        for (int k = 0; k < 4; ++k)
        {
            Vec2 from = corners[k], along = corners[(k + 1) % 4] - from;
            Edge edge{-along.Y * turn, along.X * turn, 0};
            edge.Off = -(edge.X * from.X + edge.Y * from.Y);
            edges.push_back(edge);
        }
    }
    return true;
}

// Adds what the edges leave of a triangle.
void DrawList::Cut(uint32_t a, uint32_t b, uint32_t c)
{
    bool isWhole = true;
    for (const Edge& edge : edges)
    {
        bool inA = edge.Inside(vertices[a].Place) >= 0, inB = edge.Inside(vertices[b].Place) >= 0,
             inC = edge.Inside(vertices[c].Place) >= 0;
        if (!inA && !inB && !inC) return;
        isWhole &= inA && inB && inC;
    }
    if (isWhole)
    {
        loose.insert(loose.end(), {a, b, c});
        return;
    }

    auto between = [](const Vertex& from, const Vertex& to, float t)
    {
        Vertex v = from; // of a colour that runs, the nearer end is good enough
        v.Place = from.Place + (to.Place - from.Place) * t;
        v.Uv = from.Uv + (to.Uv - from.Uv) * t;
        return v;
    };
    polygon.assign({vertices[a], vertices[b], vertices[c]});
    for (const Edge& edge : edges)
    {
        rest.clear();
        for (size_t i = 0; i < polygon.size(); ++i)
        {
            const Vertex &from = polygon[i], &to = polygon[(i + 1) % polygon.size()];
            float here = edge.Inside(from.Place), there = edge.Inside(to.Place);
            if (here >= 0) rest.push_back(from);
            if ((here >= 0) != (there >= 0)) rest.push_back(between(from, to, here / (here - there)));
        }
        polygon.swap(rest);
    }
    uint32_t first = uint32_t(vertices.size());
    vertices.insert(vertices.end(), polygon.begin(), polygon.end());
    for (uint32_t i = 2; i < polygon.size(); ++i) loose.insert(loose.end(), {first, first + i - 1, first + i});
}

// The innermost mask with a shape round a clip, as that view sees it.
int DrawList::MaskOf(const Sight& sight, int clip, int view)
{
    const auto& clips = sight.Clips();
    while (clip >= 0 && !clips[clip].Shape) clip = clips[clip].Around;
    if (clip < 0) return -1;
    int slot = clip * int(sight.Views().size()) + view;
    if (maskOf[slot] >= 0) return maskOf[slot];

    int around = clips[clip].Around < 0 ? -1 : MaskOf(sight, clips[clip].Around, view);
    const Mesh& mesh = clips[clip].Shape->Form(clips[clip].Size);
    Transform toScreen = sight.Views()[view].FromWorld * clips[clip].ToWorld;
    uint32_t firstVertex = uint32_t(vertices.size()), first = uint32_t(loose.size());
    const Texture* texture = mesh.Parts().empty() ? nullptr : mesh.Parts()[0].Texture;
    for (Vertex v : mesh.Vertices())
    {
        v.Place = toScreen(v.Place);
        v.Color |= 0xff000000; // a see-through image still lends its shape
        if (!texture) v.Uv = PlainUv;
        vertices.push_back(v);
    }
    for (uint32_t i : mesh.Indices()) loose.push_back(firstVertex + i);
    masks.push_back({around, texture, first, uint32_t(loose.size()) - first});
    return maskOf[slot] = int(masks.size()) - 1;
}

void DrawList::AddEffect(const Material& material)
{
    uint32_t corner = uint32_t(vertices.size()), first = uint32_t(loose.size());
    for (Vec2 p : {Vec2{-1, -1}, Vec2{1, -1}, Vec2{1, 1}, Vec2{-1, 1}}) vertices.push_back({p, {(p.X + 1) / 2, (p.Y + 1) / 2}});
    loose.insert(loose.end(), {corner, corner + 1, corner + 2, corner, corner + 2, corner + 3});
    pieces.push_back({{}, int(batches.size()), -1, 0, first, 6});
    batches.push_back({nullptr, nullptr, &material, -1, 0, 6, true});
    piles.push_back({});
    firstOpen = int(batches.size()); // nothing joins what was drawn before
}

void DrawList::Finish()
{
    uint32_t next = 0;
    for (Batch& batch : batches)
    {
        batch.FirstIndex = next;
        next += batch.Count;
        batch.Count = 0; // counts again below
    }
    indices.resize(next);
    for (const Piece& piece : pieces)
    {
        Batch& batch = batches[piece.Batch];
        std::copy_n(loose.begin() + piece.First, piece.Count, indices.begin() + batch.FirstIndex + batch.Count);
        batch.Count += piece.Count;
    }
    for (Mask& mask : masks)
    {
        uint32_t first = uint32_t(indices.size());
        indices.insert(indices.end(), loose.begin() + mask.FirstIndex, loose.begin() + mask.FirstIndex + mask.Count);
        mask.FirstIndex = first;
    }
}

template<class T> static std::string_view Bytes(const std::vector<T>& list)
{
    return {reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T)};
}

bool DrawList::IsLike(const DrawList& other) const
{
    return batches == other.batches && masks == other.masks && Bytes(indices) == Bytes(other.indices) &&
           Bytes(vertices) == Bytes(other.vertices) && std::ranges::none_of(batches, &Batch::Material);
}

void DrawList::MakeRoomLike(const DrawList& other)
{
    auto make = [&](auto... part) { ((this->*part).reserve((other.*part).capacity()), ...); };
    make(&DrawList::vertices, &DrawList::loose, &DrawList::indices, &DrawList::batches, &DrawList::masks, &DrawList::piles,
         &DrawList::pieces, &DrawList::edges, &DrawList::maskOf, &DrawList::lastOf, &DrawList::polygon, &DrawList::rest);
}

}
