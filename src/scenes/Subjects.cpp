#include "scenes/Subjects.h"

#include "game/Joining.h"

namespace ThornwakeIsland
{

extern const Subject DialogSubject, EventSubject, GardenSubject, HuntSubject, IslandSubject, PeopleSubject, ServiceSubject, SettingSubject,
    ShellSubject, ShopSubject, StorySubject, TutorialSubject;

static constexpr const Subject* Subjects[] = {
    &DialogSubject,  &EventSubject,   &GardenSubject, &HuntSubject, &IslandSubject, &PeopleSubject,
    &ServiceSubject, &SettingSubject, &ShellSubject,  &ShopSubject, &StorySubject,  &TutorialSubject,
};

void RegisterTemplates()
{
    JoinShow();
    JoinGifts();
    for (const Subject* subject : Subjects)
        for (const Exhibit* exhibit : *subject)
            if (exhibit->Register) exhibit->Register();
}

void AddWindows(DialogCanvas& all)
{
    for (const Subject* subject : Subjects)
        for (const Exhibit* exhibit : *subject)
            if (exhibit->AddTo) exhibit->AddTo(all);
}

std::vector<Exhibit::Page> GalleryPages()
{
    std::vector<Exhibit::Page> pages;
    for (const Subject* subject : Subjects)
        for (const Exhibit* exhibit : *subject) pages.insert(pages.end(), exhibit->Pages.begin(), exhibit->Pages.end());
    return pages;
}

}
