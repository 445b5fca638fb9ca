#include "scenes/templates/Effects.h"

#include "engine/core/Pool.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "scenes/templates/Pieces.h"
#include "ui/effects/AnimationSequence.h"
#include "ui/effects/IconParticle.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void BuildIconParticle(Node& node)
{
    IconParticle& particle = node.Add<IconParticle>();
    particle.back = Piece(node, "well", {}, {24, 24}).Get<Image>();
    particle.image = &node.AddChild("icon").Add<Image>();
    particle.back->CatchesInput = particle.image->CatchesInput = false;
}

AnimationSequence& AddFlights(Node& root)
{
    Pool::Named("views").Register("IconParticle", &BuildIconParticle);

    Node& layer = root.AddChild("flights");
    layer.Stretch();
    layer.Add<Canvas>().Layer = SortLayer::Top;
    return layer.Add<AnimationSequence>();
}

}
