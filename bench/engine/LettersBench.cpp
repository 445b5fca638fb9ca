/*
 * Measures setting a line of marked-up text and breaking it to a width, then opening a font face.
 */
#include "Measure.h"

#include "engine/core/Stage.h"
#include "engine/letters/Font.h"
#include "engine/letters/Label.h"
#include "engine/letters/Letters.h"

using namespace Engine;

MEASURE(Letters)
{
    const char* line = "Under the third palm stands a woman in <b>uniform</b> with eleven sacks of mail.";
    Paragraph paragraph;
    auto place = [&]
    {
        paragraph.Set(line, Font::Default(), 11);
        paragraph.Break(300);
    };
    // One run beforehand, so that what only the first one loads isn't measured.
    place();
    // Milliseconds times 1000 are microseconds: 0.05 becomes 50.
    Bench::AtMost("placing 75 letters in lines", Bench::Milliseconds(place) * 1000, "us", 80);
    Bench::AtMost("memory asked for by that", Bench::Allocations(place), "times", 3);
    Bench::AtMost("opening a face with its letters", Bench::Milliseconds([] { Letters face("comfortaa"); }), "ms", 6);
}
