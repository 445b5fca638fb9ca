#pragma once

#include <vector>

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

class DialogCanvas;

// Something that players see now and then: a window, or a family of cards. It stands in one file, with how it looks, how the
// game gets to know it, and samples of it.
struct Exhibit
{
    // A page of the gallery. Its name says what it shows: templates by their names, with blanks between them.
    struct Page
    {
        const char* Name;
        void (*Show)(Engine::Node& screen); // an empty screen, above the dialogs' canvas
    };

    void (*Register)() = nullptr;               // tells the pools of its templates
    void (*AddTo)(DialogCanvas& all) = nullptr; // a window: puts it there, closed
    std::vector<Page> Pages = {};
};

// The exhibits of one subject. Subjects.cpp lists all subjects, and no other file has to know of a new one.
using Subject = std::vector<const Exhibit*>;

// For scenes and tests. RegisterTemplates also joins the rooms: rules are shown, and gifts can do what features bring (game/Joining.h).
void RegisterTemplates();
void AddWindows(DialogCanvas& all);
std::vector<Exhibit::Page> GalleryPages();

}
