#pragma once

#include "engine/core/Node.h"

#include <cstddef>
#include <span>
#include <string>
#include <vector>

namespace Engine
{
class Label;
class Scene;
}

namespace ThornwakeIsland
{

// Everything that players can see, one page after the other, with a sample each: ./play --scene gallery. A test turns all pages
// in every language and looks for what is missing or cut off.
class Gallery : public Engine::Component
{
public:
    struct Page
    {
        const char* Name;                   // what it shows: templates of pools by their names, with blanks between them
        void (*Show)(Engine::Node& screen); // an empty screen, above the dialogs' canvas
    };

    Engine::Label* title = nullptr;

    std::span<const Page> Pages() const { return pages; }
    void Turn(size_t page);
    void Turn(std::string_view name); // to the first one whose name begins like that; throws when there is none
    void TurnOn() { Turn((shown + 1) % pages.size()); }
    void TurnBack() { Turn((shown + pages.size() - 1) % pages.size()); }
    void NextLanguage();

    void OnCreate() override;
    void OnFrame() override;

private:
    std::vector<Page> pages;
    size_t shown = 0;
    Engine::Ref<Engine::Node> screen;
};

void BuildGalleryScene(Engine::Scene& scene);

// The pages, by the folder that they show. Each function stands in a file of its own beside this one.
std::span<const Gallery::Page> BuildingPages();
std::span<const Gallery::Page> DialogPages();
std::span<const Gallery::Page> EffectPages();
std::span<const Gallery::Page> MapPages();
std::span<const Gallery::Page> PeoplePages();
std::span<const Gallery::Page> SidePages();
std::span<const Gallery::Page> StatPages();
std::span<const Gallery::Page> StoryPages();
std::span<const Gallery::Page> WidgetPages();

}
