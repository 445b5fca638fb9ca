#include "Measure.h"

#include "engine/device/Clocks.h"

using namespace Engine;

MEASURE(Clocks)
{
    Bench::AtMost("asking for the network", Bench::Milliseconds([] { Bench::Keep(Clocks::Network()); }) * 1000, "us", 0.025);
}
