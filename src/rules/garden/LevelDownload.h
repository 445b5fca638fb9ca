#pragma once

#include "engine/device/Web.h"
#include "rules/garden/GardenTypes.h"

#include <string>

namespace ThornwakeIsland::Gardens
{

class GardenModel;

// What can be set from outside for a garden.
struct GardenSettings
{
    std::string levelsUpdateUrl; // where newer levels are; empty for none

    static GardenSettings ParseJson(std::string_view json);
    static GardenSettings Read(Season season); // what holds now
};

// Newer levels from outside. They are kept in the cache, and fetched anew when they have another address or the cache was emptied.
namespace LevelDownload
{

std::string CacheFile(Season season);

bool IsNeeded(Season season, const std::string& url);

// The player waits for it, so not for long.
Engine::WebRequest Request(const std::string& url);

// Gives the garden the levels of an answer. One without any level that can be played changes nothing, and answers false: not only
// servers answer.
bool Take(GardenModel& model, const std::string& url, const Engine::WebAnswer& answer);

}

}
