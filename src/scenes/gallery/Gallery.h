#pragma once

#include "engine/core/Node.h"
#include "scenes/Subjects.h"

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
    using Page = Exhibit::Page;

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

}
